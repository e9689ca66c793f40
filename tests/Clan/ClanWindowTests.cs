/*
 * Plays the clan window through the roles of admin, vice and regular member, and through lost
 * events and refused calls. Enter brings a hero without a clan into one and opens the window; Do
 * picks a row and presses a button for it. Commands to the practice server change the clan from
 * outside or disturb the line, and mend ends what refuse began. The steps of a test share one
 * clan, so the numbers of members and requests follow from what was done before.
 */
using Engine.Widgets;
using QM.SceneManagement;
using QMNet;
using Tests.Hud;
using UI.Clans;

namespace Tests.Clan;

/// <summary>The window of the clan, on the practice server.</summary>
public class ClanWindowTests
{
    private static UserClanData Clan => PlayedGame.Get<UserClanData>();

    /// <summary>
    /// The heading counts members and, in brackets, requests: 13 (+2) falls to 12 with the kick,
    /// becomes 13 (+1) when quenby is accepted, and is 13 (+2) once more after ravenna is rejected
    /// and two others ask.
    /// </summary>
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
            screen.Click("clan.demote");
            screen.Until(() => RoleOf("brannoc") == "regular", "he is none any more");
            Do(screen, "hero-grizelda", "kick");
            screen.Click("confirm.accept");
            screen.Until(() => screen.Shows("Members: 12 (+2)"), "she is gone");

            screen.Click("clan.filters");
            screen.Click("clan.filter.requests");
            screen.Click("clan.filters");
            Do(screen, "hero-quenby", "accept");
            screen.Until(() => screen.Shows("Members: 13 (+1)"), "he is in");
            Do(screen, "hero-ravenna", "reject");
            screen.Until(() => screen.Shows("Members: 13 "), "she is not");
            Assert.False(screen.Has("clan.hero-quenby"));
            game.Command("clan ask");
            game.Command("clan ask");
            screen.Until(() => screen.Shows("Members: 13 (+2)"), "others want to come");
            Assert.Equal(2, PlayedGame.Get<ClanTabBadgeController>().Count);

            screen.Click("clan.edit");
            // The typed text lands behind the stored one, and its markup has to be stored letter
            // by letter.
            screen.Type(" <b>42</b>");
            screen.Click("clan.save");
            screen.Until(() => Clan.Info.Description == "Lux nostra per noctem. <b>42</b>", "it is stored");
            // A refused text does not appear as the description, yet the editor still holds it
            // when opened again; cancelling drops it.
            game.Command("refuse /description");
            screen.Click("clan.edit");
            screen.Type("Never");
            screen.Click("clan.save");
            screen.Click("warning.accept");
            Assert.False(screen.Shows("Never"));
            screen.Click("clan.edit");
            Assert.EndsWith("Never", screen.Get<TextInput>("clan.description").Text); // nobody has to write it again
            screen.Click("clan.cancel");
            screen.Click("clan.edit");
            Assert.DoesNotContain("Never", screen.Get<TextInput>("clan.description").Text);
            screen.Click("clan.cancel");
            game.Command("mend");
            // When the setting is refused the toggle must fall back to off; after mend the same
            // click goes through.
            game.Command("refuse /settings");
            screen.Click("clan.auto-accept");
            screen.Click("warning.accept");
            Assert.False(screen.Get<Toggle>("clan.auto-accept").IsOn);
            game.Command("mend");
            screen.Click("clan.auto-accept");
            screen.Until(() => Clan.Info.IsAutoAccept, "everybody is taken in");

            screen.Click("clan.filters");
            screen.Click("clan.filter.reset");
            screen.Click("clan.filters");
            // The wheel acts where the pointer is, so the pointer is put on a row of the list
            // before scrolling to the hero's own.
            screen.Point("clan.hero-ysolde");
            screen.Wheel(-30);
            Do(screen, Own, "leave");
            screen.Click("confirm.accept");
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
            Assert.DoesNotContain(["clan.promote", "clan.kick", "clan.edit", "clan.filters", "clan.auto-accept"], id => screen.Has(id));
            screen.Click("clan.greet");
            // The second click comes eight frames after the first, without waiting for the label
            // to change. The count must still end at "2 of 3", and the refusal is met after one
            // more click.
            screen.Frames(8);
            screen.ClickAgain(TestScreen.Centre(screen.Get<GameButton>("clan.greet")));
            screen.Until(() => screen.Shows("Greet (2 of 3)"), "she is greeted");
            screen.Click("clan.greet");
            screen.Until(() => screen.Shows("You have greeted this hero today."), "once is enough");
            screen.Click("warning.accept");
            screen.Click("clan.take");
            screen.Until(() => screen.Shows("Nobody has greeted you yet."), "there is nothing to take");
            screen.Click("warning.accept");

            // Two greetings are taken together: first the names are shown, then the reward, and
            // then the counter is back at 0.
            game.Command("clan greet");
            game.Command("clan greet");
            screen.Until(() => screen.Shows("Take gifts (2)"), "two gifts wait");
            screen.Click("clan.take");
            screen.Until(() => screen.Shows("You were greeted by"), "he learns by whom");
            screen.Click("confirm.accept");
            screen.Click("reward.take");
            screen.Until(() => screen.Shows("Take gifts (0)"), "the gifts are taken");

            game.Command("clan role vice");
            screen.Until(() => screen.Has("clan.filters") && !screen.Has("clan.edit"), "a deputy sees more");
            screen.Point("clan.hero-ysolde");
            screen.Wheel(-30);
            Do(screen, Own, "leave");
            // The role changes while the question about leaving is still open. Waiting for
            // clan.edit makes sure that the client knows of it before the hero confirms, so the
            // old question meets the new role.
            game.Command("clan role admin");
            screen.Until(() => screen.Has("clan.edit"), "meanwhile he leads the clan");
            screen.Click("confirm.accept");
            screen.Until(() => screen.Shows("The leader can neither leave"), "he said he would leave, not that he would end it");
            screen.Click("warning.accept");
            game.Command("clan leave");
            screen.Until(() => !screen.Has("clan.greet") && !screen.Has("menu.clan"), "the window closes, and its button goes");
        });
    }

    [Fact]
    public async Task What_was_lost_or_refused_comes_later()
    {
        await using var game = await PlayedGame.Start("Rowena");
        // The hero joins before play begins, so Enter, which expects a menu without the clan, does
        // not fit this test.
        Assert.Equal("done", game.Command("clan join vice @Rowena"));
        game.Command("refuse /clans/ 500 100");
        game.Play(screen =>
        {
            screen.Until(() => screen.Has("menu.clan"), "the menu offers the clan");
            PlayedGame.AwaitWorld(screen);
            screen.Click("menu.clan");
            // While calls are refused the window stays without its clan; opening it again after
            // mend is what asks anew.
            screen.Frames(100);
            Assert.False(screen.Has("clan.greet"));
            screen.Click("close");
            game.Command("mend");
            screen.Click("menu.clan");
            screen.Until(() => screen.Has("clan.greet"), "the next visit finds it");

            // One member parts and one hero asks, but an event is lost. Starting from 13 (+2), as
            // in the leader's test, that makes 12 (+3), so the missed change has to be fetched as
            // well.
            game.Command("deaf bus 1");
            game.Command("clan part @Rowena");
            game.Command("clan ask @Rowena");
            screen.Until(() => screen.Shows("Members: 12 (+3)"), "what happened in a break is made good");
            // Kept to prove by identity below that the UI scene was not replaced while the
            // questions failed.
            var shown = Project.Current.Scenes.Find(SceneNames.UI);
            game.Command("drop bus");
            screen.Until(() => !PlayedGame.Get<EventManager>().IsConnected, "the line breaks once more");
            // Given after the line has broken, so that the refusals meet the questions asked on
            // reconnection.
            game.Command("refuse /clans/clan- 500 5");
            screen.Until(() => PlayedGame.Get<EventManager>().Reconnection.HasHeld, "it is there again");
            screen.Until(() => screen.Shows("The practice server refuses"), "questions after a break are refused");
            screen.Frames(250);
            game.Command("mend");
            Assert.True(screen.Has("clan.greet") && shown == Project.Current.Scenes.Find(SceneNames.UI)); // he may be writing there

            // The event goes straight to the EventManager and names another clan, so the widgets
            // of the old one must vanish.
            PlayedGame.Get<EventManager>().RecieveData("""{"$type":"HeroEvents.ClanUpdated","clan":{"clanId":"unheard-of","roleId":"vice"}}""");
            screen.Until(() => !screen.Has("clan.greet"), "nothing is left of the clan before");
        });
    }

    /// <summary>
    /// This is the whole id, since Do puts only "clan." before it; RoleOf adds "hero-" itself and
    /// takes the bare name.
    /// </summary>
    private static string Own => QMNet.HeroAPI.HeroId;

    /// <summary>
    /// Single throws when no member has the id, so ask only for heroes who are in the clan.
    /// </summary>
    private static string RoleOf(string id) => Clan.GetMembers().Single(member => member.HeroId == "hero-" + id).RoleId;

    private static void Enter(TestScreen screen, PlayedGame game, string role)
    {
        PlayedGame.AwaitWorld(screen);
        Assert.False(screen.Has("menu.clan"));
        game.Command($"clan join {role}");
        screen.Click("confirm.accept"); // it is welcomed
        screen.Until(() => screen.Has("menu.clan"), "the menu offers the clan");
        screen.Click("menu.clan");
        screen.Until(() => screen.Has("clan.greet"), "the clan is there");
    }

    /// <summary>
    /// The row is clicked first because the buttons act on the chosen hero. The choice outlasts a
    /// promotion, so the demotion above needs no second pick.
    /// </summary>
    private static void Do(TestScreen screen, string hero, string what)
    {
        screen.Click($"clan.{hero}");
        screen.Click($"clan.{what}");
    }
}
