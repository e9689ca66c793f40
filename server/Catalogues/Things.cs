using Practice.Doors;
using Practice.Saves;

namespace Practice.Catalogues;

/// <summary>What things are worth and do, and how they are made.</summary>
internal sealed class Things : IFeature
{
    private const int Durability = 100;

    private static readonly int[] _grades = [10, 20, 30];

    /// <param name="Quality">From 1 to 5.</param>
    /// <param name="Recipe">What one takes to make at the first grade; nothing for things that cannot be made.</param>
    public sealed record Kind(string Id, string? Slot, int Quality, int Price, Dictionary<string, int>? Skills, Dictionary<string, int>? Recipe);

    private readonly Dictionary<string, Kind> _kinds = World.Read<Kind[]>("things.json").ToDictionary(k => k.Id);

    public IEnumerable<Kind> All => _kinds.Values;

    public Kind Get(string tag) => _kinds.GetValueOrDefault(tag) ?? throw new Refusal("thing.unknown", "There is no such thing.");

    public static Thing Make(string tag, int level = 1) => new() { Id = Store.NewId("thing"), TagId = tag, Level = level };

    public Dictionary<string, int> Improvements(Thing thing) =>
        (Get(thing.TagId).Skills ?? []).ToDictionary(s => s.Key, s => Grown(s.Value, thing.Level + thing.Enhancement));

    public object Shown(Thing thing)
    {
        var kind = Get(thing.TagId);
        return new
        {
            thing.Id,
            thing.TagId,
            thing.ModifierId,
            slotId = kind.Slot ?? "bag",
            kind.Quality,
            thing.Level,
            price = new { resourceId = "gold", count = kind.Price * thing.Level },
            endurance = kind.Slot == null ? null : new { durability = Durability, thing.Fatigue },
            enhancement = new { count = thing.Enhancement, isBroken = false },
            improvements = Listed(Improvements(thing)),
        };
    }

    public void Open(Entrance entrance)
    {
        var recipes = new { recipes = All.Where(k => k.Recipe != null).SelectMany(k => _grades.Select(grade => Recipe(k, grade))).ToArray() };
        entrance.Get("/outfit/recipes", _ => recipes);
    }

    private static object Recipe(Kind kind, int grade) => new
    {
        id = $"{kind.Id}-{grade}",
        requires = kind.Recipe!.Select(r => new { resId = r.Key, count = r.Value * grade / _grades[0] }),
        result = new
        {
            tagId = kind.Id,
            slotId = kind.Slot,
            level = grade,
            skills = Listed((kind.Skills ?? []).ToDictionary(s => s.Key, s => Grown(s.Value, grade))),
        },
        craftTime = grade * 6_000L,
        craftPrice = kind.Price * grade / 4,
        crystalPrice = grade / 5 + kind.Quality,
    };

    private static int Grown(int value, int level) => value + value * level / 5;

    private static IEnumerable<object> Listed(Dictionary<string, int> skills) => skills.Select(s => new { skill = s.Key, value = s.Value });
}
