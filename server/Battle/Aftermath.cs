/*
 * Settles what a battle leaves behind, once for each side. Settle schedules the leader's recovery,
 * reports the result to a player's hero, and only then books losses, mana and rewards through the
 * ledger. CountLosses records in Fallen and Relief what the last battle cost, and the
 * reset-lost-troops request sells exactly that back. Duels are reported too, but change neither
 * army, mana nor purse.
 */
using Practice.Catalogues;
using Practice.Doors;
using Practice.Heroes;
using Practice.Lines;
using Practice.Map;
using Practice.Saves;
using Practice.Start;

namespace Practice.Battle;

/// <summary>Gives winners their due and lets losers wake up. Half of the fallen always recover, so nobody ends without troops.</summary>
internal sealed class Aftermath(
    BattleNode node, EventBus bus, Ledger ledger, Things things, Units units, Prices prices, Locations locations, Crowd crowd, Store store, Pulse pulse) : IFeature
{
    private const int Rest = 8, BotRest = 60;
    private const double LootChance = .4;

    /// <summary>A player's hero has fought somebody, and has won or not; null when nobody has.</summary>
    public event Action<Hero, IFigure, bool?>? Settled;

    /// <summary>So many troops of a kind have fallen by a player's hero.</summary>
    public event Action<Hero, string, int>? Felled;

    /// <summary>Grows more slowly than what a level takes: three victories are worth the second level, four or five each of the next.</summary>
    public static long Experience(IFigure beaten) => 20 + 20 * beaten.Level;

    /// <summary>
    /// Troops in Fallen return to the army, while Relief, which the reserve had already put into
    /// the army, goes back to the reserve. Entries that no longer fit the army are dropped first,
    /// and the refusal comes before the charge, so nobody pays for nothing.
    /// </summary>
    public void Open(Entrance entrance) => entrance.Post($"{Entrance.Hero}/reset-lost-troops", call =>
    {
        var hero = call.Hero;
        // Somebody else may stand in their place by now.
        hero.Fallen.RemoveAll(f => hero.Troops.Exists(t => t.SlotId == f.SlotId && t.UnitId != f.UnitId));
        foreach (var unit in hero.Relief.Keys.Where(unit => !hero.Troops.Exists(t => t.UnitId == unit)).ToArray()) hero.Relief.Remove(unit);
        if (hero.Fallen.Count == 0 && hero.Relief.Count == 0) throw new Refusal("army.count", "Nobody has fallen.");
        ledger.GiveCrystals(call.Account, -prices.ArmyRetrieval, "reset-lost-troops");
        // The ledger gets copies, so clearing the hero's own collections below cannot empty what
        // was handed over.
        if (hero.Fallen.Count > 0) ledger.ChangeTroops(hero, [.. hero.Fallen]);
        if (hero.Relief.Count > 0) ledger.ChangeReserve(hero, new Dictionary<string, int>(hero.Relief));
        hero.Fallen.Clear();
        hero.Relief.Clear();
    });

    /// <summary>
    /// Being spared makes Lost return zero for the whole side. Duels are arranged with both sides
    /// spared, so a safe retreat from one costs nothing, and a second call does not charge again.
    /// </summary>
    public void PaySafeRetreat(Side side)
    {
        if (side.IsSpared) return;
        ledger.GiveCrystals(store.OwnerOf((Hero)side.Leader), -prices.Retreat, "retreat");
        side.IsSpared = true;
    }

    /// <summary>
    /// The winner is null for a draw, which leaves isBeaten false for both sides. Recovery is
    /// scheduled before the early return, so bots and scripted heroes rise as well, though they get
    /// no report or reward.
    /// </summary>
    public void Settle(Side side, Side other, Side? winner, bool isDuel)
    {
        var isBeaten = winner == other;
        crowd.SetStatus(side.Leader, IFigure.Beaten);
        pulse.After(side.Leader is Bot && isBeaten ? BotRest : Rest, () => Rise(side.Leader));
        if (side.Leader is not Hero hero || crowd.IsScripted(hero)) return;

        // Gold decides the rest: without it there is neither experience nor loot. Beating a level
        // 3 leader brings 20 + 20 * 3 = 80 experience.
        var gold = winner == side && !isDuel ? units.Spoils(other.Fighters.Select(f => f.Troop)) : 0;
        var experience = gold > 0 ? Experience(other.Leader) : 0;
        var loot = gold > 0 && Random.Shared.NextDouble() < LootChance
            ? new[] { Things.Make(Random.Shared.GetItems(things.All.Where(k => k.Quality <= 3).ToArray(), 1)[0].Id) }
            : [];
        node.Send(hero, "Battle.Finished", new
        {
            status = side.HasFled ? "retreat" : winner == null ? "draw" : isBeaten ? "loss" : "win",
            experience,
            crystals = 0,
            loot = loot.Select(things.Shown),
            drop = Array.Empty<object>(),
            resources = gold > 0 ? new[] { new { id = "gold", count = gold } } : [],
            initialTroops = side.Fighters.Select(f => f.Troop),
            lostTroops = side.Fighters.Select(f => f.Troop with { Count = Lost(f) }),
            opponent = new
            {
                initialTroops = other.Fighters.Select(f => f.Troop),
                lostTroops = other.Fighters.Select(f => f.Troop with { Count = other.IsSpared ? 0 : f.Fallen }),
            },
            isDuel,
        });
        if (!isDuel)
        {
            // This comes after the report, which shows the troops and losses of the battle itself,
            // before the reserve fills any gaps.
            CountLosses(hero, side);
            if (hero.Mana != side.Mana) ledger.SetMana(hero, side.Mana);
            if (isBeaten) WakeUp(hero);
        }
        if (gold > 0) ledger.Give(hero, "gold", gold, "battle");
        if (loot.Length > 0) ledger.AddThings(hero, loot);
        if (experience > 0) ledger.AddExperience(hero, experience);
        bus.Send(hero, "HeroEvents.BattleFinished", new { relocateToCity = isBeaten && !isDuel });
        if (isDuel) return;
        foreach (var fighter in other.Fighters.Where(f => f.Fallen > 0)) Felled?.Invoke(hero, fighter.Troop.UnitId, fighter.Fallen);
        Settled?.Invoke(hero, other.Leader, winner == null ? null : !isBeaten);
    }

    /// <summary>
    /// Puts itself off by another Rest for as long as any hero is in the dungeon, so a beaten bot
    /// there gets up only at the first check that finds the place empty.
    /// </summary>
    private void Rise(IFigure figure)
    {
        // What is beaten in a dungeon stays so while somebody could still finish the rest.
        if (figure is Bot && locations.Get(figure.LocationId).IsDungeon && crowd.Heroes(figure.LocationId).Any())
            pulse.After(Rest, () => Rise(figure));
        else
            crowd.SetStatus(figure, IFigure.AtEase);
    }

    /// <summary>
    /// The division rounds down in the player's favour: of 7 fallen 3 are lost, and a single one
    /// fallen always recovers.
    /// </summary>
    private static int Lost(Fighter fighter) => fighter.Side.IsSpared ? 0 : fighter.Fallen / 2;

    /// <summary>
    /// Takes the losses from the army, then fills the gaps from the reserve. With 5 lost and 3 of
    /// that unit in reserve, the army changes by -5 and +3, the reserve by -3, Relief notes 3 and
    /// Fallen keeps 2. Both records are cleared even when nothing is lost, so only the latest
    /// battle can be bought back.
    /// </summary>
    private void CountLosses(Hero hero, Side side)
    {
        var lost = side.Fighters.Select(f => f.Troop with { Count = Lost(f) }).Where(t => t.Count > 0).ToArray();
        hero.Fallen.Clear();
        hero.Relief.Clear();
        if (lost.Length == 0) return;
        ledger.ChangeTroops(hero, [.. lost.Select(t => t with { Count = -t.Count })]);
        foreach (var troop in lost)
        {
            var refilled = Math.Min(troop.Count, hero.Reserve.GetValueOrDefault(troop.UnitId));
            if (refilled > 0)
            {
                ledger.ChangeTroops(hero, [troop with { Count = refilled }]);
                ledger.ChangeReserve(hero, new Dictionary<string, int> { [troop.UnitId] = -refilled });
                // Adds up instead of overwriting, because the same unit may stand in several slots
                // and draw on one reserve.
                hero.Relief[troop.UnitId] = hero.Relief.GetValueOrDefault(troop.UnitId) + refilled;
            }
            if (refilled < troop.Count) hero.Fallen.Add(troop with { Count = troop.Count - refilled });
        }
    }

    /// <summary>
    /// Puts the hero beside its checkpoint, or at the location's start when the checkpoint is not
    /// found there.
    /// </summary>
    private void WakeUp(Hero hero)
    {
        var location = locations.Of(hero);
        if (location.Thing(hero.CheckpointId) is { } milestone)
            (hero.X, hero.Y) = location.FreeBeside(milestone.X, milestone.Y);
        else
            (hero.X, hero.Y) = (location.Start[0], location.Start[1]);
    }
}
