/*
 * Walks through the ratings of heroes, clans and peoples as a player would, against a practice
 * server that can be told to answer late or refuse. The tests open the ratings from the menu,
 * compare the tables' own data with what is on the screen, and follow the lines to profiles, clans
 * and letters. Each runs in two cultures, and its steps build on one another.
 */
using Engine.Widgets;
using Tests.Hud;
using UI;
using UI.Ratings;

namespace Tests.Social;

/// <summary>The ratings, on the practice server.</summary>
public class RatingWindowTests
{
    [Theory]
    [InlineData("en-US", "Azazir")]
    [InlineData("ru-RU", "Azazir")]
    public async Task Heroes_stand_in_their_places_and_lead_to_their_profiles(string culture, string first)
    {
        await using var game = await PlayedGame.Start("<b>Rowena");
        game.Play(screen =>
        {
            Enter(screen);
            // 31 is the player's own place, far outside the first ten, so it stands among the
            // additional lines.
            Until(screen, "rating.31", "the own hero stands far below");
            Assert.Equal(first, Table.TableLines[0]?.heroName);
            // The name contains a tag, which has to be seen as text and not be taken for markup.
            Assert.True(screen.Shows("b>Rowena"));
            screen.Frames(20);
            screen.Picture($"ratings heroes {culture}");
            screen.Click("ratings.by.Wins");
            screen.Until(() => Table.TableLines[0] is { victories: > 120 }, "others lead there");

            // The slow answer of the one comes after that of the other.
            game.Command("slow /rating/pvp? 1");
            screen.Click("ratings.by.Fights");
            screen.Click("ratings.by.Level");
            screen.Until(() => Table.TableLines[0]?.heroName == first, "the last choice counts");
            // Gives the late answer for the fights time to arrive; it must not overwrite the table
            // by level that was chosen after it.
            screen.Frames(100);
            Assert.Equal(first, Table.TableLines[0]?.heroName);

            game.Command("refuse /rating/ 500");
            screen.Click("ratings.by.Fights");
            screen.Until(() => !Table.IsWaiting, "it fails");
            // A failed request leaves an empty table instead of the lines of the last choice,
            // which would stand under the wrong heading. A click on an empty line must then do
            // nothing.
            Assert.Null(Table.TableLines[0]);
            Assert.False(screen.Has("rating.31"));
            screen.Click("rating.1"); // nobody
            game.Command("mend");
            // The same choice is clicked again, and it has to send a new request although it is
            // already the chosen one.
            screen.Click("ratings.by.Fights");
            Until(screen, "rating.31", "the next try finds them");

            screen.Click("rating.4");
            Until(screen, "user.duel", "all is known of him");
            screen.Click("back");
            // The own line leads to the own profile, which is known by the button that closes it.
            screen.Click("rating.31");
            Until(screen, "user.ok", "and of oneself");
        }, culture);
    }

    [Theory]
    [InlineData("en-US")]
    [InlineData("ru-RU")]
    public async Task Clans_and_peoples_are_compared_too(string culture)
    {
        await using var game = await PlayedGame.Start("Rowena");
        game.Play(screen =>
        {
            Enter(screen);
            UIManager.Push<ClanRatingTable>();
            Until(screen, "ratings.clan-lucerna", "others lead to the clans");
            var clans = UIManager.GetComponent<ClanRatingTable>()!;
            // The hero has no clan and has asked none, so no line is marked.
            Assert.DoesNotContain(clans.Lines!, clans.IsMarked);
            screen.Click("ratings.clan-lucerna");
            Until(screen, "clan-info.request", "it is seen from outside");
            screen.Click("clan-info.request");
            screen.Until(() => clans.Lines!.Any(clans.IsMarked), "who is asked is marked");
            // Taken before the hero joins, to be compared with the count afterwards. Single also
            // fails if more than one clan is marked.
            var members = clans.Lines!.Single(clans.IsMarked).members;
            game.Command("clan join");
            Until(screen, "confirm.accept", "the hero is taken in");
            screen.Click("confirm.accept");
            screen.Click("back");
            // The table must be fetched again on the way back: with the old lines the count would
            // lack the new member.
            screen.Until(() => clans.Lines!.Single(clans.IsMarked).members == members + 1, "whoever comes back to the clans sees them as they are now");
            Assert.Equal("clan-lucerna", clans.Lines!.Single(clans.IsMarked).clanId);
            screen.Frames(20);
            screen.Picture($"ratings clans {culture}");

            screen.Click("ratings.races");
            Until(screen, "ratings.hero-halvard", "the first people is chosen");
            screen.Frames(20);
            screen.Picture($"ratings races {culture}");
            var races = UIManager.GetComponent<RaceRatingsTable>()!;
            // Remembered because a failure may clear only the members of the chosen people; the
            // list of peoples and their points must outlast it.
            var points = races.Races.Single(race => race.raceId == "orc").dominance;
            game.Command("refuse /races/orc 500");
            screen.Click("ratings.orc");
            screen.Until(() => !races.IsWaiting, "it fails");
            Assert.Equal((null, points), (races.Members, races.Races.Single(race => race.raceId == "orc").dominance));
            screen.Click("ratings.elf");
            Until(screen, "ratings.hero-ysolde", "others are told of");
            screen.Click("ratings.hero-ysolde");
            Until(screen, "user.message", "she can be written to");
            screen.Click("user.message");
            screen.Until(() => screen.Has("back") && screen.Shows("Ysolde"), "the letters with her open");
        }, culture);
    }

    /// <summary>
    /// Looked up at each use, so the ratings have to be open by then.
    /// </summary>
    private static RatingTable Table => UIManager.GetComponent<RatingTable>()!;

    private static void Enter(TestScreen screen)
    {
        PlayedGame.AwaitWorld(screen);
        screen.Click("menu.ratings");
    }

    /// <summary>
    /// Waits until a widget with this id is there; the last argument says what was awaited.
    /// </summary>
    private static void Until(TestScreen screen, string id, string what) => screen.Until(() => screen.Has(id), what);
}
