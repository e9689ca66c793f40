using Engine.Scenes;
using QMNet.AssetLoad;

namespace QM.SceneManagement;

/// <summary>Holds the terrain of one location at a time.</summary>
public sealed class AsyncLocationSceneManager(AssetLoaderFactory assets, BundledScene make, SceneHost scenes, ILoader loader, IErrorHandler errorHandler)
    : ILocationSceneManager, IDisposable
{
    private IAssetLoader? _assets;
    private Scene? _location;
    private string? _coming;

    public event Action? onLoaded;

    public bool IsLocationLoaded => _location != null;

    /// <summary>Of two loads that overlap the last one wins. A land that is on its way already is not sent for anew.</summary>
    public async void LoadLocation(string locId)
    {
        if (_location is { IsOpen: true } held && held.Name == locId)
        {
            scenes.Active = held;
            onLoaded?.Invoke();
            return;
        }
        if (_coming == locId) return;
        UnloadLocation();
        _coming = locId;
        var own = _assets = assets.Create(AssetType.Map, locId, make);
        await own.LoadBundle(loader, error => { if (_assets == own) errorHandler.HandleError(error); });
        if (_assets == own) _coming = null;
        if (own.Scene is not { } loaded) return;
        if (_assets != own)
        {
            scenes.Unload(loaded);
            return;
        }
        _location = loaded;
        onLoaded?.Invoke();
    }

    public void UnloadLocation()
    {
        var (assets, location) = (_assets, _location);
        (_assets, _location, _coming) = (null, null, null);
        assets?.Unload();
        if (location != null) scenes.Unload(location);
    }

    public void Dispose() => UnloadLocation();
}
