using System.Collections;
using System.Text.Json.Nodes;
using Engine.Loop;
using QMNet.Authorization;
using QMNet.Packets.User;
using Utils.WebRequest;

namespace QMNet;

/// <summary>Signs in with the player's profile in the social network.</summary>
public sealed class VkAuth(IVkLogin login, GameLoop loop) : IVkAuth
{
    private const float LoginTimeout = 180, PollEvery = 2;
    private readonly VKLoginWrapper _vkLogin = new(login);
    private int _attempts;

    public void SignInVk(Action? onSuccess, Action? onCancel, Action<string>? onFail) => Ask(onCancel, onFail, (token, name) =>
        WebRequest.Get(ServerUrl.Http($"vk/token?token={token}&regionId={QmCultureInfo.CurrentLanguage}")).Run(
            answer => LoginAPI.AuthConfig.TrySetAccount(answer.Text("userId"), answer.Text("token"), LoginType.VK, name) ? answer : null,
            _ => onSuccess?.Invoke(),
            _ => onFail?.Invoke("2018")));

    public void SignUpVk(Action? onSuccess, Action? onCancel, Action<string>? onFail) => Ask(onCancel, onFail, (token, name) =>
        WebRequest.Put(ServerUrl.Http($"users/{LoginAPI.UserId}/providers/vk"), new VkToken(token)).Run(_ =>
        {
            LoginAPI.UserName = name;
            LoginAPI.SetLoginType(LoginType.VK);
            onSuccess?.Invoke();
        }, onFail));

    public void LogoutVK() => _vkLogin.Logout();

    private void Ask(Action? onCancel, Action<string>? onFail, Action<string, string> onProfile)
    {
        _vkLogin.Login();
        loop.Routines.Run(Poll(++_attempts, onCancel, onFail, onProfile));
    }

    private IEnumerator Poll(int attempt, Action? onCancel, Action<string>? onFail, Action<string, string> onProfile)
    {
        var end = loop.Now + LoginTimeout;
        while (!_vkLogin.GotAnswer && loop.Now < end) yield return new Wait(PollEvery);
        // The answer to a newer attempt is not this one's.
        if (_vkLogin.LoggedIn && attempt == _attempts) RequestName(_vkLogin.AccessToken, onFail, onProfile);
        else onCancel?.Invoke();
    }

    private void RequestName(string token, Action<string>? onFail, Action<string, string> onProfile) =>
        login.RequestProfile(token).Run(answer => answer as JsonObject, answer =>
        {
            var profile = answer.Items("response").FirstOrDefault();
            onProfile(token, $"{profile.Text("first_name")} {profile.Text("last_name")}");
        }, onFail);
}
