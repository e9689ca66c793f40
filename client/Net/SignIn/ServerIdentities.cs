/*
 * Turns the server's answers about e-mail identities into a token or a code with a text, which
 * FirebaseMailAuth feeds to the shared sign-in.
 */
using System.Text.Json.Nodes;
using Utils.WebRequest;

namespace QMNet;

/// <summary>E-mail identities kept by the game's own server.</summary>
public sealed class ServerIdentities : IEmailIdentities
{
    public void SignIn(string email, string password, Action<string> onToken, Action<int, string> onFail) =>
        Ask(WebRequest.Post(ServerUrl.Http($"firebase/sign-in"), Body(email, password)), onToken, onFail);

    public void Create(string email, string password, Action<string> onToken, Action<int, string> onFail) =>
        Ask(WebRequest.Post(ServerUrl.Http($"firebase/sign-up"), Body(email, password)), onToken, onFail);

    /// <summary>Plain JSON: a password of digits must not go out as a number.</summary>
    private static string Body(string email, string password) => new JsonObject { ["email"] = email, ["password"] = password }.ToJsonString();

    /// <summary>
    /// An empty token becomes null, so it is never handed to onToken as a proof.
    /// </summary>
    private static void Ask(WebRequest request, Action<string> onToken, Action<int, string> onFail) =>
        request.Run(answer => answer.Text("token") is { Length: > 0 } token ? token : null, onToken, error =>
        {
            // Code 0 is reported as 666, which FirebaseMailAuth names as NoAnswer, so a sign-up
            // that ends so keeps its address loose; 8 passes unchanged and means taken.
            var code = Json.TryParse(error).Int("code");
            onFail(code == 0 ? IEmailIdentities.UnknownError : code, I18N.Instance.GetFailure(error));
        });
}
