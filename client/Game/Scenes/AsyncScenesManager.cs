using Engine.Scenes;
using QMNet;
using UI;

namespace QM.SceneManagement;

/// <summary>
/// Switches scenes in the main interface, and keeps the connections' handlers in step: what a scene has registered must
/// not outlive it.
/// </summary>
public sealed class AsyncScenesManager(
    SceneHost scenes, ILoader loader, IBattleLoader battleLoader,
    IBattleNetManager battleNet, IEventManager eventManager, IReflectionNetManager reflection) : ScenesManager(scenes, loader)
{
    /// <summary>Scenes on top that are on their way.</summary>
    private readonly Dictionary<string, SceneLoad> _loading = [];
    /// <summary>All of this is about to be replaced: what came on top now would hold up its successor, and miss the services that go.</summary>
    private bool _isLeaving;

    public override void LoadScene(string name)
    {
        _isLeaving = true;
        foreach (var load in _loading.Values.ToArray()) load.Cancel();
        base.LoadScene(name);
    }

    public override void LoadCity() => ShowUnlessFighting(SceneNames.City);
    public override void LoadStrategicMap() => ShowUnlessFighting(SceneNames.StrategicMap);
    public override void LeaveBattler() => Show(SceneNames.StrategicMap);

    /// <summary>
    /// A battle begins, or begins anew with another state because the player was cut off from it. A scene made for the former
    /// state goes, also one on its way.
    /// </summary>
    public override void LoadBattler()
    {
        if (_isLeaving || battleNet.BattleState is not { } state) return;
        Loader.Disable();
        battleLoader.Init(state);
        battleNet.ClearHandlers();
        UIManager.GetComponent<UIToggler>()?.Disable();
        battleLoader.SetLoadProgress(0.2f);
        UnloadTop();
        Load(SceneNames.Battler);
        battleLoader.SetLoadProgress(0.7f);
    }

    /// <summary>What ends late, like a journey, must not take the player out of a battle that has begun meanwhile.</summary>
    private void ShowUnlessFighting(string name)
    {
        if (!_loading.ContainsKey(SceneNames.Battler) && !Scenes.IsLoaded(SceneNames.Battler)) Show(name);
    }

    /// <summary>A scene already shown is loaded anew; one on its way is left to come.</summary>
    private void Show(string name)
    {
        if (_isLeaving || _loading.ContainsKey(name)) return;
        Loader.Enable();
        UnloadTop();
        Load(name);
    }

    private void UnloadTop()
    {
        Unload(SceneNames.StrategicMap);
        Unload(SceneNames.Battler);
        Unload(SceneNames.City);
    }

    private void Load(string name)
    {
        var load = Scenes.LoadOnTop(name);
        _loading[name] = load;
        load.Done += _ => _loading.Remove(name);
    }

    /// <summary>Takes a scene away, also one that is still on its way, together with the handlers it had registered.</summary>
    public void Unload(string name)
    {
        var pending = _loading.GetValueOrDefault(name);
        if (pending == null && !Scenes.IsLoaded(name)) return;
        pending?.Cancel();
        if (name == SceneNames.Battler) battleNet.ClearHandlers();
        ClearConnectionHandlers();
        Scenes.Unload(name);
    }

    protected override void ClearHandlers()
    {
        ClearConnectionHandlers();
        base.ClearHandlers();
    }

    private void ClearConnectionHandlers()
    {
        eventManager.ClearHandlers();
        reflection.ClearHandlers();
    }
}
