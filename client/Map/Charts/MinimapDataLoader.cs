using ContentManagers;
using Player;
using QMNet;

namespace StrategicalMap;

/// <summary>
/// Fetches the chart of a location with its marks. That of the own hero's location is kept until it goes elsewhere: opened
/// again it costs no request.
/// </summary>
public sealed class MinimapDataLoader(MapManager charts, IHeroStateHolder heroState, IContentAwaiter content)
{
    private MinimapFullData? _current;

    /// <summary>At once when it is known.</summary>
    public MinimapFullData? Find(string locationId) => _current?.MinimapData.LocationId == locationId ? _current : null;

    /// <summary>Ends with just one call. The names of resources and places come with the content, so that is waited for.</summary>
    public void GetLocationMinimap(string locationId, Action<MinimapFullData> onLoad, Action<string> onFail)
    {
        if (Find(locationId) is { } known)
        {
            onLoad(known);
            return;
        }
        content.Ready(() => MiniMapAPI.RequestMap(locationId, MinimapData.Read, data => charts.Request(data.SceneId, chart =>
        {
            var full = new MinimapFullData(data, chart);
            if (heroState.Location.LocationId == locationId) _current = full;
            onLoad(full);
        }, () => onFail(Say("minimap.failed"))), onFail));
    }
}
