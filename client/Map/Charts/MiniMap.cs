using Engine.Painting;
using Engine.Widgets;
using Player;
using QMResources;
using Tasks;
using UI;

namespace StrategicalMap;

/// <summary>Leafs through the realm's charts: that of one land with all that is worth a mark, and behind it that of the world.</summary>
public sealed class MiniMap : UIDialog
{
    private WindowFrame? _frame;
    private MinimapDataLoader dataLoader = null!;
    private IHeroStateHolder _heroState = null!;
    private IHeroQuests _heroQuests = null!;
    private ILocationManager _locations = null!;
    private IResourceManager _resources = null!;
    private PictureTable _pictures = null!;
    private GlobalMap _world = null!;
    /// <summary>Empty: where the hero is.</summary>
    private string _wanted = "";

    internal event Action? Changed;

    /// <summary>The land that is shown; null while it is on its way.</summary>
    public MinimapFullData? Shown { get; private set; }
    public bool IsWorldShown { get; private set; }
    /// <summary>On the chart that is shown.</summary>
    public GridPosition? HeroCell => Shown?.MinimapData.LocationId == _heroState.Location.LocationId && _locations.IsValid() ? _locations.HeroRespawnPoint : null;
    public Identity Hero => _heroState.Identity;

    /// <summary>Where quests lead in the land that is shown.</summary>
    public IEnumerable<(string QuestId, GridPosition Cell)> Cursors => Shown is not { MinimapData.LocationId: var land } ? [] :
        from quest in _heroQuests.QuestList
        from cursor in quest.State.miniMapCursors.Values
        where cursor.locationId == land
        select (quest.Id, new GridPosition(cursor.x, cursor.y));

    protected internal override WindowFrame Frame => _frame ??= MiniMapLayout.Make(this, _world, _resources, _pictures);

    private void Initialize(MinimapDataLoader loader, IHeroStateHolder heroState, IHeroQuests heroQuests, ILocationManager locations, IResourceManager resources,
        PictureTable pictures, GlobalMap world)
    {
        (dataLoader, _heroState, _heroQuests, _locations, _resources, _pictures, _world) = (loader, heroState, heroQuests, locations, resources, pictures, world);
        While(() => heroQuests.QuestStateChanged += Refresh, () => heroQuests.QuestStateChanged -= Refresh);
    }

    public void OpenCurrentMap() => OpenSpecificMap("");

    /// <param name="locationId">Empty for the land that the hero is in.</param>
    public void OpenSpecificMap(string locationId)
    {
        (_wanted, IsWorldShown) = (locationId, false);
        UIManager.TryToPush(this);
    }

    /// <summary>The map of the world, whether or not the window is open.</summary>
    public void OpenGlobalMap()
    {
        IsWorldShown = true;
        UIManager.TryToPush(this);
    }

    public void ShowMinimap()
    {
        if (Shown == null) OpenCurrentMap();
        else Show(isWorld: false);
    }

    public void ShowGlobalMap() => Show(isWorld: true);

    /// <summary>The journal opens where there is one.</summary>
    public void OpenQuestDialog() => UIManager.Push("quests");

    protected internal override void Open()
    {
        if (IsWorldShown)
        {
            Changed?.Invoke();
            return;
        }
        var land = _wanted == "" ? _heroState.Location.LocationId : _wanted;
        if (Shown?.MinimapData.LocationId != land) Shown = null;
        Changed?.Invoke();
        Ask<MinimapFullData>((found, failed) => dataLoader.GetLocationMinimap(land, found, failed), OpenMap);
    }

    protected internal override void Close() => (_wanted, IsWorldShown) = ("", false);

    protected override void Refuse(string error)
    {
        base.Refuse(error);
        if (Shown == null && !IsWorldShown) Leave();
    }

    private void OpenMap(MinimapFullData full)
    {
        Shown = full;
        Changed?.Invoke();
    }

    private void Show(bool isWorld)
    {
        IsWorldShown = isWorld;
        Changed?.Invoke();
    }

    private void Refresh(QuestStateChangedEventArgs change) => Changed?.Invoke();
}
