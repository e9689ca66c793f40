using Engine.Scenes;
using QM.SceneManagement;
using UI;

namespace Quillmere.Battle;

/// <summary>Leads back to the map when there is nothing to fight on, or nothing more to hear: the battle scene must not keep the player.</summary>
public sealed class BrokenBattle : Component
{
    private ModelEventListener _listener = null!;
    private INotifier _notifier = null!;
    private IBattleLoader _loader = null!;
    private BattleExit _exit = null!;
    private bool _hasLeft;

    private void Initialize(ModelEventListener listener, INotifier notifier, IBattleLoader loader, BattleExit exit) =>
        (_listener, _notifier, _loader, _exit) = (listener, notifier, loader, exit);

    protected override void OnStart()
    {
        if (!_listener.HasBattle) Leave("battle.broken", false);
    }

    /// <summary>The hero is attacked anew, so this battle is over, however it has ended.</summary>
    protected override void OnFixedStep()
    {
        if (_listener.Model.BattleResult == null && _exit.HasLostLine && !_exit.IsOvertaken) Leave("duel.over", true);
    }

    private void Leave(string news, bool wakesElsewhere)
    {
        if (_hasLeft) return;
        _hasLeft = true;
        _notifier.Notify(Say(news), holds: Object.Scene.Host.UntilNextBattle());
        _loader.Disable();
        _exit.CloseLine();
        _exit.LeadToMap(wakesElsewhere);
    }
}
