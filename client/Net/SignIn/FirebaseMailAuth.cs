using QMNet.Authorization;
using QMNet.Packets.User;
using Utils.WebRequest;

namespace QMNet;

/// <summary>Signs in by e-mail: what the identity service vouches for, the game's server exchanges for an account.</summary>
public sealed class FirebaseMailAuth(IEmailIdentities identities) : IBasicAuth
{
    private const int InUse = 8;
    /// <summary>
    /// The address made for this account, as far as we know, but not tied to it yet. Without this it would count as taken, also
    /// when only an answer was lost. For another account it does: the server may have tied it after all.
    /// </summary>
    private (string Email, string UserId)? _loose;

    public void SignIn(string email, string password, Action? onComplete, Action<int, string>? onFail)
    {
        var wish = LoginAPI.AuthConfig.Wish;
        identities.SignIn(email, password,
            identity => WebRequest.Get(ServerUrl.Http($"firebase/?token={identity}")).Run(
                answer => LoginAPI.AuthConfig.TrySetAccount(wish, answer.Text("userId"), answer.Text("token"), LoginType.Firebase, email) ? answer : null,
                _ => onComplete?.Invoke(),
                error => onFail?.Invoke(0, I18N.Instance.GetFatalError("2018", error))),
            (code, text) => onFail?.Invoke(code, text));
    }

    public void SignUp(string email, string password, Action? onCreate, Action? onComplete, Action<int, string>? onFail)
    {
        var userId = LoginAPI.UserId;
        identities.SignIn(email, password, identity =>
        {
            if (_loose == (email, userId)) Attach(identity);
            else onComplete?.Invoke();
        }, (code, text) =>
        {
            if (code == IEmailIdentities.NoSuchUser)
            {
                _loose = (email, userId);
                identities.Create(email, password, Attach, (code, text) => onFail?.Invoke(code, text));
            }
            else if (code == IEmailIdentities.WrongPassword) onFail?.Invoke(InUse, "E-mail already in use");
            else onFail?.Invoke(code, text);
        });

        void Attach(string identity) =>
            WebRequest.Put(ServerUrl.Http($"users/{userId}/providers/firebase"), new FirebaseToken(identity)).Run(_ =>
            {
                _loose = null;
                LoginAPI.AuthConfig.Tie(userId, LoginType.Firebase, email);
                onCreate?.Invoke();
            }, error => onFail?.Invoke(0, I18N.Instance.GetFailure(error)));
    }
}
