using QMNet.Authorization;
using Utils.WebRequest;

namespace QMNet;

public sealed class AnonymousAuth : IAnonymous
{
    public void LoginAnonymous(Action? onSuccess, Action<string>? onFail)
    {
        var wish = LoginAPI.AuthConfig.Wish;
        // Not with the token of an account that is being replaced because the server refuses it.
        new WebRequest(ServerUrl.Http($"users?regionId={QmCultureInfo.CurrentLanguage}"), WebRequest.RequestType.Post, headers: AuthInfo.Nobody).Run(
            answer => LoginAPI.AuthConfig.TrySetAccount(wish, answer.Text("id"), answer.Text("token"), LoginType.Anonymous, "") ? answer : null,
            _ => onSuccess?.Invoke(),
            // It is shown as it is on the screen that ends the game.
            error => onFail?.Invoke(I18N.Instance.GetFatalError("2018", error)));
    }
}
