using System.Collections;
using Engine.Loop;
using Engine.Painting;
using Engine.Scenes;
using Engine.Widgets;
using Player;
using QM.SceneManagement;
using QMResources;
using Tasks;
using UI;

namespace StrategicalMap;

/// <summary>Where the quests that charts point to can be read.</summary>
public interface IQuestJournal
{
    void OpenQuest(string questId);
}

/// <summary>Leafs through the realm's charts: that of one land with all that is worth a mark, and behind it that of the world.</summary>
public sealed class MiniMap : UIDialog
{
    /// <summary>Seconds for which a new land has enough to do.</summary>
    private const float Calm = 3;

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
    public GridPosition? HeroCell =>
        Shown?.MinimapData.LocationId == _heroState.Location.LocationId && _locations.IsValid() ? _locations.HeroRespawnPoint : null;
    /// <summary>What the player wants to see in the middle of the chart.</summary>
    internal GridPosition? Centre { get; private set; }
    public Identity Hero => _heroState.Identity;

    /// <summary>Where quests lead in the land that is shown.</summary>
    public IEnumerable<(string QuestId, GridPosition Cell)> Cursors => Shown is not { MinimapData.LocationId: var land } ? [] :
        from quest in _heroQuests.QuestList
        from cursor in quest.State.miniMapCursors.Values
        where cursor.locationId == land
        select (quest.Id, new GridPosition(cursor.x, cursor.y));

    protected internal override WindowFrame Frame => _frame ??= MiniMapLayout.Make(this, _world, _resources, _pictures);

    private void Initialize(MinimapDataLoader loader, IHeroStateHolder heroState, IHeroQuests heroQuests, ILocationManager locations,
        IResourceManager resources, PictureTable pictures, GlobalMap world, SceneHost scenes, IStateController state)
    {
        (dataLoader, _heroState, _heroQuests, _locations) = (loader, heroState, heroQuests, locations);
        (_resources, _pictures, _world) = (resources, pictures, world);
        While(() => scenes.Opened += Prepare, () => scenes.Opened -= Prepare);
        state.OnLevelUpped += Refresh;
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

    public void OpenQuestDialog(string questId) => (UIManager.GetComponent("quests") as IQuestJournal)?.OpenQuest(questId);

    /// <summary>For the chart that is being opened; without it the hero stands in the middle, or the land itself.</summary>
    public void CenterMapTo(int x, int y)
    {
        Centre = new(x, y);
        Changed?.Invoke();
    }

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

    protected internal override void Close() => (_wanted, IsWorldShown, Centre) = ("", false, null);

    protected override void Refuse(string error)
    {
        base.Refuse(error);
        if (Shown == null && !IsWorldShown) Leave();
    }

    /// <summary>The chart of a land is drawn as soon as the land itself can be looked at, so that it is there when it is wanted.</summary>
    private void Prepare(Scene scene)
    {
        if (scene.Name == SceneNames.StrategicMap) Run(Draw());
    }

    private IEnumerator Draw()
    {
        yield return new Wait(Calm);
        // What fails now is told when it is asked for.
        if (_heroState.Location.LocationId is { Length: > 0 } land) dataLoader.GetLocationMinimap(land, _ => { }, _ => { });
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

    private void Refresh(QuestStateChangedEventArgs change) => Refresh();
    private void Refresh() => Changed?.Invoke();
}
