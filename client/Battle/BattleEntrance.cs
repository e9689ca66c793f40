using System.Text.Json.Nodes;
using Engine.Scenes;
using QM.SceneManagement;
using QMNet;

namespace Quillmere.Battle;

/// <summary>Leads into a battle as soon as its state is there, whoever has begun it.</summary>
public sealed class BattleEntrance : Component
{
    private IScenesManager _scenes = null!;
    private IBattleNetManager _battle = null!;
    private IConnectionInstaller _connections = null!;

    private void Initialize(IScenesManager scenes, IBattleNetManager battle, IConnectionInstaller connections)
    {
        (_scenes, _battle, _connections) = (scenes, battle, connections);
        battle.AddPersistentHandler("Battle.State", _ => _scenes.LoadBattler());
        battle.AddPersistentHandler("Battle.Cancelled", _ => _connections.CloseBattleConnection());
    }
}
