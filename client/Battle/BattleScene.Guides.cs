/*
 * Adds the guides to the battle scene and ties them to the screens made in Build, which calls
 * AddGuides last. A BattleEvents component passes battle events to log, information, chat, tutor
 * and help, while lambdas link the views among themselves. The local function Open decides whether
 * touches, grid and screen are open to orders; it runs when the touch object or the information is
 * switched.
 */
using Engine.Scenes;
using Engine.Widgets;

namespace Quillmere.Battle;

/// <summary>What helps to follow a battle, and to get on with the opponent: log, information, hints and faces.</summary>
public sealed partial class BattleScene
{
    private void AddGuides(SceneObject root, BattleView view, BattlerUI screen, BattleResultDialog result, CellSelector fingers)
    {
        // Starts inactive, so the information stays closed until the tools switch it on.
        var informator = root.Add("information", active: false).Add(new BattleInformator(_infoGrid, view));
        var chat = root.Add("chat").Add<EmojiChat>();
        var log = root.Add("log").Add(new BattleLogController(view));
        var help = root.Add("help").Add<BattleHelp>();
        var arrow = root.Add("arrow").Add(new ArrowController(view, screen));
        var tutor = root.Add("tutor").Add(new BattleTutor(_lessons, view, arrow));
        var tools = new BattleTools(log.Open, () => informator.SetActive(!informator.IsOn), help.ShowFullHelp);
        var corner = root.Add("tools").Add(new View(ScreenLayer.Scene, tools.Widget));
        root.Add("events for guides").Add(new BattleEvents(events =>
        {
            events.troopAttacked += log.AttackHandler;
            events.spelled += log.Spelled;
            events.troopActed += log.TroopActed;
            events.turnSwitched += log.TurnSwitch;
            events.defenseUpdated += log.DefensiveStateUpdated;
            events.battleFinished += log.BattleFinished;
            events.troopMoved += informator.TroopMovedHandler;
            events.troopAttacked += informator.TroopAttacked;
            events.spelled += informator.SpelledHandler;
            events.battleFinished += informator.BattleFinishedHandler;
            events.messageSubmitted += chat.ShowMessage;
            events.turnSwitched += _ => tutor.OnTurnSwitch();
            events.battleFinished += _ => help.OnBattleFinish();
        }));
        view.Ready += help.ShowPage;
        // A function rather than a value, so the screen gets the present answer whenever it asks.
        screen.IsPaused = () => help.IsStudied;
        fingers.Object.ActiveChanged += _ => Open();
        informator.Switched += () =>
        {
            Open();
            // What could be ordered is told again afterwards; faces are made over the armies' cards.
            tutor.Widget.Opacity = arrow.Widget.Opacity = informator.IsOn ? 0 : 1;
            chat.Widget.BringToFront();
        };
        result.Shown += () =>
        {
            chat.DisableButton();
            corner.Object.SetActive(false);
        };

        // Who only looks gives no orders.
        void Open()
        {
            (fingers.Enabled, tools.IsInforming) = (!informator.IsOn, informator.IsOn);
            // Both conditions must hold: with the information open, or with the touch object
            // switched off through view.DisableOnOpponentTurn, grid and screen stay shut.
            // ActiveSelf is a separate switch from Enabled, so closing the information brings back
            // only what the turn allows.
            _grid.IsOpen = screen.IsOpen = fingers.Object.ActiveSelf && !informator.IsOn;
        }
    }
}
