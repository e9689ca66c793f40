using Utils.WebRequest;

namespace QMNet;

/// <summary>The social network's own sign-in, outside the game: it asks the player and gives a token for the profile.</summary>
public interface IVkLogin
{
    event Action<string>? LoggedIn;
    /// <summary>The player refused, or the network did; with its reason.</summary>
    event Action<string>? AccessDenied;
    void Login();
    void Logout();
    /// <summary>Asks for the profile's name; nothing of the game's account goes along.</summary>
    WebRequest RequestProfile(string accessToken);
}

/// <summary>The last answer of the social network's sign-in.</summary>
public sealed class VKLoginWrapper
{
    private readonly IVkLogin _login;

    public VKLoginWrapper(IVkLogin login)
    {
        _login = login;
        login.LoggedIn += token => (GotAnswer, LoggedIn, AccessToken) = (true, true, token);
        login.AccessDenied += reason =>
        {
            Engine.Log.Warning(reason);
            (GotAnswer, LoggedIn) = (true, false);
        };
    }

    public bool GotAnswer { get; private set; }
    public bool LoggedIn { get; private set; }
    public string AccessToken { get; private set; } = "";

    public void Login()
    {
        GotAnswer = LoggedIn = false;
        _login.Login();
    }

    public void Logout() => _login.Logout();
}
