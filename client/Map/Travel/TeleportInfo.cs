using System.Text.Json.Nodes;
using QMNet;

namespace StrategicalMap;

/// <summary>A way that portals lead to a place, in this land or another.</summary>
/// <param name="cityId">The place where it ends.</param>
/// <param name="price">In crystals; only who starts in a city pays it.</param>
public sealed record TeleportInfo(
    string locationId, string minimapId, string teleportId, bool isAvailable, string cityId, int price, string modelId, int x, int y,
    IReadOnlyList<TeleportFilter> failedFilters)
{
    private const int CityFare = 35;

    public string Name =>
        I18N.Instance.GetServerOrClientString($"teleport.name.{locationId}/{cityId}") is { Length: > 0 } name ? name : Say("teleport.name.fallback");

    public static TeleportInfo Read(string locationId, JsonNode? route)
    {
        var end = route.Child("destination");
        return new(locationId, end.Text("minimapId"), route.Text("id"), route.Bool("isAvailable"), end.Text("cityId"), CityFare,
            route.Text("modelId"), end.Int("x"), end.Int("y"),
            [.. route.Items("filters").Select(TeleportFilterChooser.ParseTeleportFilterFromJson).Where(filter => !filter.IsAvailable)]);
    }
}

/// <summary>A land with all ways that lead there.</summary>
public sealed record LocationInfo(string LocationId, string MinimapId, IReadOnlyList<TeleportInfo> Teleports)
{
    /// <summary>In the order in which they first appear.</summary>
    public static LocationInfo[] Sort(IEnumerable<TeleportInfo> routes) =>
        [.. routes.GroupBy(route => route.locationId).Select(land => new LocationInfo(land.Key, land.First().minimapId, [.. land]))];
}
