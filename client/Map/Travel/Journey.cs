using QM.SceneManagement;
using QMNet;

namespace StrategicalMap;

/// <summary>The server has put the hero elsewhere: the map follows. The line to the old land is closed first, or it would be taken for the new one.</summary>
public sealed class Journey(IConnectionInstaller connections, ILocationManager locations, IScenesManager scenes)
{
    /// <param name="cityId">Where the hero now is; empty on the map.</param>
    public void Arrive(string cityId = "")
    {
        connections.CloseReflectionConnection();
        locations.Clear();
        scenes.LoadStrategicMapOrCityScene(cityId);
    }
}
