using Engine.Scenes;
using QMNet;

namespace Quillmere.Battle;

/// <summary>One troop on the arena, with the numbers that the player sees: they follow the blows, not the server.</summary>
public sealed class TroopBehaviour : Component
{
    private readonly TroopUI _troopUI;
    private readonly BattleStanceEffect _defensiveStance;

    public TroopBehaviour(TroopInfo info, TroopView view, TroopUI troopUI, BattleStanceEffect defensiveStance, bool isPlayers)
    {
        (Id, View, _troopUI, _defensiveStance, IsPlayers, TargetCell) = (info.id, view, troopUI, defensiveStance, isPlayers, info.cellIndex);
        (Biomass, Count) = (info.currentBiomass, TroopParams.CountUnits(info.currentBiomass, info.unitParams.health));
        troopUI.SetQuantity(Count);
        if (info.unitParams.IsRanged) troopUI.InitDistantCharges(info.unitParams.charges, info.unitParams.charges - info.distantAttacks);
        if (info.isInDefensiveStance) defensiveStance.SetActive(true);
    }

    public string Id { get; }
    public TroopView View { get; }
    public bool IsPlayers { get; }
    public long Biomass { get; private set; }
    public long Count { get; private set; }
    /// <summary>Where it stands, or will stand when it has arrived.</summary>
    public int TargetCell { get; set; }
    /// <summary>Walks that were announced and have not ended.</summary>
    public int Walks { get; set; }
    /// <summary>It rests, and nothing is about to move it.</summary>
    public bool IsReady => !View.IsBusy && Walks == 0;

    /// <param name="biomassLeft">The health of all its units.</param>
    /// <param name="unitHealth">That of one.</param>
    public void ShowNumber(long biomassLeft, int unitHealth)
    {
        var (delta, before) = (biomassLeft - Biomass, Count);
        View.ShowNumber(delta, biomassLeft);
        if (delta < 0) _defensiveStance.OnHit();
        if (biomassLeft <= 0) _defensiveStance.SetActive(false);
        (Biomass, Count) = (biomassLeft, TroopParams.CountUnits(biomassLeft, unitHealth));
        var loop = Object.Scene.Host.Loop;
        loop.Routines.Run(_troopUI.ShowNumber(Count, Count - before, delta), lives: () => IsAlive);
        loop.Routines.Run(delta > 0 ? View.Material.Heal() : View.Material.Hit(), lives: () => IsAlive);
    }

    /// <summary>Brings a number in order of which nobody has told.</summary>
    public void Align(long biomassLeft, int unitHealth)
    {
        if (Biomass == biomassLeft && Count == TroopParams.CountUnits(biomassLeft, unitHealth)) return;
        (Biomass, Count) = (biomassLeft, TroopParams.CountUnits(biomassLeft, unitHealth));
        _troopUI.SetQuantity(Count);
        if (biomassLeft <= 0) View.SetDead();
    }

    public void RemoveRangeCharge() => _troopUI.UpdateCharges(-1);
    public void SetDefensiveStanceActive(bool value) => _defensiveStance.SetActive(value && Biomass > 0);
}
