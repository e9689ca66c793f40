using System.Text.Json.Nodes;
using Utils.WebRequest;

namespace QMNet.Auth;

/// <summary>How this build makes itself known to the login backend. The key is a secret of the build: never log it.</summary>
public sealed record ParseSettings(string ApplicationId, string RestKey);

public readonly record struct ParseError(int code, string error)
{
    public const int NoAnswer = 0, WrongLogin = 101, UserExists = 202;
}

/// <summary>What the login backend vouches for.</summary>
public readonly record struct ProviderCredentials(string Id, string UserId, string UserToken, string UserName)
{
    public Dictionary<string, string> GetHeaders() => new() { ["providerId"] = Id, ["providerUserId"] = UserId, ["providerUserToken"] = UserToken };
}

/// <summary>The login backend of some regions, on the host of the game's server.</summary>
public sealed class ParseHttp(ParseSettings settings)
{
    private readonly Dictionary<string, string> _headers = new()
    {
        ["X-Parse-Application-Id"] = settings.ApplicationId,
        ["X-Parse-REST-API-Key"] = settings.RestKey,
        ["X-Parse-Revocable-Session"] = "1",
    };

    public void LogIn(string email, string password, Action<ProviderCredentials> onSuccess, Action<ParseError> onFail) =>
        Ask(WebRequest.Get(Url(ServerUrl.Route($"login?username={email}&password={password}"))), email, onSuccess, onFail);

    public void SignUp(string email, string password, Action<ProviderCredentials> onSuccess, Action<ParseError> onFail) =>
        Ask(WebRequest.Post(Url("users"), Body(email, password)), email, onSuccess, onFail);

    /// <summary>Plain JSON: a password of digits must not go out as a number.</summary>
    private static string Body(string email, string password) =>
        new JsonObject { ["username"] = email, ["password"] = password, ["email"] = email }.ToJsonString();

    /// <summary>Passwords go there: only within this machine may they go unencrypted.</summary>
    private static string Url(string route) => $"http{(LoginAPI.IsOnThisMachine ? LoginAPI.Safe : "s")}://{LoginAPI.PrimaryUrl}/parse/{route}";

    private void Ask(WebRequest request, string email, Action<ProviderCredentials> onSuccess, Action<ParseError> onFail) =>
        request.AddRequestHeaders(_headers).Run(
            answer => Read(answer, email),
            known => onSuccess(known!.Value),
            error => onFail(new(Json.TryParse(error).Int("code"), Json.TryParse(error).Text("error"))));

    private static ProviderCredentials? Read(JsonNode answer, string email) =>
        (answer.Text("objectId"), answer.Text("sessionToken")) is (not "", not "") and var (id, token) ? new("parse", id, token, email) : null;
}
