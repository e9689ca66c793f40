/*
 * Runs the shared e-mail sign-in against the login backend, with credentials of several parts as
 * the proof. ParseHttp checks or makes the identity there; the game's server then gets the
 * credentials, to find an account by them or to tie them to one.
 */
using QMNet.Auth;
using QMNet.Authorization;
using QMNet.Packets.User;
using Utils.WebRequest;

namespace QMNet;

/// <summary>Signs in by e-mail through the login backend of some regions.</summary>
public sealed class ParseAuth(ParseSettings settings)
    : EmailAuth<ProviderCredentials>(LoginType.Parse, new(ParseError.WrongLogin, ParseError.UserExists, ParseError.NoAnswer))
{
    private readonly ParseHttp _parse = new(settings);

    protected override void Prove(string email, string password, Action<ProviderCredentials> onProof, Action<int, string>? onFail) =>
        _parse.LogIn(email, password, onProof, error => onFail?.Invoke(error.code, I18N.Instance.GetFailure(error.error)));

    protected override void Create(string email, string password, Action<ProviderCredentials> onProof, Action<int, string> onFail) =>
        _parse.SignUp(email, password, onProof, error => onFail(error.code, I18N.Instance.GetFailure(error.error)));

    /// <summary>
    /// Here the whole proof travels in headers, and the query stays free of the token.
    /// </summary>
    protected override WebRequest Exchange(ProviderCredentials proof) => WebRequest.Get(ServerUrl.Http($"auth")).AddRequestHeaders(proof.GetHeaders());

    /// <summary>
    /// The path names no user, so the account to be tied goes along in the userId header.
    /// </summary>
    protected override WebRequest Attach(string userId, ProviderCredentials proof) =>
        WebRequest.Put(ServerUrl.Http($"auth/parse"), new ParseToken(proof.UserId, proof.UserToken))
            .AddRequestHeaders(new Dictionary<string, string> { ["userId"] = userId });
}
