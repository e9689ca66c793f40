using QM.SceneManagement;
using QMNet;
using Tests.Hud;

namespace Tests.Start;

public class TutorialEndTests
{
    [Theory, InlineData("en-US", "your own story begins"), InlineData("ru-RU", "ваша собственная история")]
    public async Task Player_is_told_before_the_tutorial_hero_leaves(string culture, string told)
    {
        await using var game = await PlayedGame.Start("Rowena");
        game.Play(screen =>
        {
            screen.Until(() => Project.Current.Scenes.IsLoaded(SceneNames.StrategicMap), "the hero is in the world");
            UserAPI.superHeroId = HeroAPI.HeroId;
            game.Command("""push bus {"$type":"UserEvents.SuperHeroUpdated","isTutorialWin":true}""");
            screen.Until(() => screen.Shows(told), "the end is told");
            screen.Frames(80);
            screen.Picture("tutorial-end-" + culture);
            Assert.True(Project.Current.Scenes.IsLoaded(SceneNames.StrategicMap));
            screen.Click("warning.accept");
            screen.Until(() => Project.Current.Scenes.IsLoaded(SceneNames.StartScreen), "heroes can be made");
        }, culture);
    }
}
