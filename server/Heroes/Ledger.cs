/*
 * Changes heroes and accounts and sends the matching event to their clients, so that both sides
 * keep the same numbers. The methods mostly trust their callers on rules of the game: features
 * such as Army, Learning and Outfit check an order first and then call in here. Spending is the
 * exception, as Take and GiveCrystals refuse what is not covered. Skills are derived from level,
 * talents, worn things and troops, so a method that touches these calls TellSkills after its
 * change.
 */
using Practice.Catalogues;
using Practice.Doors;
using Practice.Lines;
using Practice.Map;
using Practice.Saves;

namespace Practice.Heroes;

/// <summary>The only writer of what heroes carry, lead and can do, once they are in the world. Each change is told to the hero's client as it is made.</summary>
internal sealed class Ledger(EventBus bus, Skills skills, Things things, Units units, Crowd crowd, Store store) : IService
{
    /// <summary>
    /// The experience at which a level begins: 0 for level 1, then 100, 300 and 600. Going from one
    /// level to the next thus takes 100 times the current level.
    /// </summary>
    public static long Bound(int level) => 50L * level * (level - 1);

    public void Give(Hero hero, string resource, long count, string reason = "") => Give(hero, [(resource, count)], reason);

    /// <summary>
    /// Adds without looking at limits or the balance; negative counts take away, which is how Take
    /// uses it. The event carries the changes, not the new totals.
    /// </summary>
    public void Give(Hero hero, IReadOnlyCollection<(string Id, long Count)> resources, string reason = "")
    {
        foreach (var (id, count) in resources) hero.Resources[id] = hero.Resources.GetValueOrDefault(id) + count;
        bus.Send(hero, "HeroEvents.ResourcesUpdated", new { resources = resources.Select(r => new { r.Id, r.Count }), reason });
    }

    public void Take(Hero hero, string resource, long count, string reason = "")
    {
        // A negative count is refused as well, since negating it below would turn the payment into
        // a gift.
        if (count < 0 || hero.Resources.GetValueOrDefault(resource) < count) throw Short(resource);
        if (count > 0) Give(hero, resource, -count, reason);
    }

    /// <param name="count">Taken when negative.</param>
    public void Pay(Hero hero, string currency, long count, string reason = "")
    {
        // Crystals belong to the account and not to the hero, so the owner is looked up.
        if (currency == "crystal") GiveCrystals(store.OwnerOf(hero), (int)count, reason);
        else if (count < 0) Take(hero, currency, -count, reason);
        else
            Give(hero, currency, count, reason);
    }

    /// <summary>Refuses what the hero could not carry.</summary>
    public void CheckRoom(Hero hero, Goods goods)
    {
        // Only checks. Give does not call it, so a caller who wants the limits kept must do so
        // beforehand.
        var most = skills.Of(hero);
        // What is worn has its place there, too.
        if (goods.Thing != null && hero.Things.Count >= most["max-bag-size"]) throw new Refusal("bag.full", "The bag is full.");
        // At level 1 the limit for wood is 550 without improvements, so 500 held and 60 offered
        // are refused. A resource without a skill of its name has a limit of 0.
        foreach (var (id, count) in goods.Resources)
            if (hero.Resources.GetValueOrDefault(id) + count > most.GetValueOrDefault(id)) throw new Refusal("bag.room", "The hero cannot carry so much.");
    }

    public void Give(Hero hero, Goods goods, string reason = "")
    {
        if (goods.Thing is { } thing) AddThings(hero, thing);
        if (goods.Resources.Length > 0) Give(hero, [.. goods.Resources.Select(r => (r.Id, r.Count))], reason);
    }

    public void Take(Hero hero, Goods goods, string reason = "")
    {
        // Resources go first: a shortage throws, and the thing is then still with the hero.
        foreach (var (id, count) in goods.Resources) Take(hero, id, count, reason);
        if (goods.Thing is { } thing) DropThing(hero, thing, reason);
    }

    /// <summary>
    /// A negative count takes crystals, but never below zero. The balance is shared, so all heroes
    /// of the account hear of it.
    /// </summary>
    public void GiveCrystals(Account account, int count, string reason = "")
    {
        if (account.Crystals + count < 0) throw Short("crystal");
        account.Crystals += count;
        foreach (var hero in account.Heroes) bus.Send(hero, "UserEvents.CrystalUpdated", new { value = count, reason });
    }

    /// <summary>What was left of another premium goes on as this one.</summary>
    public void AddPremium(Account account, string id, long duration)
    {
        (account.Premium, account.PremiumEnd) = (id, Math.Max(Clock.Now, account.PremiumEnd) + duration);
        // The client gets the whole time that remains, not just the addition: one day left and
        // seven bought are sent as eight.
        foreach (var hero in account.Heroes) bus.Send(hero, "HeroEvents.RelativePremiumSet", new { premiumId = id, duration = account.PremiumEnd - Clock.Now });
    }

    public void AddExperience(Hero hero, long value)
    {
        hero.Experience += value;
        bus.Send(hero, "HeroEvents.ExperienceAdded", new { value });
        // Counted in a local variable, because RaiseTo needs the old hero.Level. From level 1, 350
        // experience passes 100 and 300 but not 600, so the hero rises to 3 in one step.
        var level = hero.Level;
        while (hero.Experience >= Bound(level + 1)) level++;
        if (level > hero.Level) RaiseTo(hero, level);
    }

    public void RaiseTo(Hero hero, int level)
    {
        var gained = level - hero.Level;
        hero.Level = level;
        // Happens only when the level is raised directly. A hero with 50 experience raised to
        // level 3 is sent the missing 250 and then stands at 300.
        if (hero.Experience < Bound(level))
        {
            bus.Send(hero, "HeroEvents.ExperienceAdded", new { value = Bound(level) - hero.Experience });
            hero.Experience = Bound(level);
        }
        bus.Send(hero, "HeroEvents.LevelBoundsUpdated", new { lowerLevelBound = Bound(level), upperLevelBound = Bound(level + 1) });
        // What the client does with the new skills depends on the level it knows.
        bus.Send(hero, "HeroEvents.LevelUpped", new { value = gained });
        TellSkills(hero);
        // A new level fills the mana. The maximum grows with the level, so it is read after the
        // level is set.
        SetMana(hero, (int)skills.Of(hero)["max-mana"]);
    }

    /// <summary>
    /// Sets and sends the value itself, not a difference, and does not cap it; Springs keeps to the
    /// maximum on its own.
    /// </summary>
    public void SetMana(Hero hero, int value)
    {
        hero.Mana = value;
        bus.Send(hero, "HeroEvents.ManaUpdated", new { value });
    }

    /// <summary>
    /// Does not check the bag, so a chest's find arrives even when it is full.
    /// </summary>
    public void AddThings(Hero hero, params Thing[] added)
    {
        hero.Things.AddRange(added);
        bus.Send(hero, "HeroEvents.ThingsAdded", new { things = added.Select(things.Shown) });
    }

    public void DropThing(Hero hero, Thing thing, string reason = "")
    {
        hero.Things.Remove(thing);
        bus.Send(hero, "HeroEvents.ThingDropped", new { thingId = thing.Id, reason });
        // The thing is gone from the list by now, so the skills sent no longer count it.
        if (thing.IsWorn) TellSkills(hero);
    }

    /// <summary>Clients know the thing by a new name afterwards, also when nothing came of it.</summary>
    public void Enhance(Hero hero, Thing thing, int steps)
    {
        // Read before it is replaced, as the event has to link the old id to the new one.
        var earlier = thing.Id;
        (thing.Id, thing.Enhancement) = (Store.NewId("thing"), thing.Enhancement + steps);
        bus.Send(hero, "HeroEvents.ThingUpgradedEx", new { parentId = earlier, thing = things.Shown(thing) });
    }

    /// <summary>
    /// Checks neither level nor slot; Outfit takes off whatever fills the slot before it calls
    /// this.
    /// </summary>
    public void Wear(Hero hero, Thing thing, bool isWorn)
    {
        thing.IsWorn = isWorn;
        bus.Send(hero, isWorn ? "HeroEvents.ThingPutOn" : "HeroEvents.ThingTakenOff", new { thingId = thing.Id });
        TellSkills(hero);
    }

    /// <summary>Protects the hero from other heroes from now on.</summary>
    public void Shield(Hero hero, long duration)
    {
        // Replaces the earlier end, so a caller who wants to prolong a shield must include the
        // time left.
        hero.ShieldEnd = Clock.Now + duration;
        bus.Send(hero, "HeroEvents.ShieldChanged", new { duration });
        crowd.Tell(hero.LocationId, "Reflection.ShieldChanged", new { hero.Id, duration }, hero);
    }

    public void Learn(Hero hero, string talent)
    {
        hero.Talents.Add(talent);
        bus.Send(hero, "HeroEvents.TalentsAdded", new { talents = new[] { talent } });
        TellSkills(hero);
    }

    /// <summary>
    /// Sends the full set of skills, worked out anew, so call it after the change.
    /// </summary>
    public void TellSkills(Hero hero) =>
        bus.Send(hero, "HeroEvents.SkillsAndTalentsUpdated", new { properties = new { skills = skills.Of(hero) } });

    /// <param name="changes">The counts to add, slot by slot.</param>
    public void ChangeTroops(Hero hero, IReadOnlyCollection<Troop> changes)
    {
        foreach (var change in changes)
        {
            // A slot with 100 and a change of -30 keeps 70; at zero or below the troop vanishes.
            // The unit is taken from the change, so it must match the one already in the slot.
            var count = change.Count + (hero.Troops.Find(t => t.SlotId == change.SlotId)?.Count ?? 0);
            hero.Troops.RemoveAll(t => t.SlotId == change.SlotId);
            if (count > 0) hero.Troops.Add(change with { Count = count });
        }
        // A reserve stands behind troops of its own kind and goes when the last of them leaves the
        // army.
        foreach (var id in hero.Reserve.Keys.Where(id => !hero.Troops.Exists(t => t.UnitId == id)).ToArray())
            hero.Reserve.Remove(id);
        bus.Send(hero, "HeroEvents.TroopsUpdated", new { troops = changes });
        bus.Send(hero, "HeroEvents.SubordinationUpdated", new { subordination = units.Subordination(hero.Troops) });
        // When a troop in slot 6 was the last above slot 3, the army size falls from 7 back to 4.
        if (changes.Any(c => c.SlotId >= Army.Slots)) TellSkills(hero); // such a slot goes with its troop
    }

    public void ChangeReserve(Hero hero, IReadOnlyDictionary<string, int> changes)
    {
        // Stops at zero, and a unit that reaches it keeps its entry.
        foreach (var (unit, count) in changes)
            hero.Reserve[unit] = Math.Max(0, hero.Reserve.GetValueOrDefault(unit) + count);
        bus.Send(hero, "HeroEvents.ReserveUpdated", new { units = changes });
    }

    private static Refusal Short(string resource) => new("308", $"Not enough {resource}.", 400, resource) { Kind = "Exception.Resource" };
}
