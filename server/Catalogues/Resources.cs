/*
 * Reads resources.json once, when the object is made, and gives clients the whole list under
 * /resources.
 */
using Practice.Doors;

namespace Practice.Catalogues;

internal sealed class Resources : IFeature
{
    public sealed record Resource(string Id, bool IsTradeable);

    public Resource[] All { get; } = World.Read<Resource[]>("resources.json");

    public void Open(Entrance entrance) => entrance.Get("/resources", _ => new { resources = All });
}
