using Autofac;
using Engine.Scenes;
using QMAudio;

namespace Quillmere.Battle;

/// <summary>A battle from its first message to its outcome. Here it is said who hears of what.</summary>
public sealed class BattleScene : Scene
{
    private readonly MovementGrid _grid = new();
    private BattleLooks _looks = null!;

    protected override Task Prepare(CancellationToken cancelled)
    {
        _looks = BattleLooks.Load();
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
        var outcome = root.Add("outcome").Add(new BattleOutcome(view));
        var orders = root.Add("orders");
        orders.Add(new BattleControls(view.NoAnimationsPlaying));
        orders.Add(new CellSelector(_grid.CellAt));
        root.Add("events").Add(new BattleEvents(events =>
        {
            events.troopMoved += view.Moved;
            events.troopAttacked += view.Attacked;
            events.troopActed += view.TroopActed;
            events.spelled += view.Spelled;
            events.defenseUpdated += view.DefensiveStanceUpdated;
            events.activeTroopUpdated += view.ActiveTroopUpdated;
            events.battleFinished += view.FinishBattle;
            events.battleFinished += outcome.ShowResult;
        }));
    }
}

/// <summary>Binds the screens of a battle to its events, which exist only when all of them are there.</summary>
internal sealed class BattleEvents(Action<ViewEventListener> bind) : Component
{
    private void Initialize(ViewEventListener events) => bind(events);
}
