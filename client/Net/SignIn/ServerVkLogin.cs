using Utils.WebRequest;

namespace QMNet;

/// <summary>The social network as the game's own server offers it, where players are known by the device they use.</summary>
public sealed class ServerVkLogin : IVkLogin
{
    private static readonly Dictionary<string, string> NoHeaders = [];

    public event Action<string>? LoggedIn;
    public event Action<string>? AccessDenied;

    public void Login() =>
        WebRequest.Post(ServerUrl.Http($"vk/login?device={Environment.MachineName}")).Run(
            answer => answer.Text("token") is { Length: > 0 } token ? token : null,
            token => LoggedIn?.Invoke(token),
            error => AccessDenied?.Invoke(I18N.Instance.GetFailure(error)));

    public void Logout() { }

    public WebRequest RequestProfile(string accessToken) =>
        new(ServerUrl.Http($"vk/users.get?access_token={accessToken}&v=5.45"), WebRequest.RequestType.Get, headers: NoHeaders);
}
