/*
 * Chooses server and account keys from a small JSON file. The public constructor has Read reduce
 * the file to a Choice, and the private one turns that into key names and a ServerAddress for the
 * base class. A missing file gives the plain defaults; one that cannot be read, parsed or used
 * gives them too, but with BrokenFile set.
 */
using System.Text.Json.Nodes;
using Engine;
using Engine.Settings;

namespace QMNet.Authorization;

/// <summary>
/// Players' computers: the server of this machine, unless a file in the working directory names another. Its "prefs"
/// keeps the accounts of several servers, or several accounts on one, apart.
/// </summary>
public sealed class StandaloneConfigAuth : AuthConfig
{
    public const string LocalServer = "127.0.0.1:5080";

    public StandaloneConfigAuth(Credentials stored, string file = "connect.json") : this(stored, Read(file)) { }

    /// <summary>
    /// The prefs value goes before each key: "dev" gives "dev.Token" and "dev.UserId", so another
    /// value finds another account.
    /// </summary>
    private StandaloneConfigAuth(Credentials stored, Choice choice)
        : base(stored, new($"{choice.Prefs}.Token", $"{choice.Prefs}.UserId", $"{choice.Prefs}.UserName", $"{choice.Prefs}.loginType"), new("", choice.Safe, choice.Primary, choice.Assets)) =>
        BrokenFile = choice.BrokenFile;

    private static Choice Read(string file)
    {
        var defaults = new Choice("dev", LocalServer, $"{LocalServer}/client/", "");
        string text;
        // FileNotFoundException is itself an IOException, so it must be caught first: having no
        // file is allowed and leaves BrokenFile null.
        try { text = File.ReadAllText(file); }
        catch (FileNotFoundException)
        {
            Log.Warning("no connect.json found");
            return defaults;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Exception(error);
            return Broken();
        }
        // An empty file ends here, and so does valid JSON that is no object, such as a list.
        if (Json.TryParse(text) is not JsonObject node)
        {
            Log.Warning(text == "" ? "connect.json is empty" : "could not parse connect.json");
            return Broken();
        }
        var choice = new Choice(Get("prefs", defaults.Prefs), Get("primary", defaults.Primary), Get("assets", defaults.Assets), Get("safe", defaults.Safe));
        if (choice.Safe is "" or "s" && IsPlace(choice.Primary) && IsPlace(choice.Assets)) return choice;
        Log.Warning("connect.json names no server that could be called");
        return Broken();

        // The full path tells where the file was looked for, even if only a bare name was passed.
        Choice Broken() => defaults with { BrokenFile = Path.GetFullPath(file) };

        string Get(string key, string otherwise)
        {
            // An empty value counts as missing, so "safe" given as "" logs the warning too and
            // still ends up empty.
            if (node.Text(key) is { Length: > 0 } value) return value;
            Log.Warning($"could not find {key} in connect.json, setting default");
            return otherwise;
        }
    }

    /// <summary>Host, port and path, and nothing before them: a whole web address is the likeliest slip.</summary>
    private static bool IsPlace(string text) =>
        Uri.TryCreate($"http://{text}", UriKind.Absolute, out var address)
        && text.StartsWith(address.Host, StringComparison.OrdinalIgnoreCase)
        && !text.Contains("//");

    private sealed record Choice(string Prefs, string Primary, string Assets, string Safe, string? BrokenFile = null);
}
