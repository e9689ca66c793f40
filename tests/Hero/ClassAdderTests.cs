/*
 * Plays the class dialog on a practice game, once for a hero without a class and once for one who
 * buys another. Each test starts its own game and hands Play a script that clicks widgets by name,
 * steers the server with text commands and waits with Until, since answers arrive some frames
 * later. Both end when the start screen is loaded, which shows that the change went through.
 */
using Engine.Widgets;
using QM.SceneManagement;
using QMNet;
using Tests.Hud;
using UI;

namespace Tests.Hero;

public class ClassAdderTests
{
    [Theory, InlineData("en-US", "Human, 1 level", "Priest"), InlineData("ru-RU", "Человек, 1 уровень", "Жрец")]
    public async Task A_hero_without_a_class_is_offered_one(string culture, string current, string priest)
    {
        await using var game = await PlayedGame.Start("Rowena");
        game.Play(screen =>
        {
            // Emptied before the world is awaited, so the dialog opens unasked; the other test
            // leaves the class alone and has to push the dialog.
            HeroAPI.PlayerJSON!["classId"] = "";
            screen.Until(() => screen.Shows(current), "the dialog opens by itself");
            PlayedGame.AwaitWorld(screen);
            screen.Click("class.previous");
            // The other test waits for this same price, so its absence shows that a first class is
            // free.
            Assert.True(screen.Shows(priest) && !screen.Shows("100"));
            screen.Frames(40);
            screen.Until(() => !screen.Screen.Desktop.HasChanged, "all is painted");
            screen.Picture("class-" + culture);

            // The refusal has to leave the dialog open, idle and unchanged, so that the same click
            // succeeds after "mend".
            game.Command("refuse /class");
            screen.Click("class.select");
            screen.Until(() => !UIManager.GetCurrentDialog()!.Busy.IsBusy, "the order is refused");
            Assert.True(screen.Shows(current));
            game.Command("mend");
            screen.Click("class.select");
            screen.Until(() => Project.Current.Scenes.IsLoaded(SceneNames.StartScreen), "the hero can enter anew");
        }, culture);
    }

    [Fact]
    public async Task Another_class_costs_crystals()
    {
        await using var game = await PlayedGame.Start("Rowena");
        game.Play(screen =>
        {
            PremiumAPI.RequestAll(null);
            PlayedGame.AwaitWorld(screen);
            screen.Until(() => PremiumAPI.IsLoaded, "the prices are known");
            UIManager.Push("class_adder");
            screen.Until(() => screen.Shows("Human-Warrior, 1 level"), "the dialog is open");
            screen.Until(() => screen.Shows("100"), "the price is told");
            Assert.False(screen.Get<GameButton>("class.select").Enabled);
            // Leaves 50 of 500, less than the price of 100, so the order below leads to the bank.
            game.Command("crystals -450");
            screen.Until(() => UserAPI.crystals == 50, "the crystals are spent");
            screen.Click("class.knight");
            screen.Click("class.select");
            Assert.IsType<UI.Inventory.Bank>(UIManager.GetCurrentDialog());
            screen.Click("back");
            Assert.False(UIManager.GetCurrentDialog()!.Busy.IsBusy);
            game.Command("crystals 150");
            screen.Until(() => UserAPI.crystals == 200, "there are crystals again");
            // The order takes effect but its answer is lost, and the dialog must still find its
            // way to the start screen.
            game.Command("lose /class");
            screen.Click("class.select");
            screen.Until(() => Project.Current.Scenes.IsLoaded(SceneNames.StartScreen), "the class is paid for, though nobody said so");
        });
    }
}
