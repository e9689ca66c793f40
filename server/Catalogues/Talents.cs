using Practice.Doors;
using Practice.Saves;

namespace Practice.Catalogues;

/// <summary>What heroes can learn. Each skill, unit and spell is a chain of steps, of which some open the next tier.</summary>
internal sealed class Talents(Units units) : IFeature
{
    private const int StepsPerTier = 6, LastLevel = 60;

    private sealed record Book(string[] Skills, Dictionary<string, string[]> Spells);

    public sealed record Price(string ResourceId, int Count);

    public sealed record Talent(string Id, string GroupId, string Tag, string TypeId, int Level, string[] Requirements, Price Price, int Priority);

    private readonly Book _book = World.Read<Book>("talents.json");

    public void Open(Entrance entrance) => entrance.Get("/talents/{race}/{class?}", call => new { talents = Of(call.Route("race"), call.Route("class")) });

    public Talent? Find(Hero hero, string id) => Of(hero.RaceId, hero.ClassId).FirstOrDefault(t => t.Id == id);

    public IEnumerable<string> UnitsOf(string race) =>
        units.All.Where(u => u.RaceId == (race == Hero.TutorialRace ? "human" : race)).Select(u => u.Id);

    public IEnumerable<Talent> Of(string race, string classId)
    {
        var priority = 0;
        return _book.Skills.SelectMany(id => Chain(id, "-", "skill", 18, 40, ++priority))
            .Concat(UnitsOf(race).SelectMany(id => Chain(id, "", "unit", Units.Levels, units.Get(id).Subordination, 100 + ++priority)))
            .Concat(_book.Spells.GetValueOrDefault(classId, []).SelectMany((id, place) => Chain(id, "-", "spell", 5, 90, 200 + ++priority, 1 + 2 * place)));
    }

    /// <param name="start">The level of its first step; spells come early, for with a single one battles are all alike.</param>
    private static IEnumerable<Talent> Chain(string group, string separator, string type, int length, int price, int priority, int? start = null)
    {
        // Each chain reaches from the first level of heroes to the last, and neighbours take turns: every level brings a few talents.
        var pace = LastLevel / length;
        var first = start ?? 1 + (priority - 1) % pace;
        return Enumerable.Range(1, length).Select(step => new Talent(
            $"{group}{separator}{step}",
            group,
            length > StepsPerTier && step > 1 && step % StepsPerTier == 1 ? "tier" : type,
            type,
            first + (step - 1) * pace,
            step == 1 ? [] : [$"{group}{separator}{step - 1}"],
            new("gold", price * step),
            priority));
    }
}
