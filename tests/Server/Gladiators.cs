/*
 * Builds the catalogues and rules a battle needs and plays whole fights in memory. Spend prepares
 * a hero by learning talents and hiring troops, and Fight then musters both leaders into sides and
 * lets Tactics act until one has won. Troops changed by Spend or by an earnest fight stay changed
 * on the leader, so a series of calls can follow an army through its losses.
 */
using Practice.Battle;
using Practice.Catalogues;
using Practice.Heroes;
using Practice.Map;
using Practice.Saves;

namespace Tests.Server;

/// <summary>Has leaders fight each other by the server's own rules, without a server, a clock or a line.</summary>
internal sealed class Gladiators
{
    private readonly Things _things = new();
    private readonly Talents _talents;
    private readonly Spells _spells = new();

    public Gladiators()
    {
        // Units and Locations are set by their initializers before this body runs. Skills needs
        // the talents, and Newcomers needs both, so the order matters.
        _talents = new(Units);
        Skills = new(_things, new(), _talents);
        Newcomers = new(_talents, Units, Skills, Locations);
    }

    public Units Units { get; } = new();

    public Locations Locations { get; } = new();

    public Practice.Heroes.Skills Skills { get; }

    public Newcomers Newcomers { get; }

    /// <summary>What is left of the first leader's army, from 0 to 1; below 0 when it has lost, by what is left of the other.</summary>
    /// <param name="isEarnest">Half of the first leader's fallen do not come back.</param>
    public double Fight(IFigure first, IFigure second, bool isEarnest = false)
    {
        Side[] sides = [Muster(first, true), Muster(second, false)];
        var fight = new Fight(sides, new(), 30, (_, _) => { });
        // The active fighter goes on acting until its turn ends or it dies in a fight that
        // continues; then the next one takes over.
        while (!fight.IsOver)
            if (Tactics.Act(fight).EndsTurn || !fight.Active.IsAlive && !fight.IsOver) fight.HandOver();
        if (isEarnest)
            foreach (var fighter in sides[0].Fighters)
            {
                first.Troops.Remove(fighter.Troop);
                // The halving rounds down in the leader's favour: of 15 with 7 fallen, 3 are lost
                // and 12 remain, and a single fallen fighter costs nothing.
                if (fighter.Troop.Count - fighter.Fallen / 2 is > 0 and var left) first.Troops.Add(fighter.Troop with { Count = left });
            }
        return Left(sides[0]) - Left(sides[1]);
    }

    /// <summary>Has the hero learn what it can, strength first, and hire the best it can pay.</summary>
    public void Spend(Practice.Saves.Hero hero)
    {
        // Goes through the talents once, in the order Talents.Of gives them. A price may take up
        // to a quarter of the gold still left: 800 allows 200, and after paying that, 600 allows
        // 150.
        foreach (var talent in _talents.Of(hero.RaceId, hero.ClassId).Where(t => t.TypeId != "spell" && t.GroupId != "max-bag-size").ToArray())
            if (talent.Level <= hero.Level && !hero.Talents.Contains(talent.Id) && Array.TrueForAll(talent.Requirements, hero.Talents.Contains)
                && talent.Price.Count <= hero.Resources["gold"] / 4)
            {
                hero.Talents.Add(talent.Id);
                hero.Resources["gold"] -= talent.Price.Count;
            }
        // Computed after the learning, so newly gained leadership counts, and split evenly among
        // the slots.
        var share = Skills.Of(hero)["leadership"] / Practice.Heroes.Army.Slots;
        // Units whose first talent is known, dearest per point of subordination first. An empty
        // slot needs at least one of them.
        var best = Units.All.Where(u => hero.Talents.Contains($"{u.Id}1")).OrderByDescending(u => (double)u.Price / u.Subordination).ToArray();
        for (var slot = 0; slot < Practice.Heroes.Army.Slots; slot++)
        {
            var troop = hero.Troops.Find(t => t.SlotId == slot);
            // A filled slot keeps its kind of unit. An empty one takes the best kind not yet in
            // the army, or the very best again if none is left.
            var unit = troop == null ? best.FirstOrDefault(u => !hero.Troops.Exists(t => t.UnitId == u.Id)) ?? best[0] : Units.Get(troop.UnitId);
            var (held, paid) = (troop?.Count ?? 0, hero.Resources["gold"] / unit.Price);
            // With a share of 300 and a subordination of 20, 15 fit; if 10 are held, up to 5 more
            // are hired as gold allows.
            var hired = (int)Math.Min(paid, share / unit.Subordination - held);
            if (hired <= 0) continue;
            hero.Resources["gold"] -= hired * unit.Price;
            // The enlarged troop replaces the old one at the end of the list, and Muster places
            // fighters by list order.
            hero.Troops.RemoveAll(t => t.SlotId == slot);
            hero.Troops.Add(new(slot, unit.Id, held + hired));
        }
    }

    /// <summary>
    /// The cast keeps the fraction: 30 left of 120 gives 0.25.
    /// </summary>
    private static double Left(Side side) => side.Fighters.Sum(f => f.Biomass) / (double)side.Fighters.Sum(f => f.WholeBiomass);

    private Side Muster(IFigure leader, bool isAggressor)
    {
        var numbers = Skills.Of(leader);
        var side = new Side(leader, numbers, _spells.Of(leader), isAggressor) { Mana = (int)numbers["max-mana"] };
        // The start cell follows from the position in the list and the number of troops, not from
        // SlotId.
        side.Fighters.AddRange(leader.Troops.Select((troop, i) => new Fighter(side, troop, Units.Get(troop.UnitId),
            Practice.Heroes.Skills.LevelOf(leader, numbers, troop.UnitId), Arena.StartCell(isAggressor, i, leader.Troops.Count))));
        return side;
    }
}
