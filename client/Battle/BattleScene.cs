/*
 * Puts the battle scene together: Prepare loads looks and lessons, Install registers the model and
 * control modules with the shared grid, and Build creates the screens and connects them. Battle
 * events arrive through BattleEvents, which subscribes the screens' handlers to the
 * ViewEventListener; requests from the screens, such as opening the spellbook, go directly from
 * one to the other. AddGuides then adds the helping views.
 */
using Autofac;
using Engine.Scenes;
using QMAudio;

namespace Quillmere.Battle;

/// <summary>A battle from its first message to its outcome. Here it is said who hears of what.</summary>
public sealed partial class BattleScene : Scene
{
    /// <summary>From this level on heroes may flee.</summary>
    private const int LevelToRetreat = 1;

    /// <summary>
    /// The view and the container share _grid, so whoever asks for ICellLights gets the grid that
    /// the view was given; _infoGrid goes only to the BattleInformator.
    /// </summary>
    private readonly MovementGrid _grid = new(), _infoGrid = new();
    private BattleLooks _looks = null!;
    private Dictionary<string, BattleTutorSettings> _lessons = null!;

    /// <summary>
    /// Has to run before Install and Build, which use what it loads: _looks is registered, _lessons
    /// goes to the tutor.
    /// </summary>
    protected override Task Prepare(CancellationToken cancelled)
    {
        (_looks, _lessons) = (BattleLooks.Load(), BattleTutorSettings.Load());
        return Task.CompletedTask;
    }

    protected override void Install(ContainerBuilder builder)
    {
        builder.RegisterModule<BattleModelInstaller>();
        builder.RegisterModule<BattleControlInstaller>();
        builder.RegisterInstance(_looks);
        builder.RegisterInstance(_grid).As<ICellLights>();
    }

    protected override void Build(SceneObject root)
    {
        root.Add("music").Add(new MusicChangerOnEnable { themeId = MusicTheme.BATTLE });
        root.Add("broken battle").Add<BrokenBattle>();
        var view = root.Add("view").Add(new BattleView(_grid));
        var screen = root.Add("screen").Add(new BattlerUI(LevelToRetreat));
        var spellbook = root.Add("spellbook").Add<Spellbook>();
        var escape = root.Add("escape").Add<EscapePanelController>();
        var result = root.Add("result").Add(new BattleResultDialog(view.NoAnimationsPlaying));
        root.Add("orders").Add(new BattleControls(view.NoAnimationsPlaying));
        var touch = root.Add("touch");
        var fingers = touch.Add(new CellSelector(view.CellAt));
        view.DisableOnOpponentTurn.Add(touch);
        root.Add("events").Add(new BattleEvents(events =>
        {
            events.troopMoved += view.Moved;
            events.troopAttacked += view.Attacked;
            events.troopActed += view.TroopActed;
            events.spelled += view.Spelled;
            events.defenseUpdated += view.DefensiveStanceUpdated;
            events.activeTroopUpdated += view.ActiveTroopUpdated;
            events.turnSwitched += screen.SwitchTurn;
            events.timeoutUpdated += screen.UpdateTimeout;
            events.opponentTimeoutUpdated += screen.UpdateOpponentTimeout;
            events.activeTroopUpdated += screen.ActiveTroopUpdated;
            // The spellbook closes whenever the active troop is told anew, so it does not stay
            // open into another troop's turn.
            events.activeTroopUpdated += _ => spellbook.Hide();
            // Handlers of one event run in the order they were added, so the view deals with the
            // end before the dialog is told.
            events.battleFinished += view.FinishBattle;
            events.battleFinished += result.ShowResult;
        }));
        view.BiomassChanged += (_, _) => screen.UpdateStrength();
        screen.SpellbookAsked += spellbook.Open;
        screen.RetreatAsked += escape.Open;
        screen.ViewAsked += view.ToggleView;
        result.Shown += () =>
        {
            screen.Finish();
            spellbook.Hide();
            escape.Hide();
        };
        AddGuides(root, view, screen, result, fingers);
    }
}

/// <summary>Binds the screens of a battle to its events, which exist only when all of them are there.</summary>
internal sealed class BattleEvents(Action<ViewEventListener> bind) : Component
{
    private void Initialize(ViewEventListener events) => bind(events);
}
