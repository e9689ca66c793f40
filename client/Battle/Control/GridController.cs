namespace Quillmere.Battle;

/// <summary>Shows on which cells an order makes sense, and finds the one that the player means.</summary>
public sealed class GridController(BattleModel battleModel, ICellLights grid)
{
    /// <summary>Those that a touch beside them means.</summary>
    private HashSet<int> attackCells = [];
    private HashSet<int> highlightedCells = [];
    private int highlightRadius;
    private bool _isLit;

    /// <summary>The player has chosen a cell that takes an order; the second is the one really touched.</summary>
    public event Action<int, int>? cellSelected;

    private List<int> OwnCells => [.. battleModel.GetParticipantCells(battleModel.PlayerId)];
    private List<int> OpponentCells => [.. battleModel.GetOpponentCells(battleModel.PlayerId)];

    /// <summary>Where the player's troop can go, whom it can strike and whom it can shoot.</summary>
    public void SelectTroop(TroopState troop)
    {
        var (opponents, allies, unit) = (OpponentCells, OwnCells, troop.Model.Parms);
        IEnumerable<int> near = [], far = [];
        if (battleModel.CanShootAndNotBlocked(troop.Model, troop.CellIndex, opponents))
        {
            near = battleModel.GetCellsAround(unit.threshold, troop.CellIndex, opponents);
            far = battleModel.GetRemotedCells(unit.threshold, troop.CellIndex, opponents);
        }
        // Some shoot best from afar.
        HashSet<int> strong = [.. unit.breakFactor < 1 ? near : far], weak = [.. unit.breakFactor < 1 ? far : near];
        HashSet<int> runnable = [.. battleModel.GetRunnableCells(troop, [.. opponents, .. allies])];
        var melee = battleModel.GetMeleeAttackCells(troop.CellIndex, opponents, runnable);
        Offer([.. melee, .. weak, .. strong], [.. runnable, .. melee, .. allies, .. weak, .. strong], new()
        {
            LightBlue = allies, Red = [.. melee, .. strong], LightRed = weak, Green = runnable,
            MeleeSigns = melee, RangeSigns = strong, WeakRangeSigns = weak,
        });
        grid.Acting = troop.CellIndex;
    }

    /// <summary>The troop is to walk there first: whom shall it strike?</summary>
    public void PrepareAttack(int fromIndex)
    {
        HashSet<int> targets = [.. battleModel.GetCellsAround(1, fromIndex, OpponentCells)];
        Offer(targets, targets, new() { Red = targets, MeleeSigns = targets });
        grid.Acting = fromIndex;
    }

    /// <param name="range">How far around its target the spell reaches.</param>
    public void HighlightAllies(int range) => Aim(OwnCells, range, cells => new() { Blue = cells });
    public void HighlightOpponents(int range) => Aim(OpponentCells, range, cells => new() { Red = cells });
    public void HighlightCells(int range) => Aim(battleModel.Map.GetCells(), range, cells => new() { Yellow = cells });

    /// <summary>Free places around a troop that a spell is to bring elsewhere.</summary>
    public void HighlightAreaAround(int center, int radius)
    {
        HashSet<int> area = [.. battleModel.Map.GetCellsAround(center, radius, true)];
        area.ExceptWith([.. OwnCells, .. OpponentCells, .. battleModel.Map.GetObstacles()]);
        Offer(area, area, new() { LightBlue = [center], Green = area });
    }

    /// <summary>The player points there; null is beside the field.</summary>
    public void HighlightCell(int? cellIndex)
    {
        if (cellIndex == null)
        {
            grid.Flash();
            ReleaseCell();
            return;
        }
        if (!_isLit) return;
        var target = battleModel.GetClosestCell(cellIndex.Value, attackCells, highlightedCells);
        grid.Choice = target;
        if (target != null && highlightRadius > 0) ShowAOE(target.Value);
    }

    /// <summary>The player has let go there; null is beside the field.</summary>
    public void SelectCell(int? cellIndex)
    {
        grid.Choice = null;
        if (cellIndex != null && !_isLit) return;
        if (cellIndex is { } touched && battleModel.GetClosestCell(touched, attackCells, highlightedCells) is { } target) cellSelected?.Invoke(target, touched);
        else grid.Flash();
    }

    /// <summary>The player has thought better of it.</summary>
    public void ReleaseCell()
    {
        grid.Choice = null;
        if (highlightRadius > 0) grid.Light(new() { Yellow = [.. battleModel.Map.GetCells()] });
    }

    public void RemoveHighlight()
    {
        Offer([], [], new());
        _isLit = false;
        (grid.Choice, grid.Acting) = (null, null);
    }

    private void Aim(IEnumerable<int> cells, int range, Func<HashSet<int>, CellLights> light)
    {
        HashSet<int> targets = [.. cells];
        Offer(targets, targets, light(targets));
        highlightRadius = range;
    }

    private void Offer(HashSet<int> important, HashSet<int> all, CellLights lights)
    {
        (attackCells, highlightedCells, highlightRadius, _isLit) = (important, all, 0, true);
        grid.Light(lights);
    }

    private void ShowAOE(int cell)
    {
        HashSet<int> outside = [.. battleModel.Map.GetCells()];
        outside.ExceptWith(battleModel.Map.GetCellsInRange(cell, highlightRadius));
        grid.Light(new() { Yellow = outside });
        grid.ShowArea(cell, highlightRadius);
    }
}
