/*
 * Runs the city square, where houses stand for windows and the gate leads back to the map.
 * CityScene prepares board and sky and passes taps to City.OnClick. City's Initialize hooks up the
 * server's messages and the drawing; OnStart then either sends the hero straight on to the map or
 * calls Settle, which builds the houses. From there OnFrame lights the house under the pointer,
 * and a tap presses its plate. The houses' list is shared by drawing, lighting and hit tests, and
 * its order matters to the last.
 */
using System.Collections;
using ContentManagers;
using Engine.Boards;
using Engine.Painting;
using Engine.Scenes;
using Engine.Widgets;
using Microsoft.Xna.Framework;
using Player;
using QM.SceneManagement;
using QMAudio;
using QMNet;
using StrategicalMap;
using static Engine.Widgets.Ui;

namespace UI;

/// <summary>The hero has come into a city: in the evening light it stands on the square among the houses, and can go back to the map.</summary>
public sealed class CityScene : Scene
{
    private Board _board = null!;
    private SkiaSharp.SKBitmap _sky = null!;

    protected override async Task Prepare(CancellationToken cancelled)
    {
        _board = CitySquare.Make();
        _sky = Sky.Dusk(1280, 720);
        await _board.Paint(cancelled);
    }

    protected override void Build(SceneObject root)
    {
        root.Add("music").Add(new MusicChangerOnEnable { themeId = MusicTheme.PROFILE });
        root.Add("sky").Add(new Backdrop(_sky));
        root.Add("square").Add(new BoardView(_board));
        var city = root.Add("city");
        var touches = city.Add<TouchEventsGenerator>();
        // The signs are made first because City takes them in its constructor, where it will hang
        // the plates of its houses.
        touches.OnTap += city.Add(new City(_board, city.Add(new BoardSigns(_board)))).OnClick;
    }
}

public sealed class City(Board board, BoardSigns signs) : View(ScreenLayer.Scene)
{
    /// <summary>
    /// A greater z is nearer to the viewer: the back row lies between -5.2 and -3.9, the front row
    /// between .5 and 1.5. Settle builds the back row first, and At relies on that.
    /// </summary>
    private static readonly CityPlot
        Barracks = new("barracks", new(-6.3f, 0, -3.9f), 2.1f, "castle.barracks", "barracks-tent", "city.barracks"),
        TownHall = new("townhall", new(-1.9f, 0, -5.2f), 2.2f, "castle.cityhall", "capitol", "city.hall"),
        Gate = new("gate", new(2.7f, 0, -5), 2, "castle.exit", "exit-door", "city.exit"),
        Market = new("market", new(6.7f, 0, -4), 2.1f, "castle.shop", "shop", "city.shop"),
        Smithy = new("smithy", new(-5.7f, 0, 1), 1.9f, "castle.workshop", "anvil", "city.workshop"),
        Camp = new("camp", new(2.9f, 0, .5f), 1.5f, "castle.siege", "crossed-axes", "city.siege"),
        Portal = new("portal", new(5.7f, 0, 1.5f), 1.7f, "castle.teleport", "magic-portal", "city.portal");

    private readonly List<CityHouse> _houses = [];
    private IScenesManager scenesManager = null!;
    private ILoader loader = null!;
    private IHeroStateHolder heroState = null!;
    private IReflectionNetManager reflection = null!;
    private IConnectionInstaller connections = null!;
    private ILocationManager locationManager = null!;
    private IContentAwaiter _contentAwaiter = null!;
    private Doorway _doorway = null!;
    private RichLabel cityNameText = null!;
    /// <summary>
    /// Null until Settle has built the gate, and for good where the hero is sent straight on; hence
    /// the ?. wherever it is used.
    /// </summary>
    private GameButton? leaveCityButton;

    public void DoExit()
    {
        // Locked until the server refuses or the line is restored. The map is not loaded here but
        // when OnCityLeft is raised.
        leaveCityButton?.Enabled = false;
        Connect();
        _doorway.Leave();
    }

    /// <summary>
    /// A tap on the picture of a house does what its plate does. Bare ground and houses without a
    /// plate do nothing.
    /// </summary>
    public void OnClick(Vector2 pixel) => At(pixel)?.Plate?.Press();

    protected override Widget Build() => Layers(
        Text("", TextStyle.Title with { Size = 34 }).On(Skin.Ribbon, 40, 8).As(out cityNameText).At(Spot.Top, top: 62)).Fill();

    protected override void OnStart()
    {
        UIManager.GetComponent<UIToggler>()?.Enable();
        OuterToggler.Cover(false);
        // Who comes back from a dungeon or a siege has no line to the map yet.
        Connect();
        // The test minds upper and lower case: an id such as "City7" stays, "Village7" goes on. On
        // that way Settle is skipped, so there are no houses, and the loading screen is not taken
        // down here.
        if (!heroState.Location.CityId.Contains("City"))
        {
            // A portal or a village is no place to stand about in.
            _doorway.Leave();
            scenesManager.LoadStrategicMap();
            return;
        }
        Settle();
        // The view may be gone by the time the content is ready, so the callback asks first.
        _contentAwaiter.Ready(() => { if (IsAlive) OnContentReady(); });
    }

    protected override void OnFrame(float delta)
    {
        var pointer = Screen.Input.Pointer;
        // Where a widget takes the pointer, no house counts as being under it. The plate is
        // therefore asked separately below, so that a house stays lit when the pointer moves from
        // its walls to its plate. A house with nobody in it is not lit.
        var under = Screen.Takes(pointer) ? null : At(pointer.ToVector2());
        foreach (var house in _houses) house.IsLit = house == under && house.Open != null || house.Plate is { IsMouseInside: true };
    }

    private void Initialize(IScenesManager scenes, ILoader loaderScreen, IHeroStateHolder state, IStateController controller,
        IReflectionNetManager reflectionNet, IConnectionInstaller connectionInstaller, ILocationManager locations, IContentAwaiter contentAwaiter,
        INotifier notifier, PictureTable pictures, Doorway doorway)
    {
        (scenesManager, loader, heroState, reflection) = (scenes, loaderScreen, state, reflectionNet);
        (connections, locationManager, _contentAwaiter, _doorway) = (connectionInstaller, locations, contentAwaiter, doorway);
        // The one handler is both added and removed, so that the controller does not load the map
        // on behalf of a city already left.
        While(() => controller.OnCityLeft += scenes.LoadStrategicMap, () => controller.OnCityLeft -= scenes.LoadStrategicMap);
        reflection.AddHandler("Reflection.CityLeavingCanceled", message =>
        {
            leaveCityButton?.Enabled = true;
            notifier.Notify(I18N.Instance.GetServerOrClientString($"error.reflection.{message.Text("reason")}"));
        });
        While(() => reflection.OnRestored += AllowExit, () => reflection.OnRestored -= AllowExit);
        board.Stand(board.Atlas.Card(pictures[$"heroes/{state.Identity.Race}{state.Identity.ClassId}"], Tone.Own, 3), new(0, 0, 2.1f), 1.35f);
        var glow = board.Atlas.Glow();
        // Draw goes through the list anew each time, so it can be hooked up now, while the list is
        // still empty; the houses appear once Settle has added them.
        board.Drawing += Draw;

        void Draw(BoardBatch batch, float time)
        {
            foreach (var house in _houses) house.Draw(batch, glow);
        }
    }

    /// <summary>By now all windows are known: each that is there has its house, and the others stand dark.</summary>
    private void Settle()
    {
        // A window that is missing gives a null door, and the house then gets no plate and no
        // light. The camp differs: without its window it is not built at all.
        Build(Barracks, Door(UIManager.GetComponent("barracks")));
        Build(TownHall, Door(UIManager.GetComponent("cityhall")));
        Build(Gate, DoExit);
        Build(Market, Door(UIManager.GetComponent("market")));
        Build(Smithy, Door(UIManager.GetComponent("storage")));
        // Tents stand before the walls only while there is somebody to besiege them.
        if (Door(UIManager.GetComponent("siege")) is { } siege) Build(Camp, siege);
        // The dialog is looked up at the press, not now, so the portal has its plate even if there
        // is no dialog, and a press then does nothing.
        Build(Portal, () => UIManager.GetComponent<TeleportDialog>()?.CityDialog());
        Object.Add("light").Add(new PortalLight(board, Portal.Place, Portal.Size));
        // Delegates are equal when target and method are, so the gate is found although DoExit
        // makes a new delegate here. It must come after the gate is built.
        leaveCityButton = _houses.Find(house => house.Open == DoExit)?.Plate;
    }

    /// <summary>
    /// Null is passed on rather than wrapped, as CityHouse tells an empty house by it.
    /// </summary>
    private static Action? Door(UIComponent? window) => window == null ? null : () => UIManager.TryToPush(window);

    private void Build(CityPlot plot, Action? open) => _houses.Add(new(board, signs, plot, open));

    /// <summary>The frontmost one: they were built from the back.</summary>
    private CityHouse? At(Vector2 pixel)
    {
        // Where pictures overlap, the one built last wins: with the camp there the portal has
        // index 6 and is asked first, the barracks with index 0 last.
        for (var i = _houses.Count - 1; i >= 0; i--)
            if (_houses[i].Covers(pixel)) return _houses[i];
        return null;
    }

    private void OnContentReady()
    {
        cityNameText.Text = I18N.Instance.GetServerOrClientString($"teleport.name.{heroState.Location.LocationId}/{heroState.Location.CityId}");
        loader.Disable();
        Run(StandAtGate());
    }

    /// <summary>On the map the hero will be found where the city is.</summary>
    private IEnumerator StandAtGate()
    {
        while (!locationManager.IsValid()) yield return null;
        // Needs a valid location, hence the wait above. Without an object of this id the starting
        // point is left alone.
        foreach (var place in locationManager.CurrentLocation!.MapObjects)
            if (place.DbId == heroState.Location.CityId) locationManager.SetHeroStartingPoint(place.Position, 0);
    }

    /// <summary>An order to leave may have been lost with the line.</summary>
    private void AllowExit() => leaveCityButton?.Enabled = true;

    private void Connect()
    {
        // Called on arrival and again on leaving; a line that is already wanted is left as it is.
        if (!reflection.IsWanted) connections.ConnectToReflection(false);
    }
}
