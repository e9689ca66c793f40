/*
 * Keeps the state of one thing and finds a thing by its Id in the list a caller hands over.
 */
using Practice.Doors;

namespace Practice.Saves;

internal sealed class Thing
{
    public required string Id { get; set; }

    public required string TagId { get; init; }

    public string ModifierId { get; init; } = "";

    public int Level { get; init; } = 1;

    public int Fatigue { get; set; }

    public int Enhancement { get; set; }

    public bool IsWorn { get; set; }

    /// <summary>
    /// What the caller leaves out of the list, such as worn things, is refused as unknown.
    /// </summary>
    public static Thing Find(IEnumerable<Thing> among, string id) =>
        among.FirstOrDefault(t => t.Id == id) ?? throw new Refusal("thing.unknown", "This thing is not there.");
}
