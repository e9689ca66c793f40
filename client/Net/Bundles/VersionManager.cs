using System.Globalization;
using System.Text.Json.Nodes;
using Engine.Loop;

namespace QMNet.AssetLoad;

/// <summary>
/// Knows which bundles a bundle depends on, and which lie packed with the program instead of on the asset server.
/// Bundles fetched once are kept on the device until the program's version changes.
/// </summary>
public sealed class VersionManager(HttpClient http, BundleFolders folders, string applicationVersion)
{
    private const string PackedList = "included.list";
    /// <summary>Until a transfer begins, and between its parts. Large, since the player can leave the loading screen when he likes.</summary>
    public static readonly TimeSpan LongestSilence = TimeSpan.FromMinutes(2.5);
    /// <summary>A transfer whose length nobody has told counts as half done after so many bytes.</summary>
    private const float UsualLength = 64 * 1024;
    private string[] _packed = [];
    private JsonNode? _manifest;
    private Task? _init;

    /// <summary>Separates the kept copies of different versions: the second part of the program's version.</summary>
    public uint CacheVersion { get; } = applicationVersion.Split('.') is [_, var second, ..]
        && uint.TryParse(second, NumberStyles.None, CultureInfo.InvariantCulture, out var version) ? version : 0;

    /// <summary>
    /// Reads the manifest and the list of packed bundles, once a run; throws when the manifest cannot be had. Whoever asks
    /// meanwhile waits for the same answer: without the manifest a land would come without its rivers and roads.
    /// </summary>
    public Task Init(string url, string manifestFile) => _init = _init is null or { IsFaulted: true } ? Read(url, manifestFile) : _init;

    /// <summary>All bundles that this one needs, those they need in turn included.</summary>
    public IReadOnlyList<string> Dependencies(string bundle)
    {
        var found = new List<string>();
        Add(bundle);
        return found;

        void Add(string name)
        {
            foreach (var needed in _manifest.Child(name).Items("dependencies").Select(n => n.Text()))
            {
                if (needed == bundle || found.Contains(needed)) continue;
                found.Add(needed);
                Add(needed);
            }
        }
    }

    public bool HasStreaming(string bundle) => _packed.Contains(bundle);

    /// <summary>The bundle's content, from the program's own data, from the copy on the device or from the server.</summary>
    public async Task<JsonNode> Fetch(string url, string bundle, Action<float>? progress = null, CancellationToken cancelled = default)
    {
        if (bundle.Split('/').Any(part => !AssetId.IsSafe(part))) throw new BundleException($"\"{bundle}\" is no name of a bundle.");
        if (HasStreaming(bundle)) return Read(await File.ReadAllBytesAsync(Path.Combine(folders.Packed, bundle), cancelled).Counted(), bundle);
        var kept = Path.Combine(folders.Cache, CacheVersion.ToString(CultureInfo.InvariantCulture), bundle + Edition(bundle));
        if (File.Exists(kept) && Json.TryParse(await File.ReadAllTextAsync(kept, cancelled).Counted()) is { } known) return known;
        var bytes = await Task.Run(() => Download(url + bundle, progress, cancelled), cancelled).Counted();
        var content = Read(bytes, bundle);
        await Keep(kept, bytes);
        return content;
    }

    /// <summary>A server may change a place under players who stay on one version: its old copy must not come back.</summary>
    private string Edition(string bundle) => _manifest.Child(bundle).Text("hash") is { Length: > 0 } hash && AssetId.IsSafe(hash) ? "." + hash : "";

    private async Task Read(string url, string manifestFile)
    {
        _packed = await ReadPackedList();
        try
        {
            var text = await http.GetStringAsync($"{url}{manifestFile}?t={DateTime.Now.Ticks.ToString(CultureInfo.InvariantCulture)}").Counted();
            _manifest = Json.TryParse(text).Child("bundles") ?? throw new BundleException("The list of asset bundles cannot be read.");
        }
        catch (Exception error) when (error is not BundleException) { throw new BundleException("The list of asset bundles cannot be loaded."); }
    }

    private async Task<string[]> ReadPackedList()
    {
        var path = Path.Combine(folders.Packed, PackedList);
        var text = File.Exists(path) ? await File.ReadAllTextAsync(path) : "";
        return [.. text.Split('\n').Select(line => line.Trim('\t', '\n', '\r', ' '))];
    }

    private async Task<byte[]> Download(string address, Action<float>? progress, CancellationToken cancelled)
    {
        using var answer = await http.GetAsync(address, HttpCompletionOption.ResponseHeadersRead, cancelled);
        answer.EnsureSuccessStatusCode();
        using var content = new MemoryStream();
        await using var stream = await answer.Content.ReadAsStreamAsync(cancelled);
        var buffer = new byte[64 * 1024];
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(cancelled);
        while (true)
        {
            patience.CancelAfter(LongestSilence);
            var read = await stream.ReadAsync(buffer, patience.Token);
            if (read == 0) break;
            content.Write(buffer, 0, read);
            progress?.Invoke(content.Length / (answer.Content.Headers.ContentLength is > 0 and var length ? length : content.Length + UsualLength));
        }
        return content.ToArray();
    }

    /// <summary>A copy that cannot be kept is only fetched again next time.</summary>
    private static async Task Keep(string path, byte[] bytes)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            await File.WriteAllBytesAsync(path + ".part", bytes);
            File.Move(path + ".part", path, true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { Engine.Log.Warning($"Cannot keep a bundle: {error.Message}"); }
    }

    private static JsonNode Read(byte[] bytes, string bundle) =>
        Json.TryParse(System.Text.Encoding.UTF8.GetString(bytes)) ?? throw new BundleException($"The bundle \"{bundle}\" cannot be read.");
}

/// <summary>Where bundles lie on this device: those that came with the program, and copies of fetched ones.</summary>
public sealed record BundleFolders(string Packed, string Cache);

/// <summary>The message is for the log; the player is told in general.</summary>
public sealed class BundleException(string message) : Exception(message);
