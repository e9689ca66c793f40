using System.Text.Json.Serialization;

namespace Practice.Saves;

/// <summary>What changes hands: a thing, or amounts of resources.</summary>
[method: JsonConstructor]
internal sealed record Goods(Thing? Thing, Amount[] Resources)
{
    public Goods(Thing thing) : this(thing, []) { }

    public Goods(string resource, long count) : this(null, [new(resource, count)]) { }
}

internal sealed record Amount(string Id, long Count);
