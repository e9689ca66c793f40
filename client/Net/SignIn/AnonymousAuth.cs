using QMNet.Authorization;
using Utils.WebRequest;

namespace QMNet;

public sealed class AnonymousAuth : IAnonymous
{
    /// <summary>
    /// Of several windows that begin beside each other the first makes the guest, and the others play him, too: only one account is
    /// kept, and nobody finds his way back to the rest.
    /// </summary>
    public void LoginAnonymous(Action? onSuccess, Action<string>? onFail)
    {
        var account = LoginAPI.AuthConfig;
        if (account.TakeOver())
        {
            onSuccess?.Invoke();
            return;
        }
        var wish = account.Wish;
        // Not with the token of an account that is being replaced because the server refuses it.
        new WebRequest(ServerUrl.Http($"users?regionId={QmCultureInfo.CurrentLanguage}"), WebRequest.RequestType.Post, headers: AuthInfo.Nobody).Run(
            answer => account.TrySetGuest(wish, answer.Text("id"), answer.Text("token")) ? answer : null,
            _ => onSuccess?.Invoke(),
            // It is shown as it is on the screen that ends the game.
            error => onFail?.Invoke(I18N.Instance.GetFatalError("2018", error)));
    }
}
