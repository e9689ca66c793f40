/*
 * Signs in through the social network in three steps: its login, polled on the game loop, then the
 * profile for a name, then a request to the game's server. Both entries share the first two and
 * differ in the last, which fetches an account or ties the current one. The wish read at the start
 * marks the attempt, and once it is no longer the current one, the polling ends as a cancel.
 */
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

    /// <summary>
    /// The answer counts only if TrySetAccount accepts it for this wish; an empty error text is
    /// passed on as 2018.
    /// </summary>
    public void SignInVk(Action? onSuccess, Action? onCancel, Action<string>? onFail) => Ask(onCancel, onFail, (wish, token, name) =>
        WebRequest.Get(ServerUrl.Http($"vk/token?token={token}&regionId={QmCultureInfo.CurrentLanguage}")).Run(
            answer => LoginAPI.AuthConfig.TrySetAccount(wish, answer.Text("userId"), answer.Text("token"), LoginType.VK, name) ? answer : null,
            _ => onSuccess?.Invoke(),
            error => onFail?.Invoke(error == "" ? "2018" : error)));

    public void SignUpVk(Action? onSuccess, Action? onCancel, Action<string>? onFail) => Ask(onCancel, onFail, (_, token, name) =>
    {
        // Read once, so that the tie is recorded for the same account that the request named.
        var userId = LoginAPI.UserId;
        WebRequest.Put(ServerUrl.Http($"users/{userId}/providers/vk"), new VkToken(token)).Run(_ =>
        {
            LoginAPI.AuthConfig.Tie(userId, LoginType.VK, name);
            onSuccess?.Invoke();
        }, onFail);
    });

    public void LogoutVK() => _vkLogin.Logout();

    /// <summary>Whatever was wished for before is given up: its answer is not this one's.</summary>
    private void Ask(Action? onCancel, Action<string>? onFail, Action<object, string, string> onProfile)
    {
        LoginAPI.AuthConfig.GiveUp();
        // This clears the former answer, which would otherwise end the polling at once.
        _vkLogin.Login();
        loop.Routines.Run(Poll(LoginAPI.AuthConfig.Wish, onCancel, onFail, onProfile));
    }

    private IEnumerator Poll(object wish, Action? onCancel, Action<string>? onFail, Action<object, string, string> onProfile)
    {
        var end = loop.Now + LoginTimeout;
        while (!_vkLogin.GotAnswer && loop.Now < end && IsWanted()) yield return new Wait(PollEvery);
        // No answer in time, a refusal and a changed wish all end as a cancel; the reason for a
        // refusal is only logged.
        if (!_vkLogin.LoggedIn || !IsWanted())
        {
            onCancel?.Invoke();
            yield break;
        }
        // Kept here because a later login can replace the wrapper's token while the profile is on
        // its way.
        var token = _vkLogin.AccessToken;
        login.RequestProfile(token).Run(answer => answer as JsonObject, answer =>
        {
            var profile = answer.Items("response").FirstOrDefault();
            if (IsWanted()) onProfile(wish, token, $"{profile.Text("first_name")} {profile.Text("last_name")}");
            else onCancel?.Invoke();
        }, onFail);

        bool IsWanted() => wish == LoginAPI.AuthConfig.Wish;
    }
}
