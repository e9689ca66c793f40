using Autofac;
using Engine.Widgets;
using QM.SceneManagement;
using QMNet;
using Tests.Hud;
using UI.Clans;

namespace Tests.Clan;

/// <summary>The window of the clan, on the practice server.</summary>
public class ClanWindowTests
{
    private static ILifetimeScope Scope => Project.Current.Scenes.Find(SceneNames.UI)!.Scope;
    private static UserClanData Clan => Scope.Resolve<UserClanData>();

    [Fact]
    public async Task A_leader_decides_and_the_server_tells_what_came_of_it()
    {
        await using var game = await PlayedGame.Start("Rowena");
        game.Play(screen =>
        {
            Enter(screen, game, "admin");
            Assert.True(screen.Shows("Members: 13 (+2)"));
            Do(screen, "hero-brannoc", "promote");
            screen.Until(() => RoleOf("brannoc") == "vice", "he is a deputy");
            // He is still chosen, and now he can be demoted instead.
            screen.Picture("clan leader");
            Click(screen, "clan.demote");
            screen.Until(() => RoleOf("brannoc") == "regular", "he is none any more");
            Do(screen, "hero-grizelda", "kick");
            Click(screen, "confirm.accept");
            screen.Until(() => screen.Shows("Members: 12 (+2)"), "she is gone");

            screen.Click("clan.filters");
            screen.Click("clan.filter.requests");
            screen.Click("clan.filters");
            Do(screen, "hero-quenby", "accept");
            screen.Until(() => screen.Shows("Members: 13 (+1)"), "he is in");
            Do(screen, "hero-ravenna", "reject");
            screen.Until(() => screen.Shows("Members: 13 "), "she is not");
            Assert.False(Has(screen, "clan.hero-quenby"));
            game.Command("clan ask");
            game.Command("clan ask");
            screen.Until(() => screen.Shows("Members: 13 (+2)"), "others want to come");
            Assert.Equal(2, Scope.Resolve<ClanTabBadgeController>().Count);

            Click(screen, "clan.edit");
            screen.Type(" <b>42</b>");
            Click(screen, "clan.save");
            screen.Until(() => Clan.Info.Description == "Lux nostra per noctem. <b>42</b>", "it is stored");
            game.Command("refuse /description");
            Click(screen, "clan.edit");
            screen.Type("Never");
            Click(screen, "clan.save");
            Click(screen, "warning.accept");
            Assert.False(screen.Shows("Never"));
            Click(screen, "clan.edit");
            Assert.EndsWith("Never", screen.Get<TextInput>("clan.description").Text); // nobody has to write it again
            Click(screen, "clan.cancel");
            Click(screen, "clan.edit");
            Assert.DoesNotContain("Never", screen.Get<TextInput>("clan.description").Text);
            Click(screen, "clan.cancel");
            game.Command("mend");
            game.Command("refuse /settings");
            Click(screen, "clan.auto-accept");
            Click(screen, "warning.accept");
            Assert.False(screen.Get<Toggle>("clan.auto-accept").IsOn);
            game.Command("mend");
            Click(screen, "clan.auto-accept");
            screen.Until(() => Clan.Info.IsAutoAccept, "everybody is taken in");

            screen.Click("clan.filters");
            screen.Click("clan.filter.reset");
            screen.Click("clan.filters");
            screen.Point("clan.hero-ysolde");
            screen.Wheel(-30);
            Do(screen, Own, "leave");
            Click(screen, "confirm.accept");
            screen.Until(() => screen.Shows("First part with all of them"), "he is told why not");
        });
    }

    [Fact]
    public async Task A_member_greets_takes_gifts_and_is_sent_away()
    {
        await using var game = await PlayedGame.Start("Rowena");
        game.Play(screen =>
        {
            Enter(screen, game, "regular");
            screen.Click("clan.hero-ysolde");
            Assert.DoesNotContain(["clan.promote", "clan.kick", "clan.edit", "clan.filters", "clan.auto-accept"], id => Has(screen, id));
            Click(screen, "clan.greet");
            screen.Until(() => screen.Shows("Greet (2 of 3)"), "she is greeted");
            Click(screen, "clan.greet");
            screen.Until(() => screen.Shows("You have greeted this hero today."), "once is enough");
            Click(screen, "warning.accept");
            Click(screen, "clan.take");
            screen.Until(() => screen.Shows("Nobody has greeted you yet."), "there is nothing to take");
            Click(screen, "warning.accept");

            game.Command("clan greet");
            game.Command("clan greet");
            screen.Until(() => screen.Shows("Take gifts (2)"), "two gifts wait");
            Click(screen, "clan.take");
            screen.Until(() => screen.Shows("You were greeted by"), "he learns by whom");
            Click(screen, "confirm.accept");
            Click(screen, "reward.take");
            screen.Until(() => screen.Shows("Take gifts (0)"), "the gifts are taken");

            game.Command("clan role vice");
            screen.Until(() => Has(screen, "clan.filters") && !Has(screen, "clan.edit"), "a deputy sees more");
            screen.Point("clan.hero-ysolde");
            screen.Wheel(-30);
            Do(screen, Own, "leave");
            game.Command("clan role admin");
            screen.Until(() => Has(screen, "clan.edit"), "meanwhile he leads the clan");
            Click(screen, "confirm.accept");
            screen.Until(() => screen.Shows("The leader can neither leave"), "he said he would leave, not that he would end it");
            Click(screen, "warning.accept");
            game.Command("clan leave");
            screen.Until(() => !Has(screen, "clan.greet") && !Has(screen, "menu.clan"), "the window closes, and its button goes");
        });
    }

    [Fact]
    public async Task What_was_lost_or_refused_comes_later()
    {
        await using var game = await PlayedGame.Start("Rowena");
        Assert.Equal("done", game.Command("clan join vice @Rowena"));
        game.Command("refuse /clans/ 500 100");
        game.Play(screen =>
        {
            screen.Until(() => Has(screen, "menu.clan"), "the menu offers the clan");
            AwaitWorld(screen);
            screen.Click("menu.clan");
            screen.Frames(100);
            Assert.False(Has(screen, "clan.greet"));
            screen.Click("close");
            game.Command("mend");
            screen.Click("menu.clan");
            screen.Until(() => Has(screen, "clan.greet"), "the next visit finds it");

            game.Command("deaf bus 1");
            game.Command("clan part @Rowena");
            game.Command("clan ask @Rowena");
            screen.Until(() => screen.Shows("Members: 12 (+3)"), "what happened in a break is made good");

            Scope.Resolve<EventManager>().RecieveData("""{"$type":"HeroEvents.ClanUpdated","clan":{"clanId":"unheard-of","roleId":"vice"}}""");
            screen.Until(() => !Has(screen, "clan.greet"), "nothing is left of the clan before");
        });
    }

    private static string Own => QMNet.HeroAPI.HeroId;

    private static string RoleOf(string id) => Clan.GetMembers().Single(member => member.HeroId == "hero-" + id).RoleId;

    private static void Enter(TestScreen screen, PlayedGame game, string role)
    {
        AwaitWorld(screen);
        Assert.False(Has(screen, "menu.clan"));
        game.Command($"clan join {role}");
        Click(screen, "confirm.accept"); // it is welcomed
        screen.Until(() => Has(screen, "menu.clan"), "the menu offers the clan");
        screen.Click("menu.clan");
        screen.Until(() => Has(screen, "clan.greet"), "the clan is there");
    }

    private static void AwaitWorld(TestScreen screen) =>
        screen.Until(() => Project.Current.Scenes.IsLoaded(SceneNames.StrategicMap) && Scope.Resolve<ContentManagers.IContentAwaiter>().IsInitialized(), "the hero is in the world");

    private static void Do(TestScreen screen, string hero, string what)
    {
        Click(screen, $"clan.{hero}");
        Click(screen, $"clan.{what}");
    }

    private static void Click(TestScreen screen, string id)
    {
        screen.Until(() => Has(screen, id), $"{id} is there");
        screen.Click(id);
    }

    private static bool Has(TestScreen screen, string id) => screen.Screen.Desktop.All().Any(widget => widget.Id == id && widget.IsSeen());
}
