namespace QMNet;

/// <summary>
/// The service that knows the players' e-mail addresses and passwords. It vouches for them with a token; the game's server
/// never sees a password.
/// </summary>
public interface IEmailIdentities
{
    const int UnknownError = 666, InUse = 8, WrongPassword = 12, NoSuchUser = 14;

    void SignIn(string email, string password, Action<string> onToken, Action<int, string> onFail);
    void Create(string email, string password, Action<string> onToken, Action<int, string> onFail);
}
