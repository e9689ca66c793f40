using System.Security.Cryptography;
using System.Text;
using Practice.Doors;

namespace Practice.Map;

/// <summary>
/// What clients need to draw places, as bundles of JSON. All versions of the client are served the same. The list of
/// the bundles has the name of the version it was asked for.
/// </summary>
internal sealed class Assets(Locations locations) : IFeature
{
    private const string Legend = "common/legend";

    public void Open(Entrance entrance)
    {
        var bundles = new Dictionary<string, string> { [Legend] = World.Text("legend.json") };
        foreach (var location in locations.All)
        {
            var scene = Json.Text(new { location.Id, location.Land, location.Theme, location.Columns, location.Rows, location.Ground });
            bundles[$"maps/scenes/{location.SceneId}scene"] = scene;
            bundles[$"minimaps/{location.SceneId}_minimap"] = scene;
        }
        // A battle is fought on the ground where its sides have met.
        foreach (var land in locations.All.Select(l => l.Land).Distinct())
            bundles[$"arenas/scenes/{land}scene"] = Json.Text(new { id = land, land, columns = Battle.Arena.Columns, rows = Battle.Arena.Rows });
        var list = Json.Text(new
        {
            bundles = bundles.ToDictionary(b => b.Key, b => new
            {
                hash = Hash(b.Value),
                dependencies = b.Key.Contains("maps/") ? [Legend] : Array.Empty<string>(),
            }),
        });

        entrance.Open("GET", "/assets/{version}/{**name}", call =>
            call.Route("name") == call.Route("version") ? list
            : bundles.GetValueOrDefault(call.Route("name")) ?? throw new Refusal("bundle.unknown", "There is no such bundle.", 404));
    }

    private static string Hash(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)))[..16];
}
