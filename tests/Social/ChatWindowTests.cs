/*
 * Plays the chats from the player's side: a practice server takes commands that make others speak
 * or requests fail, and the test clicks, types and waits for what the screen shows. Each test
 * starts its own game, enters the world and then runs as one long story, so a step relies on the
 * chats, badges and open windows that the steps before it have left. Two badges are watched
 * throughout: one counts unread letters, the other the news of the clan. Where something must not
 * happen, the test first waits for a later sign or lets frames pass, and only then looks.
 */
using Chat;
using Engine.Painting;
using Engine.Widgets;
using QM.SceneManagement;
using Tests.Hud;
using UI;
using UI.Social;
using UI.StrategicMap;

namespace Tests.Social;

/// <summary>The window of all chats, on the practice server.</summary>
public class ChatWindowTests
{
    [Fact]
    public async Task One_writes_to_everybody_and_to_one_and_gets_answers()
    {
        await using var game = await PlayedGame.Start("Rowena");
        game.Play(screen =>
        {
            Enter(screen);
            // A stored language that is not on offer has to give way to "en". The scene is loaded
            // again because the choice is read there, and Enter is then needed a second time for
            // the new menu.
            QmCultureInfo.PersistentLocaleId = "xx";
            Project.Get<IScenesManager>().LoadUI();
            screen.Until(() => QmCultureInfo.InitialChatLocale == "en", "a language that is offered no more is forgotten");
            Enter(screen);
            screen.Click("menu.chat");
            screen.Until(() => screen.Shows("You can write from level 3 on."), "he is told from when on he may write");
            // The server raises the level while the chat is open, so the input has to appear
            // without the window being opened anew.
            game.Command("level 3");
            screen.Click("levelup.accept");
            screen.Until(() => screen.Has("chat.region.input"), "now he may");
            Write(screen, "region", "<size=99>42");
            // Were the tag taken for markup, its inside would vanish from the text; finding it
            // shows that the message is drawn as it was typed.
            screen.Until(() => screen.Shows("size=99>42"), "it is seen as it was written");
            // One message is his own, so the second must be an answer. Messages out of sight do
            // not count.
            screen.Until(() => screen.Screen.Desktop.All().Count(w => w.Id == "chat.region.message" && w.IsSeen()) >= 2, "it is answered");
            // When sending fails, a warning comes and the text stays in the input, so that nothing
            // has to be typed again. "mend" then lets requests through once more.
            game.Command("refuse /chats/region");
            Write(screen, "region", "Lost?");
            screen.Click("warning.accept");
            Assert.Equal("Lost?", screen.Get<TextInput>("chat.region.input").Text);
            game.Command("mend");
            screen.Picture("chat region");

            game.Command("say letter Odo Are you there?");
            // The letter raises the badge while the region's chat is open, and opening the letters
            // with Odo brings it back to 0.
            screen.Until(() => screen.Shows("Letters") && Badge == 1, "a letter has come");
            screen.Click("chat.letters");
            screen.Picture("chat contacts");
            screen.Click("heroes.chat.hero-odo");
            screen.Until(() => screen.Shows("Are you there?") && Badge == 0, "it is read");
            // A letter that arrives while its chat is open is read at once, so the badge must stay
            // at 0.
            game.Command("say letter Odo Hello?");
            screen.Until(() => screen.Shows("Hello?") && Badge == 0, "and so is the next one");
            Write(screen, "letters", "Yes");
            // Two letters from Odo, the "Yes" and his answer make four.
            screen.Until(() => screen.Screen.Desktop.All().Count(w => w.Id == "chat.letters.message") == 4, "he answers");
            screen.Picture("chat letters");

            // A click on a message brings up what can be done with its sender; here the oldest one
            // is taken, which is Odo's.
            screen.Click(TestScreen.Centre(screen.Screen.Desktop.All().First(w => w.Id == "chat.letters.message")));
            screen.Click("chat.letters.block");
            screen.Click("warning.accept");
            screen.Until(() => screen.Has("chat.unblock.hero-odo"), "who is blocked is left at once");
            // The order matters: Odo speaks before Maelis, so once her line is shown, his would
            // have come too, and its absence means that he is blocked.
            game.Command("say region Odo Nobody hears me");
            game.Command("say region Maelis But me");
            screen.Click("chat.region");
            screen.Until(() => screen.Shows("But me"), "others are heard");
            Assert.False(screen.Shows("Nobody hears me"));
            screen.Click("chat.letters");
            screen.Click("chat.unblock.hero-odo");
            screen.Until(() => screen.Has("heroes.chat.hero-odo"), "he is forgiven");
            screen.Click("chat.region");
            // Blocking hides messages and does not lose them: what was said meanwhile appears once
            // the sender is unblocked.
            screen.Until(() => screen.Shows("Nobody hears me"), "what he said is there again");
        });
    }

    [Fact]
    public async Task Quiet_lines_follow_the_player_and_miss_nothing()
    {
        await using var game = await PlayedGame.Start("Rowena");
        game.Play(screen =>
        {
            Enter(screen);
            game.Command("clan join");
            screen.Click("confirm.accept"); // it is welcomed
            for (var i = 0; i < 8; i++) game.Command($"say region Odo Line {i} <b>of eight");
            screen.Until(() => screen.Shows("Line 7"), "the common chat is heard");
            Assert.False(screen.Shows("Line 1"));
            screen.Picture("chat lines");
            game.Command("say clan Ysolde Welcome");
            // The lines still show the region, so the clan's message goes unseen and has to be
            // counted.
            screen.Until(() => PlayedGame.Get<ClanChatBadge>().Count == 1, "the clan has something to tell");
            screen.Click("menu.chat");
            screen.Click("chat.clan");
            screen.Until(() => screen.Shows("Welcome") && PlayedGame.Get<ClanChatBadge>().Count == 0, "it is read");
            screen.Press(Microsoft.Xna.Framework.Input.Keys.Escape);
            // After the window is closed, the lines show the chat that was opened last, here the
            // clan's instead of the region's.
            screen.Until(() => screen.Shows("Welcome") && !screen.Shows("Line 7"), "the lines follow");
            game.Command("say clan Ysolde Sit down");
            screen.Until(() => screen.Shows("Sit down"), "they go on");
            // The lines now show the clan's chat with nothing above them, so they count as reading
            // and the badge stays at 0.
            Assert.Equal(0, PlayedGame.Get<ClanChatBadge>().Count);

            game.Command("say region:ru Odo Привет");
            screen.Click("menu.chat");
            screen.Click("chat.region");
            // One key down picks the next language. This changes the chat on show and also the
            // language that is stored for the next time.
            screen.Get<DropDown>("chat.locale.choice").OnKey(Microsoft.Xna.Framework.Input.Keys.Down);
            screen.Until(() => screen.Shows("Привет") && !screen.Shows("Line 7"), "another language is another chat");
            Assert.Equal("ru", QmCultureInfo.InitialChatLocale);
            // Said in "en" while "ru" is open. On the way back both the old line and the new one
            // must be there, so neither a stale list nor an empty one will do.
            game.Command("say region:en Odo Meanwhile");
            screen.Get<DropDown>("chat.locale.choice").OnKey(Microsoft.Xna.Framework.Input.Keys.Up);
            screen.Until(() => screen.Shows("Line 7") && screen.Shows("Meanwhile"), "and back, with what was said meanwhile");

            // The connection is broken before the clan speaks, and the message still has to reach
            // the badge afterwards, though it could not be pushed at that moment.
            game.Command("deaf bus 1");
            game.Command("say clan Ysolde Supper @Rowena");
            screen.Until(() => PlayedGame.Get<ClanChatBadge>().Count == 1, "a break hides no news of the clan");
            screen.Click("chat.clan");
            screen.Until(() => screen.Shows("Supper") && PlayedGame.Get<ClanChatBadge>().Count == 0, "it is read");
            screen.Click("chat.letters");
            // Switching the toggler off stands for a battle, when the UI is away. The message is
            // heard, yet nobody has seen it, so it counts as unread.
            UIManager.GetComponent<UIToggler>()!.Disable();
            game.Command("say clan Ysolde Victory? @Rowena");
            screen.Until(() => PlayedGame.Get<ClanChatBadge>().Count == 1, "it is heard during a battle");
            UIManager.GetComponent<UIToggler>()!.Enable();
            // Nothing is expected to change here, so there is no sign to wait for; the frames give
            // a wrong reading time to show itself.
            screen.Frames(50);
            Assert.Equal(1, PlayedGame.Get<ClanChatBadge>().Count); // The lines are beneath the window, and read nothing for him.
            screen.Click("chat.clan");
            screen.Click("close");

            game.Command("deaf bus 1");
            game.Command("say clan Ysolde Soup? @Rowena");
            game.Command("say letter Odo Psst @Rowena");
            // Both ways are checked after one break: the lines fetch the clan's message, and the
            // badge learns of the letter.
            screen.Until(() => screen.Shows("Soup?") && Badge == 1, "what was said in a break comes later");

            UIManager.GetComponent<UIToggler>()!.Disable();
            game.Command("say clan Ysolde Still there? @Rowena");
            // The message arrives while the lines are switched off, and they must catch up with it
            // when they come back.
            screen.Frames(50);
            UIManager.GetComponent<UIToggler>()!.Enable();
            screen.Until(() => screen.Shows("Still there?"), "what was said during a battle is there after it");
            Project.Get<IGameSettings>().EnableChatMessageShow = false;
            Assert.False(screen.Has("hud.chat"));
            // He leaves the clan while the lines are hidden by the setting. When they return, they
            // may not hold on to the clan's chat, and fall back to the region's.
            game.Command("clan leave @Rowena");
            Project.Get<IGameSettings>().EnableChatMessageShow = true;
            screen.Until(() => screen.Shows("Line 7"), "without a clan the common chat is back");
        });
    }

    [Fact]
    public async Task Who_is_looked_at_is_written_to_invited_and_kept_in_mind()
    {
        await using var game = await PlayedGame.Start("Rowena");
        game.Play(screen =>
        {
            Enter(screen);
            game.Command("clan join");
            screen.Click("confirm.accept"); // it is welcomed
            game.Command("say letter Odo <b>Well?");
            game.Command("say region Lisbet Soup is ready");
            screen.Click("menu.chat");
            screen.Click("chat.letters");
            screen.Until(() => screen.Has("heroes.profile.hero-odo"), "who has written is known");
            // The first request for the profile fails and the second goes through. After the
            // failure the profile stays shut, and the same button must work again.
            game.Command("refuse /profile 500 1");
            screen.Click("heroes.profile.hero-odo");
            screen.Frames(100);
            Assert.False(screen.Has("user.message"));
            screen.Click("heroes.profile.hero-odo");
            screen.Until(() => screen.Has("user.invite") && screen.Shows("Place by level"), "all is known of him");
            screen.Picture("profile stranger");
            screen.Click("user.invite");
            screen.Click("user.favorite");
            screen.Until(() => screen.Shows("From favourites"), "he is a favourite");
            // One invitation is enough: the button stays in its place but can no longer be
            // pressed.
            Assert.False(screen.Get<GameButton>("user.invite").Enabled);
            screen.Click("user.message");
            // The invitation also stands as a letter in the chat with him, which is how the test
            // knows that it was sent.
            screen.Until(() => screen.Shows("Letters with Odo") && screen.Shows("Join our clan!"), "the letters with him open, and he was invited");
            screen.Click("back");
            screen.Until(() => screen.Shows("Favourites"), "he stands among the favourites");

            screen.Click("chat.region");
            screen.Until(() => screen.Shows("Soup is ready"), "she has spoken");
            // The people of the region talk on meanwhile.
            screen.Click(TestScreen.Centre(screen.Screen.Desktop.All().OfType<RichLabel>().First(label => label.Text.Contains("Soup is ready") && label.IsSeen())));
            screen.Click("chat.region.profile");
            screen.Until(() => screen.Has("user.clan") && screen.Shows("Lucerna"), "she is of the same clan");
            // Lisbet belongs to the player's own clan, so there is nothing to invite her to.
            Assert.False(screen.Has("user.invite"));
            screen.Picture("profile clanmate");
            screen.Click("user.clan");
            screen.Until(() => screen.Has("clan.greet"), "the clan opens");
            // No member is chosen yet when the clan opens, so there is no profile to lead to;
            // choosing Ysolde makes the button work.
            Assert.False(screen.Get<GameButton>("clan.open-profile").Enabled);
            screen.Click("clan.hero-ysolde");
            screen.Click("clan.open-profile");
            screen.Until(() => screen.Has("user.duel") && screen.Shows("Ysolde"), "from there one sees the others");
        });
    }

    [Fact]
    public async Task The_map_leads_to_a_hero_too()
    {
        await using var game = await PlayedGame.Start("Rowena");
        game.Play(screen =>
        {
            Enter(screen);
            UIManager.GetComponent<ScoutDialog>()!.Show("hero-maelis", "Maelis", PictureTable.Unknown, 0, isBot: false);
            screen.Click("scouting.profile");
            screen.Until(() => screen.Has("user.duel") && screen.Shows("Maelis"), "all is known of her");
            UIManager.Close();
            screen.Resize(1920, 1080);
            // Given the player's own ids, the window offers only a button to close it where others
            // get a duel.
            UIManager.GetComponent<UserInfoWindow>()!.Show(QMNet.UserAPI.userId, QMNet.HeroAPI.HeroId, "Rowena");
            screen.Until(() => screen.Has("user.ok"), "nobody challenges himself");
            Assert.False(screen.Has("user.duel"));
            screen.Frames(30);
            screen.Picture("profile own");

            UIManager.Close();
            var hero = PlayedGame.Get<Player.IHeroStateHolder>();
            // With this race the hero counts as still being in the tutorial, and the window gives
            // the reason in place of what it would offer otherwise.
            hero.Identity = hero.Identity with { Race = "super-hero" };
            UIManager.GetComponent<UserInfoWindow>()!.Show("user-maelis", "hero-maelis", "Maelis");
            screen.Until(() => screen.Shows("once your own story begins"), "in the tutorial one hears why not");
        }, isWhole: true);
    }

    /// <summary>
    /// Read from the badge at each use, so a wait that names it sees the count change.
    /// </summary>
    private static int Badge => PlayedGame.Get<PrivateChatBadge>().Count;

    /// <summary>
    /// The room is part of the ids: "region" leads to chat.region.input and chat.region.send. That
    /// chat must be on show; the click gives the input the focus that the typing needs.
    /// </summary>
    private static void Write(TestScreen screen, string room, string text)
    {
        screen.Click($"chat.{room}.input");
        screen.Type(text);
        screen.Click($"chat.{room}.send");
    }

    /// <summary>
    /// Leaves the player in the world with the menu ready, since the tests go on by clicking in it.
    /// It has to be called again when the scene has been loaded anew.
    /// </summary>
    private static void Enter(TestScreen screen)
    {
        PlayedGame.AwaitWorld(screen);
        screen.Until(() => screen.Has("menu.chat"), "the menu is there");
    }
}
