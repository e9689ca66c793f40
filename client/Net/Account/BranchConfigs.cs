using Engine.Settings;

namespace QMNet.Authorization;

/// <summary>The server's branches that players of the world build are spread over.</summary>
public enum Environments { master, earth, jupiter, mars, mercury, neptune, pluto, saturn, uranus, venus }

/// <summary>What a build is given to find its servers: hosts without scheme.</summary>
public sealed record BuildServers(string ApiDomain, string AssetHost)
{
    internal ServerAddress Branch(string name, string safe, string folder = "") =>
        new(name, safe, $"{name}.{ApiDomain}", $"{AssetHost}/client/{folder}");
}

/// <summary>The world build.</summary>
public sealed class MobileConfigAuth(Credentials stored, BuildServers servers, string? environment) : AuthConfig(
    stored, new("Token", "UserId", "UserName"), servers.Branch(string.IsNullOrEmpty(environment) ? nameof(Environments.master) : environment, "s"));

/// <summary>The regional build.</summary>
public sealed class MobileConfigIranAuth(Credentials stored, BuildServers servers) : AuthConfig(
    stored, new("Token", "UserId", "UserName"), servers.Branch("iran", "s", "iran/"));

/// <summary>For those who work on the game: their accounts are kept apart from those they play with.</summary>
public sealed class EditorConfigAuth(Credentials stored, BuildServers servers) : AuthConfig(
    stored, new("dev.Token", "dev.UserId"), servers.Branch("dev", ""));

public sealed class EditorConfigIranAuth(Credentials stored, BuildServers servers) : AuthConfig(
    stored, new("iran.Token", "iran.UserId"), servers.Branch("iran", "", "iran/"));
