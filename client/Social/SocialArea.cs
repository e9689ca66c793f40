/*
 * Places the social windows in the scene and the chat in the HUD, and registers the chat's
 * services with the container, one shared instance of each.
 */
using Autofac;
using Chat;
using Engine.Scenes;
using Player;
using Quillmere;
using UI.Ratings;

namespace UI.Social;

public sealed class SocialArea : Area
{
    public override void AddTo(SceneObject root)
    {
        root.Add("profile of others").Add(new UserInfoWindow { Id = nameof(UserInfoWindow) });
        // The tables share this object with the dialog, which fetches each by type through
        // Object.Get and uses it at once; leave one out and its tab cannot be built.
        var ratings = root.Add("ratings");
        ratings.Add<RatingTable>();
        ratings.Add(new ClanRatingTable { Id = "clan_ratings" });
        ratings.Add<RaceRatingsTable>();
        ratings.Add(new RatingsDialog { Id = "ratings" });
    }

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
        // AutoActivate creates this as soon as the container is built, instead of when something
        // first asks for it.
        builder.RegisterType<ChatNetEmitter>().As<IChatEmitter>().SingleInstance().AutoActivate();
        builder.RegisterType<ChatInitializer>().As<IChatInitializer>().As<ICatchUp>().SingleInstance();
        builder.RegisterType<ChatServices>().SingleInstance();
        builder.RegisterType<ClanChatBadge>().SingleInstance();
        builder.RegisterType<PrivateChatBadge>().SingleInstance();
    }
}
