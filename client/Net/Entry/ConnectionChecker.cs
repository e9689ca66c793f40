using Engine.Scenes;
using QM.SceneManagement;

namespace QMNet;

/// <summary>While the program slept the server may have given the hero up: then the player starts anew.</summary>
public sealed class ConnectionChecker : Component
{
    private IScenesManager _scenesManager = null!;
    private IReflectionNetManager _reflection = null!;
    private IBattleNetManager _battle = null!;

    public void Initialize(IScenesManager scenesManager, IReflectionNetManager reflection, IBattleNetManager battle) =>
        (_scenesManager, _reflection, _battle) = (scenesManager, reflection, battle);

    protected override void OnPause(bool paused)
    {
        if (!paused && !_battle.IsConnected) Run(_reflection.Ping(LeaveUnlessInBattle));
    }

    /// <summary>A battle joined at entry never had a map behind it.</summary>
    private void LeaveUnlessInBattle()
    {
        if (!_battle.IsConnected) _scenesManager.LoadLogin();
    }
}
