/*
 * Plays through the ways into a clan with clicks and typing in a running game: founding one,
 * asking, taking the request back, being turned down and being taken in. Each game test starts a
 * PlayedGame and hands Play a script, in which Command steers the server's side and Until waits
 * for the screen or the hero's data to follow. A refusal set by Command matters to later steps
 * until it is mended, so the order of the steps counts. The table of titles at the end needs no
 * game.
 */
using Engine.Painting;
using Engine.Widgets;
using Player;
using Tests.Hud;
using UI;
using UI.Clans;
using UI.Ratings;

namespace Tests.Clan;

/// <summary>A hero without a clan finds one, on the practice server.</summary>
public class ClanSearchTests
{
    /// <summary>
    /// Looked up at each reading, so that an assertion sees the hero's clan as it is at that
    /// moment.
    /// </summary>
    private static PlayerClanInfo Own => PlayedGame.Get<IHeroStateHolder>().Clan.ClanInfo;

    [Fact]
    public async Task A_hero_founds_a_clan_once_it_can_pay()
    {
        await using var game = await PlayedGame.Start("Rowena");
        // The clan button is missing below level 2, as GrowUp checks, and the script begins with a
        // click on it.
        game.Command("level 2 @Rowena");
        game.Play(screen =>
        {
            PlayedGame.AwaitWorld(screen);
            screen.Frames(150);
            screen.Click("menu.clan");
            screen.Until(() => screen.Has("no-clan.create"), "the ways to a clan are shown");
            screen.Frames(30);
            screen.Picture("clan none");
            screen.Click("no-clan.create");
            // Without a title there is nothing to found, so the button is off. Lack of crystals
            // does not turn it off: the click further down is answered with a warning.
            Assert.False(screen.Get<GameButton>("found.create").Enabled);
            screen.Click("found.title");
            screen.Type("<b>Aurora</b>");
            screen.Picture("clan new");
            screen.Click("found.create");
            screen.Until(() => screen.Shows("not have enough crystals"), "it is told what is missing");
            screen.Click("warning.accept");
            Assert.False(Own.IsInClan);

            // Finds the price as the last label inside the button, so a label added after it would
            // break this.
            var price = screen.Get<GameButton>("found.create").GetChildren(true).OfType<RichLabel>().Last();
            Assert.Equal(Tone.Bad, price.Colour);
            game.Command("crystals 1000");
            // The crystals reach the dialog some time after the command, so the colour cannot be
            // checked at once.
            screen.Until(() => UIManager.GetComponent<ClanCreationDialog>()!.CanPay, "the hero can pay");
            // The label was fetched while the hero was poor, so the same label must change its
            // colour while the dialog stays open.
            Assert.Null(price.Colour);
            game.Command("refuse /clans 400 100");
            screen.Click("found.create");
            screen.Until(() => screen.Shows("The practice server refuses this call."), "it is refused");
            // A refusal leaves the dialog open, and the second try below goes on from there.
            Assert.True(screen.Has("found.create"));
            game.Command("mend");
            screen.Click("found.create");
            screen.Until(() => screen.Has("confirm.accept"), "it is congratulated");
            Assert.True(Own.IsAdmin);
            screen.Picture("clan founded");
            var toggler = UIManager.GetComponent<UIToggler>()!;
            // Hides the windows while the congratulation is still unread. It must come back with
            // them instead of being lost.
            toggler.Disable();
            Assert.False(screen.Has("confirm.accept"));
            toggler.Enable();
            screen.Until(() => screen.Has("confirm.accept"), "it reads that after the battle which hid it");
            screen.Click("confirm.accept");
            screen.Click("menu.clan");
            // The title was typed with tags, so the screen has to hold its escaped form.
            screen.Until(() => screen.Shows(Markup.Escape("<b>Aurora</b>")) && screen.Shows("Members: 1"), "it leads its clan");
            screen.Frames(60);
            // Checked only after a wait, since a second congratulation could come late.
            Assert.False(screen.Has("confirm.accept"));

            // The answer may also come before the server tells who leads the clan.
            game.Command("clan leave");
            // Waits for both the data and the window, which need not change in the same frame.
            screen.Until(() => !Own.IsInClan && !screen.Has("clan.greet"), "the clan is gone");
            UIManager.Push<ClanCreationDialog>();
            Assert.Equal("", screen.Get<TextInput>("found.title").Text);
            var clans = UIManager.Push<ClanRatingTable>()!;
            screen.Until(() => clans.Lines != null, "the clans are compared");
            // The clan that its only member has just left must not turn up among the rated ones.
            Assert.DoesNotContain(clans.Lines!, clan => clan.members == 0);
            // Opened while the hero has no clan; the window must turn to the clan by itself once
            // the hero joins.
            UIManager.Push("clan");
            game.Command("clan join admin");
            screen.Click("confirm.accept");
            screen.Until(() => screen.Has("clan.greet"), "the open window shows the clan");
            screen.Frames(60);
            Assert.False(screen.Has("confirm.accept"));
        });
    }

    [Fact]
    public async Task A_hero_asks_a_clan_thinks_better_of_it_and_is_taken_in_by_another()
    {
        await using var game = await PlayedGame.Start("Rowena", pace: 10);
        game.Play(screen =>
        {
            GrowUp(screen, game);
            Show("clan-lucerna");
            screen.Until(() => screen.Shows("Ysolde"), "the clan is there");
            screen.Picture("clan other");
            game.Command("refuse /request");
            screen.Click("clan-info.request");
            // Waits for the button too, because a click while it is still off would be lost.
            screen.Until(() => screen.Shows("The practice server refuses this call.") && screen.Get<GameButton>("clan-info.request").Enabled, "it can try again");
            game.Command("mend");
            screen.Click("clan-info.request");
            screen.Frames(8);
            // The same button asks and takes back, so a quick second click would undo the request
            // if it counted.
            screen.ClickAgain(TestScreen.Centre(screen.Get<GameButton>("clan-info.request")));
            screen.Until(() => screen.Shows("Your request awaits an answer."), "it is asked");
            screen.Frames(30);
            Assert.True(Own.IsRequest, "the second half of a double click takes nothing back");
            screen.Click("clan-info.request");
            screen.Until(() => screen.Shows("Ask to join"), "and no longer");
            Assert.False(Own.IsRequest);

            Show("clan-silva");
            // Called without waiting for clan-silva, so two answers are on their way; the later
            // choice must win whichever comes first.
            Show("clan-umbra");
            screen.Until(() => screen.Shows("Umbra"), "the one chosen last is shown");
            screen.Click("clan-info.request");
            screen.Until(() => screen.Shows("The clan has not taken you in."), "it is turned down");
            // The next wait looks for the same words and would be met at once by the old message.
            screen.Until(() => !screen.Shows("The clan has not taken you in."), "that is read");
            game.Command("deaf bus 2");
            screen.Click("clan-info.request");
            screen.Until(() => screen.Shows("The clan has not taken you in."), "it is turned down again, in a break of the line");
            Assert.True(screen.Get<GameButton>("clan-info.request").Enabled);

            Show("clan-silva");
            screen.Until(() => screen.Shows("Faelan"), "another one is shown");
            screen.Click("clan-info.request");
            screen.Until(() => screen.Shows("Your request awaits an answer."), "that is asked, too");
            // The line goes deaf after the request was heard but before the answer, so the hero
            // has to learn of its admission in another way than by the message.
            game.Command("deaf bus 1");
            screen.Until(() => screen.Has("confirm.accept"), "it is welcomed, though nobody heard the answer");
            Assert.Equal("clan-silva", Own.ClanId);
            screen.Click("confirm.accept");
            // The window of the clan stays open behind the welcome, and a member has nothing more
            // to ask there.
            Assert.False(screen.Get<GameButton>("clan-info.request").Enabled);

            Show("clan-silva");
            screen.Until(() => screen.Has("clan.greet"), "its own clan it sees from within");
            Show("unheard-of");
            screen.Until(() => screen.Shows("This clan is gone."), "there is no such clan");
        });
    }

    /// <summary>
    /// Spaces at the ends do not count: "  Al  " is as long as Aurora but has two letters. Twenty
    /// characters pass and twenty-one do not. What reads as a number is refused, also with an
    /// exponent or a comma, while "Infinity" counts as a word.
    /// </summary>
    [Theory]
    [InlineData("Aurora", true)]
    [InlineData("  Al  ", false)]
    [InlineData("      ", false)]
    [InlineData("12345", false)]
    [InlineData("1e5", false)]
    [InlineData("-2,5", false)]
    [InlineData("Infinity", true)]
    [InlineData("Twenty letters stand", true)]
    [InlineData("Twenty-one letters do", false)]
    public void A_title_is_a_word_of_some_length(string title, bool isOne) => Assert.Equal(isOne, ClanCreationDialog.IsTitle(title));

    /// <summary>
    /// Goes through the dispatcher, which shows a foreign clan from outside and the hero's own from
    /// within.
    /// </summary>
    private static void Show(string clan) => UIManager.GetComponent<ClanDispatcher>()!.ShowInfoWindow(clan);

    private static void GrowUp(TestScreen screen, PlayedGame game)
    {
        PlayedGame.AwaitWorld(screen);
        // Checked first, so that the button's presence later is due to the new level.
        Assert.False(screen.Has("menu.clan"));
        game.Command("level 2");
        screen.Click("levelup.accept");
        // Also waits until the level-up window is gone, so that it does not stand in the way of
        // what follows.
        screen.Until(() => screen.Has("menu.clan") && !screen.Has("levelup.accept"), "clans are open to it");
    }
}
