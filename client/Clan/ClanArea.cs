using Autofac;
using Player;
using Quillmere;

namespace UI.Clans;

public sealed class ClanArea : Area
{
    protected override void Load(ContainerBuilder builder)
    {
        builder.RegisterType<ClanTasks>().As<IClanTasks>().SingleInstance();
        builder.RegisterType<ClanTasksController>().As<IClanTasksController>().SingleInstance().AutoActivate();
    }
}
