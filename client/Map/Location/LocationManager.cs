using QMNet;

namespace StrategicalMap;

/// <summary>The location in which the own hero is, and where it stands there. It outlasts the map's scene.</summary>
public interface ILocationManager
{
    void Clear();
    /// <summary>Null until the server has told of it, and again when the connection is gone.</summary>
    LocationTemplate? CurrentLocation { get; }
    /// <summary>The cell on which the server knows the own hero.</summary>
    GridPosition HeroRespawnPoint { get; }
    /// <summary>Degrees about the vertical axis.</summary>
    float HeroRotation { get; }
    void SetHeroStartingPoint(GridPosition pos, float rotation);
    bool IsValid();
}

public sealed class LocationManager : ILocationManager
{
    public LocationManager(IReflectionNetManager reflection)
    {
        // One without a size throws: then the earlier location stays.
        reflection.AddPersistentHandler("World.Location", message => CurrentLocation = LocationTemplate.Parse(message));
        reflection.OnDisconnect += Clear;
    }

    public LocationTemplate? CurrentLocation { get; private set; }
    public GridPosition HeroRespawnPoint { get; private set; }
    public float HeroRotation { get; private set; }

    public bool IsValid() => CurrentLocation != null;
    public void Clear() => (CurrentLocation, HeroRespawnPoint) = (null, default);
    public void SetHeroStartingPoint(GridPosition pos, float rotation) => (HeroRespawnPoint, HeroRotation) = (pos, rotation);
}
