/*
 * Gives static access to the AuthConfig that Project holds. It is looked up at each access and
 * nothing is kept here, so setters act on it directly, including its storing.
 */
using QMNet.Authorization;

namespace QMNet;

/// <summary>The door to the server's address and the player's account.</summary>
public static class LoginAPI
{
    public static AuthConfig AuthConfig => Project.Get<AuthConfig>();

    public static string Branch => AuthConfig.Branch;
    public static string Safe => AuthConfig.Safe;
    public static string AssetsUrl => AuthConfig.AssetsUrl;
    public static string PrimaryUrl => AuthConfig.PrimaryUrl;

    public static bool IsOnThisMachine => Uri.TryCreate($"http://{PrimaryUrl}", UriKind.Absolute, out var address) && address.IsLoopback;

    public static string Token { get => AuthConfig.Token; set => AuthConfig.Token = value; }
    public static string UserId { get => AuthConfig.UserId; set => AuthConfig.UserId = value; }
    public static string UserName { get => AuthConfig.UserName; set => AuthConfig.UserName = value; }
    public static bool HasUser => AuthConfig.HasUser;
    /// <summary>
    /// Also true while no login type is stored, since empty text reads as Anonymous; HasUser tells
    /// whether there is an account.
    /// </summary>
    public static bool IsAnonymous => AuthConfig.LoginType == LoginType.Anonymous;
    public static bool IsVk => AuthConfig.LoginType == LoginType.VK;
    public static IReadOnlyDictionary<string, string> Headers => AuthConfig.Headers;

    public static void SetLoginType(LoginType type) => AuthConfig.SetLoginType(type);
    public static void ClearPlayerPrefs() => AuthConfig.ClearPlayerPrefs();
}
