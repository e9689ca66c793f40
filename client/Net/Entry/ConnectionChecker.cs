using Engine.Scenes;
using QM.SceneManagement;

namespace QMNet;

/// <summary>
/// While the program slept the lines may have died without a word. The map's is restored like any that was lost; only who
/// has neither that nor a battle starts anew.
/// </summary>
public sealed class ConnectionChecker : Component
{
    private IScenesManager _scenesManager = null!;
    private ReflectionNetManager _reflection = null!;
    private BattleNetManager _battle = null!;

    public void Initialize(IScenesManager scenesManager, ReflectionNetManager reflection, BattleNetManager battle) =>
        (_scenesManager, _reflection, _battle) = (scenesManager, reflection, battle);

    protected override void OnPause(bool paused)
    {
        if (!paused && !_battle.IsConnected) Run(_reflection.Ping(Restore));
    }

    private void Restore()
    {
        if (_reflection.IsWanted) _reflection.Renew();
        else if (!_battle.Reconnection.IsWanted) _scenesManager.LoadLogin(); // a battle joined at entry never had a map behind it
    }
}
