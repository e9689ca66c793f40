using QM.SceneManagement;
using QMNet;

namespace Quillmere.Battle;

/// <summary>
/// Leads out of the battle in whose scene it was made, and out of no other: while its outcome is read the hero may be attacked
/// anew, and from then on the line belongs to the next battle.
/// </summary>
public sealed class BattleExit(IBattleNetManager battle, IConnectionInstaller connections, IScenesManager scenes)
{
    private readonly BattleStateData? _own = battle.BattleState;

    /// <summary>The next battle has begun, and takes the scene, too.</summary>
    public bool IsOvertaken => battle.BattleState is { } shown && shown != _own;

    /// <summary>Nothing more will be heard of this one.</summary>
    public bool HasLostLine => battle.BattleState != _own && battle.IsWanted;

    public void CloseLine()
    {
        if (_own != null && battle.BattleState == _own) connections.CloseBattleConnection();
    }

    /// <param name="wakesElsewhere">Where, the map learns when it connects anew.</param>
    public void LeadToMap(bool wakesElsewhere)
    {
        if (wakesElsewhere) connections.CloseReflectionConnection();
        scenes.LeaveBattler();
    }
}
