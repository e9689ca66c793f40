using QMNet.Authorization;
using QMNet.Packets.User;
using Utils.WebRequest;

namespace QMNet;

/// <summary>Signs in by e-mail: what the identity service vouches for, the game's server exchanges for an account.</summary>
public sealed class FirebaseMailAuth(IEmailIdentities identities) : IBasicAuth
{
    private const int InUse = 8;

    public void SignIn(string email, string password, Action? onComplete, Action<int, string>? onFail) =>
        identities.SignIn(email, password,
            identity => WebRequest.Get(ServerUrl.Http($"firebase/?token={identity}")).Run(
                answer => LoginAPI.AuthConfig.TrySetAccount(answer.Text("userId"), answer.Text("token"), LoginType.Firebase, email) ? answer : null,
                _ => onComplete?.Invoke(),
                error => onFail?.Invoke(0, I18N.Instance.GetFatalError("2018", error))),
            (code, text) => onFail?.Invoke(code, text));

    public void SignUp(string email, string password, Action? onCreate, Action? onComplete, Action<int, string>? onFail) =>
        identities.SignIn(email, password, _ => onComplete?.Invoke(), (code, text) =>
        {
            if (code == IEmailIdentities.NoSuchUser) identities.Create(email, password, Attach, (code, text) => onFail?.Invoke(code, text));
            else if (code == IEmailIdentities.WrongPassword) onFail?.Invoke(InUse, "E-mail already in use");
            else onFail?.Invoke(code, text);

            void Attach(string identity) =>
                WebRequest.Put(ServerUrl.Http($"users/{LoginAPI.UserId}/providers/firebase"), new FirebaseToken(identity)).Run(_ =>
                {
                    LoginAPI.UserName = email;
                    LoginAPI.SetLoginType(LoginType.Firebase);
                    onCreate?.Invoke();
                }, error => onFail?.Invoke(0, I18N.Instance.GetFailure(error)));
        });
}
