using System.Text.Json.Nodes;
using Engine;
using Engine.Scenes;

namespace QMNet.AssetLoad;

public enum AssetType { Map, Arena }

/// <summary>Makes a scene from what its bundle and the bundles it depends on hold.</summary>
public delegate Scene BundledScene(JsonNode data, IReadOnlyList<JsonNode> dependencies);

/// <summary>Loads one location or arena, a loader for each, and releases what it has loaded.</summary>
public interface IAssetLoader
{
    /// <summary>
    /// Ends either with <see cref="Scene"/> set, or with one call of <paramref name="onError"/>; with neither when it was
    /// released on the way.
    /// </summary>
    Task LoadBundle(ILoader loaderScreen, Action<string> onError);
    Scene? Scene { get; }
    void Unload();
}

/// <summary>Keeps what several scenes need, as long as one of them is there.</summary>
public sealed class SharedBundles
{
    private readonly Dictionary<string, Bundle> _held = [];

    /// <param name="fetch">Is cancelled when nobody needs the bundle any more.</param>
    public Task<JsonNode> Take(string name, Func<CancellationToken, Task<JsonNode>> fetch)
    {
        var users = _held.TryGetValue(name, out var held) ? held.Users : 0;
        // A transfer that failed is not a bundle: the next one who needs it tries again.
        if (held is null or { Content: { IsCompleted: true, IsCompletedSuccessfully: false } })
        {
            var end = new CancellationTokenSource();
            held = new(fetch(end.Token), end, users);
        }
        _held[name] = held with { Users = users + 1 };
        return held.Content;
    }

    public void Release(string name)
    {
        if (!_held.TryGetValue(name, out var held)) return;
        if (held.Users > 1)
        {
            _held[name] = held with { Users = held.Users - 1 };
            return;
        }
        _held.Remove(name);
        held.End.Cancel();
    }

    private sealed record Bundle(Task<JsonNode> Content, CancellationTokenSource End, int Users);
}

public sealed class AssetLoaderFactory(VersionManager versions, SharedBundles shared, SceneHost scenes)
{
    /// <summary>One set of bundles serves all platforms; it bears this name.</summary>
    public const string Platform = "android";
    public static readonly string ManifestFile = Platform + Quillmere.GameVersion.Current;

    /// <summary>Where the manifest and all bundles lie.</summary>
    public static string Url => $"http{LoginAPI.Safe}://{LoginAPI.AssetsUrl}assets/{ManifestFile}/";

    public IAssetLoader Create(AssetType type, string asset, BundledScene make) => new SceneLoader(versions, shared, scenes, make, type, asset);
}

public sealed class SceneLoader(VersionManager versions, SharedBundles shared, SceneHost scenes, BundledScene make, AssetType type, string asset) : IAssetLoader
{
    private readonly List<string> _taken = [];
    private readonly CancellationTokenSource _released = new();
    private SceneLoad? _load;

    public Scene? Scene { get; private set; }

    public async Task LoadBundle(ILoader loaderScreen, Action<string> onError)
    {
        try
        {
            Scene = await Load(new(loaderScreen, _released.Token));
        }
        catch (Exception) when (_released.IsCancellationRequested) { } // nobody waits for it any more
        catch (Exception error)
        {
            // The text of a failed request may hold its address.
            Log.Error($"Loading \"{asset}\" failed: {(error is BundleException ? error.Message : error.GetType().Name)}");
            Unload();
            onError(Say(AssetId.IsSafe(asset) ? "ui.load.failed" : "ui.load.unknown"));
        }
    }

    private async Task<Scene> Load(Report report)
    {
        if (!AssetId.IsSafe(asset)) throw new BundleException("This is no name of a place.");
        var url = AssetLoaderFactory.Url;
        report.Say("ui.load.location");
        await versions.Init(url, AssetLoaderFactory.ManifestFile).WaitAsync(_released.Token);

        var bundle = (type == AssetType.Arena ? "arenas/scenes/" : "maps/scenes/") + asset + "scene";
        var transferred = 0f;
        var scene = versions.Fetch(url, bundle, p => transferred = p, _released.Token);
        var names = versions.Dependencies(bundle);
        var (fetched, parts) = (0, new float[names.Count]);
        var needed = names.Select((name, i) =>
        {
            _taken.Add(name);
            return shared.Take(name, async end =>
            {
                var content = await versions.Fetch(url, name, p => parts[i] = p, end);
                report.Say("ui.load.dependencies.status", ++fetched, names.Count);
                return content;
            });
        }).ToArray();

        report.Say("ui.load.building");
        var dependencies = new List<JsonNode>();
        for (var i = 0; i < needed.Length; i++) dependencies.Add(await report.Follow(needed[i], () => (i + parts[i]) / needed.Length));
        var data = await report.Follow(scene, () => transferred);
        _released.Token.ThrowIfCancellationRequested();
        report.Say("ui.load.building");
        _load = scenes.LoadOnTop(asset, () => make(data, dependencies));
        await _load.Ended;
        var shown = _load.Scene ?? throw _load.Error ?? new OperationCanceledException();
        scenes.Active = shown;
        report.Progress(1);
        return shown;
    }

    /// <summary>Releases what only this loader holds, and ends what is still on its way. The scene itself is the caller's.</summary>
    public void Unload()
    {
        _released.Cancel();
        _load?.Cancel();
        foreach (var name in _taken) shared.Release(name);
        _taken.Clear();
    }

    /// <summary>Tells the player how far it is, as long as the loader is wanted: later it would cover another scene again.</summary>
    private sealed class Report(ILoader screen, CancellationToken released)
    {
        public void Say(string key, params object?[] values)
        {
            if (!released.IsCancellationRequested) screen.SetText(Words.Say(key).Fill(values));
        }

        public void Progress(float value)
        {
            if (!released.IsCancellationRequested) screen.SetLoadProgress(value);
        }

        public async Task<T> Follow<T>(Task<T> transfer, Func<float> progress)
        {
            for (; !transfer.IsCompleted && !released.IsCancellationRequested; await Task.Yield()) Progress(progress());
            return await transfer.WaitAsync(released);
        }
    }
}
