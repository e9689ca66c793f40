using QM.SceneManagement;
using QMNet;
using Tests.Hud;

namespace Tests.Start;

public class TutorialEndTests
{
    [Theory, InlineData("en-US", true, "The last enemy"), InlineData("ru-RU", false, "Знамя")]
    public async Task The_hero_of_the_tutorial_says_farewell_before_another_is_made(string culture, bool isWin, string told)
    {
        await using var game = await PlayedGame.Start("Rowena");
        game.Play(screen =>
        {
            var scenes = Project.Current.Scenes;
            PlayedGame.AwaitWorld(screen);
            var farewell = isWin ? SceneNames.PostTutorWin : SceneNames.PostTutorLoss;
            var message = $$"""push bus {"$type":"UserEvents.SuperHeroUpdated","isTutorialWin":{{(isWin ? "true" : "false")}}}""";
            game.Command(message);
            screen.Frames(30);
            Assert.False(scenes.IsLoaded(farewell)); // this hero is not of the tutorial
            UserAPI.superHeroId = HeroAPI.HeroId;
            // A battle is over, and the way leads to the map already.
            PlayedGame.Get<IScenesManager>().LoadStrategicMap();
            game.Command(message);
            screen.Until(() => screen.Shows(told), "the first words are read");
            screen.Frames(60);
            screen.Picture($"farewell {(isWin ? "won" : "lost")}");
            for (var text = 0; text < 3; text++)
            {
                Assert.True(scenes.IsLoaded(farewell));
                screen.Click("posttutor.next");
                screen.Frames(60);
            }
            screen.Until(() => scenes.IsLoaded(SceneNames.StartScreen), "heroes can be made");
        }, culture, isWhole: true);
    }
}
