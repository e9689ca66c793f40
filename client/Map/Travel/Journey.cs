using Player;
using QM.SceneManagement;
using QMNet;

namespace StrategicalMap;

/// <summary>The server has put the hero elsewhere: the map follows. The line to the old land is closed first, or it would be taken for the new one.</summary>
public sealed class Journey(IConnectionInstaller connections, ILocationManager locations, IHeroStateHolder hero, IStateController state, IScenesManager scenes)
{
    /// <summary>An order to go there was taken. The event that tells of the new place mostly comes first, but it can be lost.</summary>
    public void Arrive(Location start, string locationId) => 
        Arrive(hero.Location.LocationId == start.LocationId ? new(locationId) : hero.Location);

    /// <param name="place">Where the hero now is.</param>
    public void Arrive(Location place)
    {
        connections.CloseReflectionConnection();
        locations.Clear();
        state.MoveTo(place);
        scenes.LoadStrategicMapOrCityScene(place.CityId);
    }
}
