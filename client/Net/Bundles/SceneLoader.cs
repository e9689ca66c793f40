using System.Text.Json.Nodes;
using Engine;
using Engine.Scenes;

namespace QMNet.AssetLoad;

public enum AssetType { Map, Arena }

/// <summary>Makes a scene from what its bundle and the bundles it depends on hold.</summary>
public delegate Scene BundledScene(AssetType type, string asset, JsonNode data, IReadOnlyList<JsonNode> dependencies);

/// <summary>Loads one location or arena, a loader for each, and releases what it has loaded.</summary>
public interface IAssetLoader
{
    /// <summary>Ends either with <see cref="Scene"/> set, or with one call of <paramref name="onError"/>.</summary>
    Task LoadBundle(ILoader loaderScreen, Action<string> onError);
    Scene? Scene { get; }
    void Unload();
}

/// <summary>Keeps what several scenes need, as long as one of them is there.</summary>
public sealed class SharedBundles
{
    private readonly Dictionary<string, (Task<JsonNode> Content, int Users)> _held = [];

    public Task<JsonNode> Take(string name, Func<Task<JsonNode>> fetch)
    {
        var (content, users) = _held.GetValueOrDefault(name);
        // A transfer that failed is not a bundle: the next one who needs it tries again.
        if (content == null || content.IsFaulted) content = fetch();
        _held[name] = (content, users + 1);
        return content;
    }

    public void Release(string name)
    {
        if (!_held.TryGetValue(name, out var held)) return;
        if (held.Users > 1) _held[name] = held with { Users = held.Users - 1 };
        else _held.Remove(name);
    }
}

public sealed class AssetLoaderFactory(VersionManager versions, SharedBundles shared, SceneHost scenes, BundledScene make)
{
    /// <summary>One set of bundles serves all platforms; it bears this name.</summary>
    public const string Platform = "android";

    public IAssetLoader Create(AssetType type, string asset) => new SceneLoader(versions, shared, scenes, make, type, asset);
}

public sealed class SceneLoader(VersionManager versions, SharedBundles shared, SceneHost scenes, BundledScene make, AssetType type, string asset) : IAssetLoader
{
    private static readonly string ManifestFile = AssetLoaderFactory.Platform + Quillmere.GameVersion.Current;
    private readonly List<string> _taken = [];
    private SceneLoad? _load;
    private bool _released;

    public Scene? Scene { get; private set; }

    public async Task LoadBundle(ILoader loaderScreen, Action<string> onError)
    {
        try
        {
            Scene = await Load(loaderScreen);
        }
        catch (Exception error)
        {
            // The text of a failed request may hold its address.
            Log.Error($"Loading \"{asset}\" failed: {(error is BundleException ? error.Message : error.GetType().Name)}");
            Unload();
            onError(I18N.Instance.GetString(AssetId.IsSafe(asset) ? "ui.load.failed" : "ui.load.unknown"));
        }
    }

    private async Task<Scene> Load(ILoader screen)
    {
        if (!AssetId.IsSafe(asset)) throw new BundleException("This is no name of a place.");
        var url = $"http{LoginAPI.Safe}://{LoginAPI.AssetsUrl}assets/{ManifestFile}/";
        screen.SetText(I18N.Instance.GetString("ui.load.location"));
        await versions.Init(url, ManifestFile);

        var bundle = (type == AssetType.Arena ? "arenas/scenes/" : "maps/scenes/") + asset + "scene";
        var transferred = 0f;
        var scene = versions.Fetch(url, bundle, p => transferred = p);
        var names = versions.Dependencies(bundle);
        var fetched = 0;
        var needed = names.Select(name =>
        {
            _taken.Add(name);
            return shared.Take(name, async () =>
            {
                var content = await versions.Fetch(url, name);
                screen.SetText(I18N.Instance.GetString("ui.load.dependencies.status").Fill(++fetched, names.Count));
                return content;
            });
        }).ToArray();

        screen.SetText(I18N.Instance.GetString("ui.load.building"));
        screen.SetLoadProgress(0);
        var dependencies = new List<JsonNode>();
        for (var i = 0; i < needed.Length; i++)
        {
            dependencies.Add(await needed[i]);
            screen.SetLoadProgress(i / (float)needed.Length);
        }
        while (!scene.IsCompleted)
        {
            screen.SetLoadProgress(transferred);
            await Task.Yield();
        }
        var data = await scene;
        if (_released) throw new OperationCanceledException();
        screen.SetText(I18N.Instance.GetString("ui.load.building"));
        _load = scenes.LoadOnTop(asset, () => make(type, asset, data, dependencies));
        await _load.Ended;
        var shown = _load.Scene ?? throw _load.Error ?? new OperationCanceledException();
        scenes.Active = shown;
        screen.SetLoadProgress(1);
        return shown;
    }

    /// <summary>Releases what only this loader holds. The scene itself is the caller's.</summary>
    public void Unload()
    {
        _released = true;
        _load?.Cancel();
        foreach (var name in _taken) shared.Release(name);
        _taken.Clear();
    }
}
