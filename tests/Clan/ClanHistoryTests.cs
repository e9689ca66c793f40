/*
 * Plays the history pages of clan and hero against a practice server in a full game. The tests
 * steer the server with game.Command, partly before the window runs and partly while it does, and
 * read the result from the screen. Server and screen do not keep step, so what depends on an
 * answer is awaited with screen.Until. The first test runs once for each of two languages, the
 * second covers refused answers and a broken line.
 */
using Engine.Widgets;
using Tests.Hud;
using UI.Clans;

namespace Tests.Clan;

/// <summary>What the members read of their clan's past, and the hero of its own, on the practice server.</summary>
public class ClanHistoryTests
{
    [Theory]
    [InlineData("en-US", "Tobiah asks to join", "Rowena has joined the clan", "Gained: 7 gold")]
    [InlineData("ru-RU", "Tobiah просится в клан", "Новый герой в клане: Rowena", "Получено: 7 золота")]
    public async Task What_happens_is_read_at_once(string culture, string asks, string joins, string gains)
    {
        await using var game = await PlayedGame.Start("Rowena");
        game.Command("clan join regular @Rowena");
        game.Command("refuse /log");
        game.Play(screen =>
        {
            PlayedGame.AwaitWorld(screen);
            screen.Until(() => screen.Has("menu.clan"), "the menu is there");
            // Sent before any page is opened; the hero's own log must show this gain further down.
            game.Command("gold 7");
            screen.Frames(60);
            screen.Click("menu.clan");
            Open(screen, "clan.history");
            screen.Until(() => screen.Shows(joins), "what could not be read at first is there on the next visit");
            game.Command("clan ask");
            screen.Until(() => screen.Shows(asks), "it is told at once");
            screen.Click("log.filters");
            // With only sieges let through, the line about the request must vanish; after the
            // window is closed and opened again it must be back.
            screen.Click("clan.log.filter.siege");
            Assert.False(screen.Shows(asks));
            screen.Picture($"clan history {culture}");
            screen.Click("close");
            screen.Click("menu.profile");
            Open(screen, "profile.log");
            Assert.True(screen.Shows(gains));
            screen.Picture($"hero log {culture}");
            screen.Click("close");
            screen.Click("menu.clan");
            Open(screen, "clan.history");
            Assert.True(screen.Shows(asks), "no filter is left");
            screen.Picture($"clan history again {culture}");
        }, culture);
    }

    [Fact]
    public async Task Whoever_reads_far_down_stays_there_when_the_line_breaks()
    {
        await using var game = await PlayedGame.Start("Rowena");
        game.Command("clan join regular @Rowena");
        // One joining and 30 changes of role make the 31 lines awaited below, enough to scroll
        // through.
        for (var i = 0; i < 30; i++) game.Command("clan role regular @Rowena");
        game.Command("refuse /log clan.unknown");
        game.Command("refuse clans/roles clan.unknown 2");
        game.Play(screen =>
        {
            PlayedGame.AwaitWorld(screen);
            screen.Until(() => screen.Has("menu.clan"), "the menu is there");
            screen.Click("menu.clan");
            screen.Until(() => screen.Shows("This clan is gone"), "he is told why there is nobody to see");
            screen.Picture("clan that cannot be had");
            screen.Click("clan.history");
            var log = PlayedGame.Get<ClanLogController>().View;
            screen.Until(() => log.Error != "" && screen.Shows(log.Error), "he is told why there is nothing to read");
            // Leaving the tab and coming back makes the page ask again, and this time the server
            // answers.
            screen.Click("clan.home");
            screen.Click("clan.history");
            screen.Until(() => log.Shown.Count == 31, "there is a long past");
            // The first entry is kept because a different one in its place shows that the log was
            // read again after the break.
            var (lines, before) = (screen.Get<ScrollView>("log.lines"), log.Shown[0]);
            lines.Offset = 500;
            game.Command("deaf bus 1");
            screen.Until(() => log.Shown[0] != before, "it was read anew");
            screen.Frames(3);
            // The entries were replaced, but the place in the list must be the one set before the
            // line broke.
            Assert.Equal(500, lines.Offset);
        });
    }

    private static void Open(TestScreen screen, string tab)
    {
        // The tab exists only once its window is open, so it is awaited before the click; the
        // frames after it let the page appear.
        screen.Until(() => screen.Has(tab), "the window is there");
        screen.Click(tab);
        screen.Frames(3);
    }
}
