/*
 * Plays the main interface over empty scenes and checks what surrounds the dialogs: the hero's
 * numbers, the menu, badges, side windows and error messages. Most tests start a PlayedGame, wait
 * for the world, then change something by a server command or a click and let frames pass until
 * the screen shows it. The starting hero has 600 gold and 500 crystals, which the expected sums
 * build on. Only the share of the experience ring is checked without a game.
 */
using Autofac;
using Engine.Widgets;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Input;
using Player;
using QM.SceneManagement;
using Quillmere.Shell;
using UI;
using static Engine.Widgets.Ui;

namespace Tests.Hud;

public class HudTests
{
    /// <summary>
    /// The two cultures differ in how they group digits: a comma in one, a no-break space in the
    /// other, which is written as an escape because it looks like a plain space.
    /// </summary>
    [Theory, InlineData("en-US", "3,000"), InlineData("ru-RU", "3\u00A0000")]
    public async Task What_the_server_gives_is_seen_at_once(string culture, string gold)
    {
        // The name mixes Cyrillic letters with markup tags. It has to appear as typed, so the
        // check below looks for its escaped form.
        await using var game = await PlayedGame.Start("Ро<b>вена");
        game.Play(screen =>
        {
            PlayedGame.AwaitWorld(screen);
            screen.Until(() => screen.Shows(culture == "en-US" ? "Elderwood" : "Старолесье"), "the place has its name");
            var leadership = culture == "en-US" ? "435 / 1,200" : "435 / 1\u00A0200";
            Assert.All([Markup.Escape("Ро<b>вена"), leadership, "600", "500"], text => Assert.True(screen.Shows(text), text));

            // Looks the label up by its text on each call, so it finds something only while
            // exactly one label shows the expected sum.
            RichLabel Number() => screen.Screen.Desktop.All().OfType<RichLabel>().Single(l => l.Text == gold);
            // 600 + 2400 makes the 3,000 that is expected.
            game.Command("gold 2400");
            screen.Until(() => screen.Shows(gold), "there is more gold");
            Assert.NotNull(Number().Colour);
            // One up and one down lead back to the same sum, so that Number can find the label
            // again and the end of the colouring can be seen after further changes.
            game.Command("gold 1");
            game.Command("gold -1");
            screen.Frames(50); // for so long the number is coloured
            screen.Until(() => screen.Shows(gold) && Number().Colour == null, "gold has its own colour again");

            game.Command("experience 25");
            screen.Until(() => screen.Get<Ring>("hud.experience").Share == .25f, "the ring grows");
            Assert.NotEqual(0, screen.Get<Ring>("hud.experience").Glow);
            // The command adds levels: 1 + 11 gives the 12 that is awaited.
            game.Command("level 11");
            screen.Until(() => screen.Shows("12") && screen.Shows(culture == "en-US" ? "Level 12" : "Уровень 12"), "the level is told");
            screen.Click("levelup.accept");
            screen.Picture("hud-" + culture);
            var bag = PlayedGame.Get<IHeroBag>();
            var things = bag.BagContents.Count();
            // While this message has its turn both things arrive, so they must be gathered into
            // one message with the count 2.
            Project.Get<INotifier>().Notify("Something else is told first");
            game.Command("thing ring-copper");
            game.Command("thing cloak-wool");
            screen.Until(() => bag.BagContents.Count() == things + 2, "both things are there");
            screen.Until(() => screen.Shows(culture == "en-US" ? "Things: 2" : "Вещей: 2"), "both things are told of at once");
        }, culture);
    }

    [Fact]
    public async Task What_happened_while_the_line_was_down_is_not_missed()
    {
        await using var game = await PlayedGame.Start("Rowena");
        game.Play(screen =>
        {
            PlayedGame.AwaitWorld(screen);
            // Gold and crystals are given while the line is cut, so these changes cannot come as
            // ordinary news. The totals 600 + 2400 and 500 + 700 must be right all the same.
            game.Command("drop bus");
            game.Command("gold 2400 @Rowena");
            game.Command("crystals 700 @Rowena");
            screen.Until(() => screen.Shows("3,000") && screen.Shows("1,200"), "the purse is right again");
            PlayedGame.AwaitWorld(screen);
            game.Command("gold 1");
            // One more coin must make 3,001; news handled twice after the reconnection would add
            // it twice.
            screen.Until(() => screen.Shows("3,001"), "the line is up, and heard once");
        });
    }

    [Theory]
    [InlineData("refuse /units", "(2003)")]
    [InlineData("rubbish /resources", "(2004)")]
    [InlineData("refuse /talents", "(2007)")]
    [InlineData("empty /lang", "(2000)")]
    public async Task Without_a_catalogue_the_way_leads_back_and_the_code_is_told(string fault, string code)
    {
        await using var game = await PlayedGame.Start("Rowena");
        // The fault has to be set before Play, because the catalogues are asked for once the
        // interface loads. AwaitWorld cannot be used here, since it demands all of them.
        game.Command(fault);
        game.Play(screen =>
        {
            screen.Until(() => screen.Shows(code), "the error is told");
            screen.Frames(100); // nothing may cover it later
            screen.Picture("hud-error");
            screen.Click("error.back");
            screen.AwaitScene(SceneNames.StartScreen);
        });
    }

    [Fact]
    public async Task A_battle_has_the_screen_for_itself()
    {
        await using var game = await PlayedGame.Start("Rowena");
        game.Play(screen =>
        {
            screen.Click("menu.settings");
            Assert.True(screen.Shows("Music"));
            // Disabling hides the open dialog and the interface around it alike, and enabling
            // brings the hero's name back.
            UIManager.GetComponent<UIToggler>()!.Disable();
            screen.Frames(2);
            Assert.False(screen.Shows("Music") || screen.Shows("Rowena"));
            UIManager.GetComponent<UIToggler>()!.Enable();
            screen.Frames();
            Assert.True(screen.Shows("Rowena"));
        });
    }

    [Fact]
    public async Task What_stands_beside_the_dialogs_is_closed_before_the_game_and_outlives_a_battle()
    {
        await using var game = await PlayedGame.Start("Rowena");
        game.Play(screen =>
        {
            PlayedGame.AwaitWorld(screen);
            var talk = Project.Current.Scenes.Find(SceneNames.UI)!.Root.Children.Single(part => part.Name == "hud").Add(new Talk());
            // Resolved only so that the handler exists; its value is not needed.
            Project.Get<BackButtonHandler>();
            talk.Show();
            Assert.True(screen.Shows("Well met"));
            UIManager.Push("settings");
            screen.Frames(2);
            // Escape closes one layer at a time: first the dialog, then the side window, and only
            // when both are gone does it ask about quitting. The battle in between hides the side
            // window without closing it.
            screen.Press(Keys.Escape);
            Assert.True(UIManager.GetCurrentDialog() == null && talk.IsShowing);
            var toggler = UIManager.GetComponent<UIToggler>()!;
            toggler.Disable();
            Assert.False(screen.Shows("Well met"));
            toggler.Enable();
            Assert.True(screen.Shows("Well met"));
            screen.Press(Keys.Escape);
            Assert.False(talk.IsShowing || screen.Shows(I18N.Instance.GetString("warning.quitting.game")));
            screen.Press(Keys.Escape);
            Assert.True(screen.Shows(I18N.Instance.GetString("warning.quitting.game")));
        });
    }

    private sealed class Talk : SideWindow
    {
        protected override Myra.Graphics2D.UI.Widget Build() => Text("Well met");
    }

    [Fact]
    public async Task The_menu_has_room_for_all_that_can_be_opened()
    {
        await using var game = await PlayedGame.Start("Rowena");
        game.Play(screen =>
        {
            PlayedGame.AwaitWorld(screen);
            screen.Resize(960, 540);
            var doors = PlayedGame.Get<Doors>();
            // Fills the menu up to every known id on a small screen, which is the tightest case.
            // The added doors do nothing when opened, so the click on "chests" below must reach a
            // door the game itself provided.
            foreach (var id in MainMenu.Ids.Except(doors.All.Select(door => door.Id))) doors.Add(id, () => { }, new() { Count = 3 });
            screen.Frames(80);
            screen.Picture("hud-menu");
            Point Place(string id) => TestScreen.Centre(screen.Get<GameButton>($"menu.{id}"));
            Assert.True(Place("clan").X > 960 / 3); // the chat has its corner
            var chests = Place("chests");
            // A door that is no longer offered must not make its neighbours move.
            doors.All.Single(door => door.Id == "clan").IsOffered = false;
            screen.Frames(2);
            Assert.Equal(chests, Place("chests"));
            screen.Click("menu.chests");
            Assert.Equal("chests", UIManager.GetCurrentDialog()?.Id);
        });
    }

    [Fact]
    public async Task News_are_counted_on_the_button_and_hop()
    {
        await using var game = await PlayedGame.Start("Rowena");
        game.Play(screen =>
        {
            PlayedGame.AwaitWorld(screen);
            var (news, tab) = (UIManager.GetComponent<SettingsDialogWrapper>()!.News, new Badge());
            var mark = screen.Get<GameButton>("menu.settings").Parent.GetChildren().OfType<CountBadge>().Single();
            // The button's mark takes its number from badges hung beneath the dialog's news, and
            // stays hidden while they count nothing.
            news.AddChild(tab);
            Assert.False(mark.Visible);
            UIManager.GetComponent<UIToggler>()!.Disable();
            tab.Count = 37;
            // Checked on every one of 50 frames, because a hop is brief and a single look could
            // miss it. Nothing may move while the interface is disabled.
            for (var i = 0; i < 50; i++, screen.Frames()) Assert.Equal(0, mark.Top);
            UIManager.GetComponent<UIToggler>()!.Enable();
            screen.Until(() => mark.Top < 0, "the mark hops");
            tab.SetState(isGood: false);
            screen.Frames(60); // the loading screen fades
            screen.Picture("hud-news");
            Assert.True(screen.Shows("37"));
            tab.Count = 0;
            // The mark disappears at once, without a frame in between, yet the hop still has to
            // run out so that it ends at its resting height.
            Assert.False(mark.Visible);
            screen.Until(() => mark.Top == 0, "the mark rests");
        });
    }

    /// <summary>
    /// The share is the experience gained since the lower bound over the width of the level: (150 -
    /// 100) / (300 - 100) = .25. It is held between 0 and 1, and a level without width gives 0
    /// instead of a division by zero.
    /// </summary>
    [Theory]
    [InlineData(100, 300, 100, 0)]
    [InlineData(100, 300, 150, .25f)]
    [InlineData(100, 300, 50, 0)]
    [InlineData(100, 300, 900, 1)]
    [InlineData(300, 300, 300, 0)]
    public void The_ring_shows_a_share(long lower, long upper, long experience, float share) =>
        Assert.Equal(share, HeroBar.Share(new() { ExperienceLower = lower, ExperienceUpper = upper, Experience = experience }));
}
