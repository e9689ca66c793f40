using QMNet;

namespace Quillmere.Battle;

/// <summary>Where the consequences of a deed become visible. A troop that is not there changes nothing.</summary>
public interface IBattleStage
{
    /// <summary>The health that the troop has left.</summary>
    void ShowNumber(string troopId, long biomassLeft);
    void AddEffect(BattleEffect effect);
    void EndEffect(string effectId);
    /// <summary>At once, without a way between.</summary>
    void PlaceTroop(string troopId, int cell);
}
