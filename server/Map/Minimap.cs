/*
 * Answers with a small chart of one location: its size, its deposits and those of its things for
 * which Mark knows a sign.
 */
using Practice.Doors;

namespace Practice.Map;

internal sealed class Minimap(Locations locations) : IFeature
{
    public void Open(Entrance entrance) => entrance.Get("/locations/{location}/map", call =>
    {
        var location = locations.Get(call.Route("location"));
        // The size is the number of cells, so 40 columns and 30 rows give 1200. Portals list the
        // other locations except dungeons and battlefields.
        return new
        {
            locationId = location.Id,
            location.SceneId,
            size = location.Columns * location.Rows,
            width = location.Columns,
            height = location.Rows,
            objects = location.Things.Select(t => (Thing: t, Mark: Mark(t.Type))).Where(t => t.Mark != null).Select(t => Json.Named(t.Mark!, new
            {
                t.Thing.X,
                t.Thing.Y,
                t.Thing.Id,
                t.Thing.ModelId,
                destinations = t.Thing.Type == "World.Teleport" ? locations.All.Where(l => l != location && !l.IsApart).Select(l => l.Id) : null,
            })),
            resources = location.Deposits ?? [],
        };
    });

    /// <summary>
    /// Null keeps a thing off the chart, so a new type stays hidden until it gets a case here.
    /// </summary>
    private static string? Mark(string type) => type switch
    {
        "World.City" => "MiniMap$City",
        "World.Hire" => "MiniMap$Hire",
        "World.Dungeon" => "MiniMap$Dungeon",
        "World.PersonalDungeon" => "MiniMap$PersonalDungeon",
        "World.Teleport" => "MiniMap$Portal",
        _ => null,
    };
}
