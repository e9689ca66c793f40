using Autofac;
using Chat;
using Player;
using Quillmere;

namespace UI.Social;

public sealed class SocialArea : Area
{
    /// <summary>What others write is heard from the beginning, whether or not somebody looks.</summary>
    protected override void Load(ContainerBuilder builder)
    {
        builder.RegisterType<ChatData>().SingleInstance();
        builder.RegisterType<ChatNetEmitter>().As<IChatEmitter>().SingleInstance().AutoActivate();
        builder.RegisterType<ChatInitializer>().As<IChatInitializer>().As<ICatchUp>().SingleInstance();
    }
}
