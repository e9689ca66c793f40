using System.Text.RegularExpressions;
using Engine.Scenes;
using QMNet.AssetLoad;

namespace Quillmere.Battle;

/// <summary>Brings the arena of a battle, or a meadow where it cannot be had, and takes it away with the battle.</summary>
public sealed partial class ArenaLoader(AssetLoaderFactory assets, SceneHost scenes) : IDisposable
{
    /// <summary>Turns run out while the leaders face each other: after this a meadow has to do.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(10);

    private IAssetLoader? mapLoader;
    private Scene? arenaScene;
    private bool _isOver;

    [GeneratedRegex(@"\A[A-Za-z0-9_-]+\z")]
    private static partial Regex SafeName();

    /// <summary>Null as long as there is none, and when there will be none.</summary>
    public Arena? Arena { get; private set; }

    public async Task Load(string arenaId, ArenaField field, int turns, ILoader screen)
    {
        if (SafeName().IsMatch(arenaId))
        {
            mapLoader = assets.Create(AssetType.Arena, arenaId, (data, _) => new ArenaScene(data, field, turns));
            var load = mapLoader.LoadBundle(screen, _ => { });
            if (await Task.WhenAny(load, Task.Delay(Patience, scenes.Loop)) != load) mapLoader.Unload();
            await load;
            arenaScene = mapLoader.Scene;
        }
        if (arenaScene == null && !_isOver)
        {
            var load = scenes.LoadOnTop("arena", () => new ArenaScene(null, field, turns));
            await load.Ended;
            arenaScene = load.Scene;
        }
        if (_isOver) Dispose();
        else Arena = arenaScene?.Root.FindDown<Arena>().FirstOrDefault();
    }

    public void Dispose()
    {
        _isOver = true;
        mapLoader?.Unload();
        if (arenaScene != null) scenes.Unload(arenaScene);
    }
}
