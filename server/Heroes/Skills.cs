using Practice.Catalogues;
using Practice.Saves;

namespace Practice.Heroes;

/// <summary>A hero's numbers follow from its level, its talents and what it wears; they are never stored.</summary>
internal sealed class Skills(Things things, Catalogues.Resources resources, Talents talents) : IService
{
    /// <summary>
    /// Strength and its three sisters without any help. Together they are the least a hero of this level can have; with the
    /// best things and all talents they come to about four times as much.
    /// </summary>
    public static long Characteristic(int level) => 425 + 25 * level;

    /// <summary>A bot is as strong as a hero of its level who has learned and wears nothing.</summary>
    public Dictionary<string, long> Of(IFigure figure)
    {
        var hero = figure as Hero ?? new Hero { Id = "", Name = "", RaceId = "", ClassId = "", Level = figure.Level };
        var skills = new Dictionary<string, long>
        {
            ["strength"] = Characteristic(hero.Level),
            ["stamina"] = Characteristic(hero.Level),
            ["intellect"] = Characteristic(hero.Level),
            ["resistance"] = Characteristic(hero.Level),
            ["spell-power"] = 1,
            ["leadership"] = 1200 + 150 * (hero.Level - 1),
            ["diplomacy"] = 1,
            ["reserve-leadership-factor"] = 50,
            ["max-mana"] = 10 + hero.Level,
            ["mana-respawn-rate"] = 1,
            ["max-bag-size"] = 24,
            ["craft"] = 1,
            ["craft-slots"] = 2,
            ["scouting"] = 1 + hero.Level / 5,
            ["max-market-slots"] = 5,
            // Armies of former days had more slots: whoever stands there can still be seen, and sent home.
            ["army-size"] = hero.Troops.Select(t => t.SlotId + 1).Append(Army.Slots).Max(),
            ["crystal-market-fee"] = 95,
            ["resource-market-fee"] = 90,
        };
        // What a hero can carry of a resource is the skill of the same name.
        foreach (var resource in resources.All)
            skills[resource.Id] = resource.Id == "gold" ? 10_000_000 : 500 + 50 * hero.Level;
        foreach (var talent in talents.Of(hero.RaceId, hero.ClassId).Where(t => hero.Talents.Contains(t.Id)))
            skills[talent.GroupId] = skills.GetValueOrDefault(talent.GroupId) + Worth(talent);
        foreach (var (skill, value) in hero.Things.Where(t => t.IsWorn).SelectMany(things.Improvements))
            skills[skill] = skills.GetValueOrDefault(skill) + value;
        return skills;
    }

    /// <summary>How far a leader's troops of this kind have come.</summary>
    public static int LevelOf(IFigure leader, Dictionary<string, long> skills, string unitId) =>
        (int)Math.Clamp(leader is Hero ? skills.GetValueOrDefault(unitId) : leader.Level, 1, Units.Levels);

    private static int Worth(Talents.Talent talent) => talent.GroupId switch
    {
        "strength" or "stamina" or "intellect" or "resistance" => 45,
        "leadership" => 60,
        _ => 1,
    };
}
