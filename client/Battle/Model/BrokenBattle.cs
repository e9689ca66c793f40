using Engine.Scenes;
using QM.SceneManagement;
using QMNet;
using UI;

namespace Quillmere.Battle;

/// <summary>Leads back to the map when there is nothing to fight on: the battle scene must not keep the player.</summary>
public sealed class BrokenBattle : Component
{
    private ModelEventListener _listener = null!;
    private INotifier _notifier = null!;
    private IBattleLoader _loader = null!;
    private IConnectionInstaller _connections = null!;
    private IScenesManager _scenes = null!;

    private void Initialize(ModelEventListener listener, INotifier notifier, IBattleLoader loader, IConnectionInstaller connections, IScenesManager scenes) =>
        (_listener, _notifier, _loader, _connections, _scenes) = (listener, notifier, loader, connections, scenes);

    protected override void OnStart()
    {
        if (_listener.HasBattle) return;
        _notifier.Notify(Say("battle.broken"));
        _loader.Disable();
        _connections.CloseBattleConnection();
        _scenes.LoadStrategicMap();
    }
}
