using Engine.Settings;

namespace QMNet.Authorization;

/// <summary>Under which names this build keeps its account; without one for the user's name, that is kept for the run only.</summary>
public sealed record AccountKeys(string Token, string UserId, string? UserName = null, string LoginType = "loginType");

/// <summary>Who the player is. Whatever is set is stored at once, so that the next start has it.</summary>
public abstract class AuthPrefsData : AuthInfo
{
    private readonly Credentials _stored;
    private readonly AccountKeys _keys;
    private string _userId = "", _token = "", _userName = "", _loginType = "";

    protected AuthPrefsData(Credentials stored, AccountKeys keys)
    {
        (_stored, _keys) = (stored, keys);
        ReadStored();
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

    public string LoginTypeValue { get => _loginType; set => _stored.Set(_keys.LoginType, _loginType = value); }

    public bool HasUser => _userId != "" && _token != "";

    /// <summary>
    /// Makes the account that another window has stored since this one's too. False when there is none but the one in use.
    /// </summary>
    public bool TakeOver()
    {
        if (IsStored() || _stored.GetString(_keys.UserId) == "" || _stored.GetString(_keys.Token) == "") return false;
        ReadStored();
        return true;
    }

    /// <summary>
    /// The address made for an account, as far as we know, but not tied to it yet. It is kept, for the game may end in between.
    /// </summary>
    public void SetLoose(string userId, string email) => _stored.Set($"{_keys.Token}.loose", $"{userId} {email}");

    public bool IsLoose(string userId, string email) => _stored.GetString($"{_keys.Token}.loose").Equals($"{userId} {email}", StringComparison.OrdinalIgnoreCase);

    public void ForgetLoose() => _stored.Delete($"{_keys.Token}.loose");

    /// <summary>What the player now wants to sign in with. Whoever signs him in keeps it until the answer is there.</summary>
    public object Wish { get; private set; } = new();

    /// <summary>He has changed his mind: an answer still under way must not give him another account.</summary>
    public void GiveUp() => Wish = new();

    public void ClearPlayerPrefs()
    {
        var leaving = _userId;
        _userId = _token = _userName = _loginType = "";
        SetTokenHeader("");
        _stored.Change(values =>
        {
            if (values.Text(_keys.UserId) != leaving) return;
            foreach (var key in new[] { _keys.UserId, _keys.Token, _keys.UserName, _keys.LoginType }.OfType<string>()) values.Remove(key);
        });
    }

    /// <summary>The account can be entered by another way now, unless a different one has taken its place meanwhile.</summary>
    public void Tie(string userId, LoginType type, string userName)
    {
        if (userId != UserId) return;
        if (IsStored()) (UserName, LoginTypeValue) = (userName, type.ToText());
        else (_userName, _loginType) = (userName, type.ToText());
    }

    /// <summary>The same as <see cref="TrySetAccount(string, string, LoginType, string)"/>, if that is still the player's wish.</summary>
    public bool TrySetAccount(object wish, string userId, string token, LoginType type, string userName) =>
        wish == Wish && TrySetAccount(userId, token, type, userName);

    /// <summary>
    /// Another account takes this one's place, wholly or not at all: a guest's is lost for good with either its id or its
    /// token. False, and nothing changed, when one of them is empty. The token of whoever was stored there, by this window or another,
    /// is kept beside it: should he have been given up by mistake, the player can still be helped.
    /// </summary>
    public bool TrySetAccount(string userId, string token, LoginType type, string userName = "")
    {
        if (userId == "" || token == "") return false;
        (_userId, _token, _userName, _loginType) = (userId, token, userName, type.ToText());
        SetTokenHeader(token);
        // Who is stored there may show only when the file can be read again.
        _stored.Change(values =>
        {
            var (formerId, formerToken) = (values.Text(_keys.UserId), values.Text(_keys.Token));
            if (formerId != "" && formerId != userId && formerToken != "") values[$"{_keys.Token}.former.{formerId}"] = formerToken;
            (values[_keys.UserId], values[_keys.Token], values[_keys.LoginType]) = (userId, token, type.ToText());
            if (_keys.UserName != null) values[_keys.UserName] = userName;
        });
        return true;
    }

    /// <summary>A guest who has just been made. He has nothing yet, so he gives way to whom another window has stored meanwhile.</summary>
    public bool TrySetGuest(object wish, string userId, string token) =>
        wish == Wish && _stored.Alone(() => TakeOver() || TrySetAccount(userId, token, LoginType.Anonymous));

    private void ReadStored()
    {
        _token = _stored.GetString(_keys.Token);
        _userId = _stored.GetString(_keys.UserId);
        _userName = _keys.UserName == null ? "" : _stored.GetString(_keys.UserName);
        _loginType = _stored.GetString(_keys.LoginType);
        SetTokenHeader(_token);
    }

    /// <summary>Whether the file holds this account, and not that of another window.</summary>
    private bool IsStored()
    {
        _stored.Refresh();
        return _stored.GetString(_keys.UserId) == _userId;
    }
}
