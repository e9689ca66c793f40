/*
 * Puts the quest interface together: journal, tasks and reward dialogs under the root, the button,
 * bag check and talk under the hud, and the services in the container.
 */
using Autofac;
using Engine.Scenes;
using Player;
using Quillmere;

namespace UI.Quests;

public sealed class QuestsArea : Area
{
    public override void AddTo(SceneObject root)
    {
        // Both go on the same object, because TakenQuestsDialog fetches QuestTabsManager from its
        // own object and relies on finding it.
        var journal = root.Add("journal");
        journal.Add<QuestTabsManager>();
        journal.Add(new TakenQuestsDialog { Id = "quests" });
        root.Add("tasks").Add(new DailyQuestsMenu { Id = "tasks" });
        root.Add("pending rewards").Add<QuestRewardsConnector>();
        root.Add("bag distribution").Add(new RewardDistributionDialog { Id = nameof(RewardDistributionDialog) });
    }

    public override void AddToHud(SceneObject hud)
    {
        hud.Add<QuestButton>();
        hud.Add<BagCheck>();
        hud.Add(new AvailableQuestsDialog { Id = nameof(AvailableQuestsDialog) });
        var talk = hud.Add("talk");
        talk.Add<QuestNodeTeller>();
        talk.Add<QuestNodeTellerController>();
    }

    protected override void Load(ContainerBuilder builder)
    {
        builder.RegisterType<QuestCatchUp>().As<ICatchUp>().SingleInstance();
        builder.RegisterType<HeroTasks>().As<IHeroTasks>().SingleInstance();
        // One instance serves both interfaces, and AutoActivate creates it with the container,
        // before anyone asks for it.
        builder.RegisterType<TasksController>().As<ITasksController>().As<ICatchUp>().SingleInstance().AutoActivate();
    }
}
