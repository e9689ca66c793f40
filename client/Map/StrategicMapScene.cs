/*
 * Builds the map scene by putting all its components on one object, where they find each other.
 */
using Engine.Scenes;
using QMAudio;
using QMCamera;
using UI;

namespace StrategicalMap;

/// <summary>The map of the hero's location, on top of the main interface.</summary>
public sealed class StrategicMapScene : Scene
{
    protected override void Build(SceneObject root)
    {
        var map = root.Add("map");
        map.Add<MusicChangerStrategicMap>();
        var touches = map.Add<TouchEventsGenerator>();
        map.Add<ZoomHandler>();
        // Map goes in before the components that look it up on this object, as
        // InteractablesController does when it is initialised.
        touches.OnTap += map.Add<Map>().OnClick;
        map.Add<Crowd>();
        map.Add<Controller>();
        map.Add<MapSigns>();
        map.Add<NPCController>();
        map.Add<Places>();
        map.Add<Harvest>();
        map.Add<InteractablesController>();
        map.Add<RouteMarks>();
        map.Add<QuestPointerManager>();
        map.Add<FollowTarget>();
    }
}
