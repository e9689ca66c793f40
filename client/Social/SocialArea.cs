using Autofac;
using Chat;
using Engine.Scenes;
using Player;
using Quillmere;

namespace UI.Social;

public sealed class SocialArea : Area
{
    public override void AddTo(SceneObject root) => root.Add("profile of others").Add(new UserInfoWindow { Id = nameof(UserInfoWindow) });

    public override void AddToHud(SceneObject hud)
    {
        var chat = hud.Add("chat");
        chat.Add<SimpleChat>();
        chat.Add(new ChatDialog { Id = "chat" });
    }

    /// <summary>What others write is heard from the beginning, whether or not somebody looks.</summary>
    protected override void Load(ContainerBuilder builder)
    {
        builder.RegisterType<ChatData>().SingleInstance();
        builder.RegisterType<ChatNetEmitter>().As<IChatEmitter>().SingleInstance().AutoActivate();
        builder.RegisterType<ChatInitializer>().As<IChatInitializer>().As<ICatchUp>().SingleInstance();
        builder.RegisterType<ChatServices>().SingleInstance();
        builder.RegisterType<ClanChatBadge>().SingleInstance();
        builder.RegisterType<PrivateChatBadge>().SingleInstance();
    }
}
