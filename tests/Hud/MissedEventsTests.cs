/*
 * Cuts the line to the server, lets something happen to the hero, and waits until the interface
 * knows of it after reconnecting. The local function Lose does this for one kind of news after
 * another within a single game, so each loss starts from the state the previous ones left. The
 * hero begins in a city, and wood is put on the market first, so that there is a lot that can be
 * sold.
 */
using Player;
using QM.SceneManagement;
using QMNet;
using QMStore;
using UI;

namespace Tests.Hud;

/// <summary>One of each kind of news is lost with the line that should have brought it.</summary>
public class MissedEventsTests
{
    [Fact]
    public async Task What_was_told_to_a_broken_line_is_known_once_it_is_back()
    {
        await using var game = await PlayedGame.Start("Rowena", isInCity: true);
        game.Play(screen =>
        {
            screen.Until(() => Project.Current.Scenes.IsLoaded(SceneNames.City) && PlayedGame.Get<IHeroGacha>().Gachas is [_, ..], "the hero is in the city, and has chests");
            game.Command("resource wood 5");
            screen.Until(() => PlayedGame.Get<IHeroResources>().Resources.GetValueOrDefault("wood") >= 5, "there is wood");
            PlayedGame.Get<StorageStateActionCreatorGenerators>().SellResourceFromBag("wood", 5, 10, "gold");
            screen.Until(() => PlayedGame.Get<HeroMarket>().Lots.Count == 1, "it is on offer");

            Lose("lot sold", () => PlayedGame.Get<HeroMarket>().Lots.Count == 0);
            Lose("chest royal", () => PlayedGame.Get<IHeroGacha>().Gachas!.Single(chest => chest.id == "royal").waitTil <= DateTime.UtcNow);
            // The new day must bring tasks that share no id with these, so they are taken down
            // before it.
            var tasks = Tasks();
            Lose("day", () => Tasks() is { Length: > 0 } now && !now.Intersect(tasks).Any());
            var things = Things();
            Lose("thing ring-copper", () => Things() == things + 1);
            // This takes a new interface, which still knows what the hero was given before, and what the player was not told.
            Lose("level 1", () => screen.Has("levelup.accept"));
            // The window of the new level has to go before the profile can be used.
            screen.Click("levelup.accept");
            UIManager.Push("profile");
            screen.Click("profile.log");
            screen.Until(() => screen.Shows("Received: "), "the diary goes on");
            screen.Picture("diary after a break");
            screen.Click("close");
            Lose("clan join", () => PlayedGame.Get<IHeroStateHolder>().Clan.ClanInfo.IsInClan);

            void Lose(string news, Func<bool> isKnown)
            {
                // The line must have come back from the previous loss before it is cut again, and
                // the news must not be known beforehand, or the wait below would prove nothing.
                screen.Until(() => PlayedGame.Get<EventManager>().IsConnected, "the line is up");
                Assert.False(isKnown());
                game.Command("drop bus");
                Assert.Equal("done", game.Command($"{news} @Rowena"));
                screen.Until(isKnown, $"the hero knows of \"{news}\"");
            }
        });

        // Asks for the service anew on each call, because the interface it belongs to may have
        // been replaced after a break.
        static string[] Tasks() => [.. PlayedGame.Get<IHeroTasks>().DailyQuests.Select(task => task.id)];
        static int Things() => PlayedGame.Get<IHeroBag>().BagContents.Count();
    }
}
