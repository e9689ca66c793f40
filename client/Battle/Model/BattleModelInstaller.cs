using Autofac;

namespace Quillmere.Battle;

/// <summary>
/// The battle's model and those who keep it. Whoever asks for the model, or for the events that are to be shown, has
/// thereby made the model listen first.
/// </summary>
public sealed class BattleModelInstaller : Module
{
    protected override void Load(ContainerBuilder builder)
    {
        builder.RegisterType<ModelEventListener>().SingleInstance().AutoActivate();
        builder.Register(c => c.Resolve<ModelEventListener>().Model).ExternallyOwned();
        builder.RegisterType<BattleExit>().SingleInstance().AutoActivate();
        builder.RegisterType<ViewEventListener>().SingleInstance().AutoActivate();
    }
}
