using QMNet;

namespace Quillmere.Battle;

/// <summary>The nearest of some cells.</summary>
public readonly record struct CellDistance(int cellIndex, int distance);

/// <summary>Which orders make sense. Distances are counted as birds fly, also for those who walk.</summary>
public sealed partial class BattleModel
{
    /// <summary>The living troop there.</summary>
    public TroopState? GetTroopByCellIndex(int cellIndex) => Living().FirstOrDefault(t => t.CellIndex == cellIndex);
    public bool IsAlliedTroop(int cellIndex, string playerId) => Living().Any(t => t.CellIndex == cellIndex && t.OwnerId == playerId);
    public IEnumerable<int> GetParticipantCells(string participantId) => Living().Where(t => t.OwnerId == participantId).Select(t => t.CellIndex);
    public IEnumerable<int> GetOpponentCells(string participantId) => Living().Where(t => t.OwnerId != participantId).Select(t => t.CellIndex);
    public int GetNeighourOpponentsCount(int cellIndex) => GetCellsAround(1, cellIndex, GetOpponentCells(PlayerId)).Count();

    public bool CanShootAndNotBlocked(TroopParams parms, int troopIndex) => CanShootAndNotBlocked(parms, troopIndex, GetOpponentCells(PlayerId));

    /// <summary>An enemy at its side keeps a troop from shooting.</summary>
    public bool CanShootAndNotBlocked(TroopParams parms, int troopIndex, IEnumerable<int> opponentCells) =>
        parms.HasCharges && !GetCellsAround(1, troopIndex, opponentCells).Any();

    /// <param name="troop">Who wants to move.</param>
    /// <param name="unitCells">Where troops stand, its own place included.</param>
    public IEnumerable<int> GetRunnableCells(TroopState troop, ICollection<int> unitCells)
    {
        if (!troop.Model.CanMove) return [];
        var cells = Map.GetCellsAround(troop.CellIndex, troop.Model.Speed, troop.Model.IsFlying, unitCells);
        return troop.Model.IsFlying ? cells.Except(unitCells).Except(Map.GetObstacles()) : cells;
    }

    /// <summary>Enemies at the troop's side, and the free cells from which others can be struck.</summary>
    public List<int> GetMeleeAttackCells(int cellIndex, ICollection<int> opponentCells, ICollection<int> runnableCells)
    {
        var result = new List<int>();
        foreach (var opponent in opponentCells)
        {
            foreach (var cell in Map.GetNeighborCells(opponent, false, opponentCells))
                if (runnableCells.Contains(cell) && !result.Contains(cell)) result.Add(cell);
            if (Map.FlyingDistance(cellIndex, opponent) <= 1) result.Add(opponent);
        }
        return result;
    }

    public IEnumerable<int> GetCellsAround(int range, int cellIndex, IEnumerable<int> opponentCells) =>
        opponentCells.Where(o => Map.FlyingDistance(cellIndex, o) <= range);

    public IEnumerable<int> GetRemotedCells(int range, int cellIndex, IEnumerable<int> opponentCells) =>
        opponentCells.Where(o => Map.FlyingDistance(cellIndex, o) > range);

    /// <summary>None when there are no cells.</summary>
    public CellDistance? FindClosest(int cell, IEnumerable<int> cells)
    {
        CellDistance? best = null;
        foreach (var one in cells)
            if (Map.FlyingDistance(cell, one) is var distance && (best == null || distance < best.Value.distance)) best = new(one, distance);
        return best;
    }

    /// <summary>
    /// What the player means who points at this cell: the cell itself when it takes an order, else an important one
    /// beside it, else the nearest. None when no cell takes an order.
    /// </summary>
    public int? GetClosestCell(int cell, IEnumerable<int> firstPriority, ICollection<int> highlightedCells)
    {
        if (highlightedCells.Contains(cell)) return cell;
        return (FindClosest(cell, firstPriority) is { distance: <= 1 } beside ? beside : FindClosest(cell, highlightedCells))?.cellIndex;
    }

    /// <summary>Cells on which the effects of this side's spells lie.</summary>
    public IEnumerable<int> GetParticipantSpellCells(string participantId) => EffectCells(e => e.casterHeroId == participantId);
    public IEnumerable<int> GetOpponentSpellCells(string participantId) => EffectCells(e => e.casterHeroId != participantId);

    private IEnumerable<int> EffectCells(Func<BattleEffect, bool> isMeant)
    {
        foreach (var effect in effects.Values)
        {
            if (!effect.HasRange || !isMeant(effect)) continue;
            int? centre = effect.IsCellEffect ? effect.cellInd : TryGetTroopById(effect.troopId, out var troop) ? troop.CellIndex : null;
            if (centre == null) continue;
            foreach (var cell in Map.GetCellsInRange(centre.Value, effect.range)) yield return cell;
        }
    }

    private IEnumerable<TroopState> Living() => troops.Values.Where(t => t.Model.IsAlive);
}
