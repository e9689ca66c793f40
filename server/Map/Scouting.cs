using Practice.Doors;
using Practice.Heroes;
using Practice.Lines;
using Practice.Saves;

namespace Practice.Map;

/// <summary>A good scout counts the enemy; a poor one only guesses at the order of magnitude.</summary>
internal sealed class Scouting(MapNode map, Crowd crowd, Skills skills, Store store) : IFeature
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
        var isClear = target.Level <= skills.Of(line.Hero)["scouting"] * LevelsPerSkill;
        var numbers = hero == null || !isClear ? null : skills.Of(hero);
        return new
        {
            level = $"{target.Level}",
            attractiveness = (target as Bot)?.Attractiveness,
            userId = hero == null ? null : store.OwnerOf(hero).Id,
            heroId = hero?.Id,
            gold = $"{Magnitude(hero?.Resources.GetValueOrDefault("gold") ?? 10 * target.Level)}",
            army = target.Troops.OrderBy(t => t.SlotId).Select(t => new
            {
                t.UnitId,
                count = isClear ? $"{t.Count}" : "",
                level = 1,
                exponent = isClear ? "" : $"{Magnitude(t.Count)}",
            }),
            strength = Number("strength"),
            stamina = Number("stamina"),
            intellect = Number("intellect"),
            resistance = Number("resistance"),
            mana = isClear ? hero?.Mana.ToString(System.Globalization.CultureInfo.InvariantCulture) : null,
        };

        string? Number(string skill) => numbers == null ? null : $"{numbers[skill]}";
    }

    private static int Magnitude(long value) => value < 1 ? 0 : (int)Math.Log10(value);
}
