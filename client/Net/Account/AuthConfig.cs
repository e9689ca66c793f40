using Engine.Settings;

namespace QMNet.Authorization;

/// <summary>Where the game's server is, without scheme.</summary>
/// <param name="Safe">"s" for the encrypted schemes, otherwise empty.</param>
/// <param name="PrimaryUrl">The host that answers requests and connections.</param>
/// <param name="AssetsUrl">Where the downloadable scenes lie; ends in "/".</param>
public sealed record ServerAddress(string Branch, string Safe, string PrimaryUrl, string AssetsUrl);

/// <summary>The server and the player's account on it.</summary>
public abstract class AuthConfig(Credentials stored, AccountKeys keys, ServerAddress server) : AuthPrefsData(stored, keys)
{
    public string Branch => server.Branch;
    public string Safe => server.Safe;
    public string AssetsUrl => server.AssetsUrl;
    public string PrimaryUrl => server.PrimaryUrl;

    /// <summary>The file that was to name the server and cannot be understood.</summary>
    public string? BrokenFile { get; protected init; }

    public LoginType LoginType => LoginTypeValue.ToLoginType();
    public void SetLoginType(LoginType type) => LoginTypeValue = type.ToText();
}
