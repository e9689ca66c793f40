using QMNet.Authorization;
using QMNet.Packets.User;
using Utils.WebRequest;

namespace QMNet;

/// <summary>Signs in by e-mail: what the identity service vouches for, the game's server exchanges for an account.</summary>
public sealed class FirebaseMailAuth(IEmailIdentities identities) : IBasicAuth
{
    private const int InUse = 8;

    private static AuthConfig Account => LoginAPI.AuthConfig;

    /// <summary>An address that was made for this account and is still loose would open an empty one: it is tied instead.</summary>
    public void SignIn(string email, string password, Action? onComplete, Action<int, string>? onFail)
    {
        var (wish, userId) = (Account.Wish, LoginAPI.UserId);
        identities.SignIn(email, password, identity =>
        {
            if (Account.IsLoose(userId, email)) Attach(userId, email, identity, onComplete, onFail);
            else WebRequest.Get(ServerUrl.Http($"firebase/?token={identity}")).Run(
                answer => Account.TrySetAccount(wish, answer.Text("userId"), answer.Text("token"), LoginType.Firebase, email) ? answer : null,
                _ => onComplete?.Invoke(),
                error => onFail?.Invoke(0, I18N.Instance.GetFatalError("2018", error)));
        }, (code, text) => onFail?.Invoke(code, text));
    }

    /// <summary>
    /// A loose address does not count as taken for its account, also when only an answer was lost. For another account it does: the
    /// server may have tied it after all.
    /// </summary>
    public void SignUp(string email, string password, Action? onCreate, Action? onComplete, Action<int, string>? onFail)
    {
        var userId = LoginAPI.UserId;
        identities.SignIn(email, password, identity =>
        {
            if (Account.IsLoose(userId, email)) Tie(identity);
            else onComplete?.Invoke();
        }, (code, text) =>
        {
            if (code == IEmailIdentities.NoSuchUser)
            {
                Account.SetLoose(userId, email);
                identities.Create(email, password, Tie, (code, text) =>
                {
                    if (code != IEmailIdentities.UnknownError) Account.ForgetLoose(); // it was refused, so it is not ours
                    onFail?.Invoke(code, text);
                });
            }
            else if (code == IEmailIdentities.WrongPassword) onFail?.Invoke(InUse, "E-mail already in use");
            else onFail?.Invoke(code, text);
        });

        void Tie(string identity) => Attach(userId, email, identity, onCreate, onFail);
    }

    private static void Attach(string userId, string email, string identity, Action? onTied, Action<int, string>? onFail) =>
        WebRequest.Put(ServerUrl.Http($"users/{userId}/providers/firebase"), new FirebaseToken(identity)).Run(_ =>
        {
            Account.ForgetLoose();
            Account.Tie(userId, LoginType.Firebase, email);
            onTied?.Invoke();
        }, error => onFail?.Invoke(0, I18N.Instance.GetFailure(error)));
}
