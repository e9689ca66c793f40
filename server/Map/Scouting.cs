/*
 * Answers a client that scouts a figure by its id. Open looks only in the hero's own location and
 * sends nothing back when no such figure is there. Report settles once whether the scout is good
 * enough, and that decides between exact troop counts and skills or mere powers of ten and nulls.
 * Gold is told as a power of ten either way.
 */
using Practice.Catalogues;
using Practice.Doors;
using Practice.Heroes;
using Practice.Lines;
using Practice.Saves;

namespace Practice.Map;

/// <summary>A good scout counts the enemy; a poor one only guesses at the order of magnitude.</summary>
internal sealed class Scouting(MapNode map, Crowd crowd, Skills skills, Units units, Store store) : IFeature
{
    private const int LevelsPerSkill = 5;

    public void Open(Entrance entrance) => map.On("Reflection.Scout", (line, message) =>
    {
        if (crowd.Find(line.Hero.LocationId, message.Text("id")) is { } target)
            line.Send("Reflection.Scouted", Report(line, target));
    });

    private object Report(Line line, IFigure target)
    {
        var hero = target as Hero;
        // Scouting 3 sees clearly up to level 15; from level 16 on the report turns vague.
        var isClear = target.Level <= skills.Of(line.Hero)["scouting"] * LevelsPerSkill;
        var numbers = isClear ? skills.Of(target) : null;
        return new
        {
            level = $"{target.Level}",
            attractiveness = (target as Bot)?.Attractiveness,
            userId = hero == null ? null : store.OwnerOf(hero).Id,
            heroId = hero?.Id,
            // Twice as much, so that 900 is told as a thousand and 400 as a hundred.
            gold = $"{Magnitude(2 * (hero?.Resources.GetValueOrDefault("gold") ?? units.Spoils(target.Troops)))}",
            army = target.Troops.OrderBy(t => t.SlotId).Select(t => new
            {
                t.UnitId,
                count = isClear ? $"{t.Count}" : "",
                level = numbers == null ? 1 : Skills.LevelOf(target, numbers, t.UnitId),
                exponent = isClear ? "" : $"{Magnitude(t.Count)}",
            }),
            strength = Number("strength"),
            stamina = Number("stamina"),
            intellect = Number("intellect"),
            resistance = Number("resistance"),
            mana = hero != null && isClear ? $"{hero.Mana}" : Number("max-mana"),
        };

        string? Number(string skill) => numbers == null ? null : $"{numbers[skill]}";
    }

    /// <summary>
    /// The logarithm is cut, not rounded: 10 to 99 give 1, and anything below 1 gives 0 instead of
    /// minus infinity.
    /// </summary>
    private static int Magnitude(long value) => value < 1 ? 0 : (int)Math.Log10(value);
}
