/*
 * Builds a hero with goods, worn things, talents, troops and mana to suit its level. It writes to
 * the hero directly and sends no events. The order matters: worn things and talents feed the
 * skills, from which troops and mana follow. The caller adds the hero to an account, as People
 * does.
 */
using Practice.Catalogues;
using Practice.Map;
using Practice.Saves;

namespace Practice.Heroes;

/// <summary>Equips new heroes for their first steps.</summary>
internal sealed class Newcomers(Talents talents, Units units, Skills skills, Locations locations) : IService
{
    private static readonly string[] _pack = ["head-militia", "cloak-wool", "ring-copper", "potion-honey", "scroll-letter"];

    public Hero Make(string name, string race, string classId, int level = 1, string? id = null)
    {
        // Experience starts at the level's lower bound, such as 1000 for level 5, so that later
        // gains count from there.
        var hero = new Hero { Id = id ?? Store.NewId("hero"), Name = name, RaceId = race, ClassId = classId, Level = level, Experience = Ledger.Bound(level) };
        foreach (var (resource, count) in new[] { ("gold", 600L * level), ("wood", 60), ("iron", 40), ("leather", 40), ("cloth", 40), ("grain", 80) })
            hero.Resources[resource] = count;
        hero.Things.AddRange(_pack.Select(tag => Things.Make(tag)));
        hero.Things.AddRange(new[] { Weapon(classId), "body-gambeson", "legs-traveller" }.Select(tag =>
        {
            var thing = Things.Make(tag, level);
            thing.IsWorn = true;
            return thing;
        }));
        var led = talents.UnitsOf(race).Take(level == 1 ? 2 : 5).ToArray();
        hero.Talents.AddRange(led.Select(unit => $"{unit}1"));
        hero.Talents.AddRange(talents.Of(race, classId).Where(t => t is { TypeId: "spell", Requirements: [] }).Take(level == 1 ? 1 : 3).Select(t => t.Id));
        // Leadership 1200 gives 300 for a slot, and 225 after the cut for beginners.
        var share = (int)skills.Of(hero)["leadership"] / Army.Slots;
        if (level == 1) share = share * 3 / 4; // the first thing to learn is that there is room for more
        // Of five kinds learned only the last four get a slot. A unit heavier than the share still
        // comes as one.
        hero.Troops.AddRange(led.TakeLast(Army.Slots).Select((unit, slot) => new Troop(slot, unit, Math.Max(1, share / units.Get(unit).Subordination))));
        hero.Mana = (int)skills.Of(hero)["max-mana"];
        locations.Settle(hero);
        return hero;
    }

    private static string Weapon(string classId) => classId switch
    {
        "mage" or "priest" or "witch" => "staff-ash",
        "ranger" => "bow-yew",
        _ => "weapon-club",
    };
}
