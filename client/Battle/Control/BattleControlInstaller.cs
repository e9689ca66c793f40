using QMNet;
using Autofac;

namespace Quillmere.Battle;

/// <summary>
/// What turns the player's touches into orders. It hears of everything before the screens do, so that they find what the
/// player may do already decided.
/// </summary>
public sealed class BattleControlInstaller : Module
{
    protected override void Load(ContainerBuilder builder)
    {
        builder.RegisterType<GridController>().SingleInstance();
        builder.RegisterType<BattleController>().SingleInstance();
        builder.RegisterType<BattleStateMachine>().SingleInstance().AutoActivate()
            .OnActivated(made => Bind(made.Context.Resolve<ViewEventListener>(), made.Instance, made.Context.Resolve<BattleController>()));
    }

    public static void Bind(ViewEventListener events, BattleStateMachine input, BattleController controller)
    {
        events.activeTroopUpdated += _ => input.ActiveTroopUpdated();
        events.turnSwitched += _ => input.TurnSwitched();
        events.spelled += info => input.Spelled(info.ParticipantId == HeroAPI.HeroId);
        events.aiActivated += input.AiActivated;
        events.battleFinished += _ => input.Finished();
        events.invalidCommand += _ =>
        {
            controller.InvalidCommand();
            input.InvalidCommand();
        };
        controller.aiSwitched += input.ActivateAi;
        input.ActivateAi(controller.aiActivated);
    }
}
