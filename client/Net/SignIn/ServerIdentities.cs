using QMNet.Packets.User;
using Utils.WebRequest;

namespace QMNet;

/// <summary>E-mail identities kept by the game's own server.</summary>
public sealed class ServerIdentities : IEmailIdentities
{
    public void SignIn(string email, string password, Action<string> onToken, Action<int, string> onFail) =>
        Ask(WebRequest.Post(ServerUrl.Http($"firebase/sign-in"), new EmailAndPassword(email, password)), onToken, onFail);

    public void Create(string email, string password, Action<string> onToken, Action<int, string> onFail) =>
        Ask(WebRequest.Post(ServerUrl.Http($"firebase/sign-up"), new EmailAndPassword(email, password)), onToken, onFail);

    private static void Ask(WebRequest request, Action<string> onToken, Action<int, string> onFail) =>
        request.Run(answer => answer.Text("token") is { Length: > 0 } token ? token : null, onToken, error =>
        {
            var code = Json.TryParse(error).Int("code");
            onFail(code == 0 ? IEmailIdentities.UnknownError : code, I18N.Instance.GetFailure(error));
        });
}
