using Practice.Catalogues;
using Practice.Saves;

namespace Practice.Clans;

/// <summary>What several heroes own together.</summary>
internal sealed class Vault
{
    public Dictionary<string, long> Resources { get; init; } = [];

    public List<Thing> Things { get; init; } = [];
}

/// <summary>What the files of the world lay into a vault, the things by what they are.</summary>
internal sealed record Stock(string[] Things, Dictionary<string, long> Resources)
{
    public Vault Lay() => new() { Resources = new(Resources), Things = [.. Things.Select(tag => Catalogues.Things.Make(tag))] };
}
