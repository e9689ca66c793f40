/*
 * Lets the hero rest in a city and brings it back to the map. CityScene prepares the board and the
 * sky, then hangs them with the City view into the scene. City takes its services in Initialize,
 * waits for the content in OnStart, and only then shows the name and drops the loading screen.
 * Leaving is a question to the server: DoExit locks the button, Leave sends the packet, and the
 * map is loaded when the CityLeft event comes back. A refusal or a restored line unlocks the
 * button.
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
using QMNet.Packets.Reflection;
using StrategicalMap;
using static Engine.Widgets.Ui;

namespace UI;

/// <summary>The hero rests in a city, in the evening light before its walls, and can go back to the map.</summary>
public sealed class CityScene : Scene
{
    private Board _board = null!;
    private SkiaSharp.SKBitmap _sky = null!;

    protected override async Task Prepare(CancellationToken cancelled)
    {
        // Build reads both fields, so board and sky must be there before it runs.
        _board = DuskStage.Make();
        _sky = Sky.Dusk(1280, 720);
        await _board.Paint(cancelled);
    }

    protected override void Build(SceneObject root)
    {
        root.Add("music").Add(new MusicChangerOnEnable { themeId = MusicTheme.PROFILE });
        root.Add("sky").Add(new Backdrop(_sky));
        root.Add("square").Add(new BoardView(_board));
        root.Add("city").Add(new City(_board));
    }
}

public sealed class City(Board board) : View(ScreenLayer.Scene)
{
    private IScenesManager scenesManager = null!;
    private ILoader loader = null!;
    private IHeroStateHolder heroState = null!;
    private IReflectionNetManager reflection = null!;
    private IConnectionInstaller connections = null!;
    private ILocationManager locationManager = null!;
    private IContentAwaiter _contentAwaiter = null!;
    private RichLabel cityNameText = null!;
    private GameButton leaveCityButton = null!;

    public void DoExit()
    {
        // Locked at once, so that a second press does not start another Leave while the first
        // still waits for the line.
        leaveCityButton.Enabled = false;
        Run(Leave());
    }

    protected override Widget Build() => Layers(
        Text("", TextStyle.Title with { Size = 34 }).On(Skin.Ribbon, 40, 8).As(out cityNameText).At(Spot.Top, top: 84),
        Row(14,
            Button(Say("castle.workshop"), () => UIManager.Push("storage"), icon: "open-chest", size: 22).Named("city.workshop"),
            Button(Say("castle.shop"), () => UIManager.Push("market"), icon: "shop", size: 22).Named("city.shop")).At(Spot.BottomLeft, 40, bottom: 40),
        Button(Say("castle.exit"), DoExit, ButtonStyle.Primary, "exit-door", 24).Named("city.exit").As(out leaveCityButton).At(Spot.Bottom, bottom: 40)).Fill();

    protected override void OnStart()
    {
        UIManager.GetComponent<UIToggler>()?.Enable();
        UIManager.GetComponent<OuterToggler>()?.SetActive(false);
        // The content may be ready only after the view has gone; IsAlive then keeps the callback
        // from touching it. The awaiter comes from Initialize, which must have run before.
        _contentAwaiter.Ready(() => { if (IsAlive) OnContentReady(); });
    }

    private void Initialize(IScenesManager scenes, ILoader loaderScreen, IHeroStateHolder state, IEventManager eventManager, IReflectionNetManager reflectionNet,
        IConnectionInstaller connectionInstaller, ILocationManager locations, IContentAwaiter contentAwaiter, INotifier notifier, PictureTable pictures)
    {
        (scenesManager, loader, heroState, reflection, connections, locationManager) = (scenes, loaderScreen, state, reflectionNet, connectionInstaller, locations);
        eventManager.AddSceneContextHandler("HeroEvents.CityLeft", _ => scenesManager.LoadStrategicMap());
        reflection.AddHandler("Reflection.CityLeavingCanceled", message =>
        {
            // The hero stays, so the player must be able to ask again. The server's reason
            // completes the text key: "busy" would look up error.reflection.busy.
            leaveCityButton.Enabled = true;
            notifier.Notify(I18N.Instance.GetServerOrClientString($"error.reflection.{message.Text("reason")}"));
        });
        // Adding and removing name the same handler; keep them a pair, or the connection would go
        // on calling a view that is gone.
        While(() => reflection.OnRestored += AllowExit, () => reflection.OnRestored -= AllowExit);
        board.Stand(board.Atlas.Card(pictures[$"heroes/{state.Identity.Race}{state.Identity.ClassId}"], Tone.Own, 3), Vector3.Zero, 1.9f);
        _contentAwaiter = contentAwaiter;
    }

    private void OnContentReady()
    {
        cityNameText.Text = I18N.Instance.GetServerOrClientString($"teleport.name.{heroState.Location.LocationId}/{heroState.Location.CityId}");
        loader.Disable();
        // Run after the loading screen is gone: the wait for the location need not hold up the
        // player.
        Run(StandAtGate());
    }

    /// <summary>On the map the hero will be found where the city is.</summary>
    private IEnumerator StandAtGate()
    {
        while (!locationManager.IsValid()) yield return null;
        // CurrentLocation is read only once IsValid holds. If no object bears the city's id, the
        // starting point stays as it was.
        foreach (var place in locationManager.CurrentLocation!.MapObjects)
            if (place.DbId == heroState.Location.CityId) locationManager.SetHeroStartingPoint(place.Position, 0);
    }

    /// <summary>An order to leave may have been lost with the line.</summary>
    private void AllowExit() => leaveCityButton.Enabled = true;

    private IEnumerator Leave()
    {
        // A line already wanted is not asked for again. The packet goes out only once the line
        // works, so the loop looks again each frame.
        if (!reflection.IsWanted) connections.ConnectToReflection(false);
        while (!reflection.IsWorking()) yield return null;
        reflection.SendPacket(new LeaveCity());
    }
}
