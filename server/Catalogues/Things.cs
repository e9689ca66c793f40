using Practice.Doors;
using Practice.Saves;

namespace Practice.Catalogues;

/// <summary>What things are worth and do.</summary>
internal sealed class Things : IService
{
    private const int Durability = 100;

    /// <param name="Quality">From 1 to 5.</param>
    /// <param name="Recipe">What one takes to make at the first grade; nothing for things that cannot be made.</param>
    public sealed record Kind(string Id, string? Slot, int Quality, int Price, Dictionary<string, int>? Skills, Dictionary<string, int>? Recipe);

    private readonly Dictionary<string, Kind> _kinds = World.Read<Kind[]>("things.json").ToDictionary(k => k.Id);

    public IEnumerable<Kind> All => _kinds.Values;

    public Kind Get(string tag) => _kinds.GetValueOrDefault(tag) ?? throw new Refusal("thing.unknown", "There is no such thing.");

    public static Thing Make(string tag, int level = 1) => new() { Id = Store.NewId("thing"), TagId = tag, Level = level };

    public Dictionary<string, int> Improvements(Thing thing) =>
        Improvements(Get(thing.TagId), thing.Level + thing.Enhancement);

    /// <param name="level">Each enhancement counts as one more.</param>
    public static Dictionary<string, int> Improvements(Kind kind, int level) =>
        (kind.Skills ?? []).ToDictionary(s => s.Key, s => s.Value + s.Value * level / 5);

    public object Shown(Thing thing)
    {
        var kind = Get(thing.TagId);
        return new
        {
            thing.Id,
            thing.TagId,
            // Of a thing that is to be enhanced clients tell nothing else by which its kind could be known.
            modifierId = thing.ModifierId == "" ? kind.Id : thing.ModifierId,
            slotId = kind.Slot ?? "bag",
            kind.Quality,
            thing.Level,
            price = new { resourceId = "gold", count = kind.Price * thing.Level },
            endurance = kind.Slot == null ? null : new { durability = Durability, thing.Fatigue },
            enhancement = new { count = thing.Enhancement, isBroken = false },
            improvements = Listed(Improvements(thing)),
        };
    }

    public static IEnumerable<object> Listed(Dictionary<string, int> skills) => skills.Select(s => new { skill = s.Key, value = s.Value });
}
