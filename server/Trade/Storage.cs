using Practice.Saves;

namespace Practice.Trade;

/// <summary>What one hero keeps in one city.</summary>
internal sealed class Storage
{
    /// <summary>Location and city, with a slash between them.</summary>
    public required string Id { get; init; }

    public int Level { get; set; } = 1;

    public Dictionary<string, long> Resources { get; init; } = [];

    public List<Thing> Things { get; init; } = [];

    /// <summary>Goods that still lie here but are promised to somebody.</summary>
    public List<Block> Blocks { get; init; } = [];

    /// <summary>What is being made here, or waits to be taken.</summary>
    public List<Craft> Crafts { get; init; } = [];

    public long Held(string resource) =>
        Resources.GetValueOrDefault(resource) + Blocks.SelectMany(b => b.Goods.Resources).Where(r => r.Id == resource).Sum(r => r.Count);

    /// <summary>Places taken. Resources need none.</summary>
    public int ThingCount => Things.Count + Blocks.Count(b => b.Goods.Thing != null) + Crafts.Count;
}

/// <param name="Reason">"market" or "craft".</param>
/// <param name="Offer">On what terms the goods are for sale; nothing where they are not.</param>
internal sealed record Block(string Id, string Reason, Goods Goods, Offer? Offer = null);

internal sealed record Offer(long Price, string Currency, long OpenTime);

internal sealed record Craft(string Id, string RecipeId, long StartTime, long FinishTime);
