/*
 * Supplies the requests that the shared e-mail sign-in is built from, with a token string as the
 * proof. The password goes to the identities object alone, and the token it hands back is then
 * either exchanged for an account or tied to the one in use.
 */
using QMNet.Authorization;
using QMNet.Packets.User;
using Utils.WebRequest;

namespace QMNet;

/// <summary>Signs in by e-mail in most of the world.</summary>
public sealed class FirebaseMailAuth(IEmailIdentities identities)
    : EmailAuth<string>(LoginType.Firebase, new(Unknown: IEmailIdentities.NoSuchUser, Taken: IEmailIdentities.InUse, NoAnswer: IEmailIdentities.UnknownError))
{
    /// <summary>
    /// The lambda bridges a handler that may be null here to one that the identities require.
    /// </summary>
    protected override void Prove(string email, string password, Action<string> onProof, Action<int, string>? onFail) =>
        identities.SignIn(email, password, onProof, (code, text) => onFail?.Invoke(code, text));

    protected override void Create(string email, string password, Action<string> onProof, Action<int, string> onFail) =>
        identities.Create(email, password, onProof, onFail);

    protected override WebRequest Exchange(string proof) => WebRequest.Get(ServerUrl.Http($"firebase/?token={proof}"));

    protected override WebRequest Attach(string userId, string proof) =>
        WebRequest.Put(ServerUrl.Http($"users/{userId}/providers/firebase"), new FirebaseToken(proof));
}
