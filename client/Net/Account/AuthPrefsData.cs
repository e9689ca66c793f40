using Engine.Settings;

namespace QMNet.Authorization;

/// <summary>Under which names this build keeps its account; without one for the user's name, that is kept for the run only.</summary>
public sealed record AccountKeys(string Token, string UserId, string? UserName = null);

/// <summary>Who the player is. Whatever is set is stored at once, so that the next start has it.</summary>
public abstract class AuthPrefsData : AuthInfo
{
    private const string LoginTypeKey = "loginType";
    private readonly Credentials _stored;
    private readonly AccountKeys _keys;
    private string _userId, _token, _userName, _loginType;

    protected AuthPrefsData(Credentials stored, AccountKeys keys)
    {
        (_stored, _keys) = (stored, keys);
        _token = stored.GetString(keys.Token);
        _userId = stored.GetString(keys.UserId);
        _userName = keys.UserName == null ? "" : stored.GetString(keys.UserName);
        _loginType = stored.GetString(LoginTypeKey);
        SetTokenHeader(_token);
    }

    public string UserId { get => _userId; set => _stored.Set(_keys.UserId, _userId = value); }

    public string Token
    {
        get => _token;
        set
        {
            _stored.Set(_keys.Token, _token = value);
            SetTokenHeader(value);
        }
    }

    public string UserName
    {
        get => _userName;
        set
        {
            _userName = value;
            if (_keys.UserName != null) _stored.Set(_keys.UserName, value);
        }
    }

    public string LoginTypeValue { get => _loginType; set => _stored.Set(LoginTypeKey, _loginType = value); }

    public bool HasUser => _stored.Has(_keys.Token) && _stored.GetString(_keys.UserId) != "";

    /// <summary>
    /// Another account is about to take the place of this one, which the server refuses. Should that have been the server's
    /// mistake, the player can still be helped.
    /// </summary>
    public void KeepFormer() => _stored.Set($"{_keys.Token}.former.{UserId}", Token);

    public void ClearPlayerPrefs()
    {
        _userId = _token = _userName = _loginType = "";
        SetTokenHeader("");
        _stored.Delete(new[] { _keys.UserId, _keys.Token, _keys.UserName, LoginTypeKey }.OfType<string>());
    }

    /// <summary>
    /// Another account takes this one's place, wholly or not at all: a guest's is lost for good with either its id or its
    /// token. False, and nothing changed, when one of them is empty.
    /// </summary>
    public bool TrySetAccount(string userId, string token, LoginType type, string userName = "")
    {
        if (userId == "" || token == "") return false;
        (_userId, _token, _userName, _loginType) = (userId, token, userName, type.ToText());
        SetTokenHeader(token);
        var values = new (string? Key, string Value)[] { (_keys.UserId, userId), (_keys.Token, token), (_keys.UserName, userName), (LoginTypeKey, _loginType) };
        _stored.Set(values.Where(v => v.Key != null).Select(v => (v.Key!, v.Value)));
        return true;
    }
}
