using Autofac;
using Player;
using Quillmere;

namespace UI.Quests;

public sealed class QuestsArea : Area
{
    protected override void Load(ContainerBuilder builder)
    {
        builder.RegisterType<HeroTasks>().As<IHeroTasks>().As<ICatchUp>().SingleInstance();
        builder.RegisterType<TasksController>().As<ITasksController>().SingleInstance().AutoActivate();
    }
}
