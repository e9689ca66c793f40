using Crafting;
using Engine.Widgets;
using QM.SceneManagement;
using Tests.Hud;
using UI;
using UI.Inventory;

namespace Tests.Inventory;

/// <summary>The real workshop on the practice server.</summary>
public class WorkshopTests
{
    [Theory, InlineData("en-US"), InlineData("ru-RU")]
    public Task A_thing_is_made_of_what_lies_in_storage_and_bag_and_taken(string culture) => Visit((screen, game, window) =>
    {
        var crafting = UIManager.GetComponent<CraftingDialog>()!;
        screen.Click("storage.craft");
        screen.Until(() => crafting.Recipes.FilteredRecipes.Count > 0, "there are recipes");
        crafting.Recipes.ShowRecipes(Equipment.Slot.Head, 10);
        var (iron, leather) = (crafting.GetAvailableResourceCount("iron"), crafting.GetAvailableResourceCount("leather"));
        screen.Frames(60);
        screen.Picture("craft-" + culture);
        screen.Click("craft.make");
        screen.Until(() => crafting.Crafts.Any() && crafting.CanCraft, "it is begun");
        Assert.Equal((iron - 4, leather - 2), (crafting.GetAvailableResourceCount("iron"), crafting.GetAvailableResourceCount("leather")));
        var craft = crafting.Crafts.Single();
        screen.Click($"craft.{craft.CraftId}");
        screen.Frames(5);
        screen.Picture("craft-runs-" + culture);
        screen.Until(() => craft.IsReady, "it is ready");
        screen.Click("craft.take");
        screen.Until(() => !crafting.Crafts.Any(), "it is taken");
        screen.Until(() => window.Desk.Storage.Cards.Any(card => card.Content?.TemplateId == craft.TagId), "it lies in the storage");
        screen.Frames(20);
        screen.Picture("craft-hammers-" + culture);
        screen.Frames(60);
        screen.Picture("craft-taken-" + culture);
    }, culture);

    [Theory, InlineData("en-US"), InlineData("ru-RU")]
    public Task A_thing_gets_better_and_worse_on_the_anvil_until_it_is_broken_down(string culture) => Visit((screen, game, window) =>
    {
        game.Command("thing weapon-axe 12");
        game.Command("anvil succeed");
        game.Command("anvil fail");
        screen.Until(() => window.Desk.PlayerBag.Cards.Any(card => card.Content?.TemplateId == "weapon-axe"), "the axe is in the bag");
        var axe = window.Desk.PlayerBag.Cards.First(card => card.Content?.TemplateId == "weapon-axe");
        screen.Click($"card.{axe.Id}");
        screen.Click("storage.enhance");
        var anvil = (EnhancementDialog)UIManager.GetCurrentDialog()!;
        foreach (var (stars, button) in new[] { (1, "enhance.buy"), (0, "enhance.crystal") })
        {
            screen.Until(() => anvil.CanEnhance, "the offer is there");
            var (offered, crystals) = (anvil.Info!.Improvements["strength"], QMNet.UserAPI.crystals);
            screen.Click(button);
            screen.Until(() => axe.Thing!.CraftCount == stars && anvil.CanEnhance, "the blow has fallen");
            if (stars == 1) Assert.Equal(offered, axe.Thing!.Improvements["strength"]);
            else Assert.True(QMNet.UserAPI.crystals < crystals);
            screen.Frames(24);
            screen.Picture($"anvil-{stars}-{culture}");
        }
        screen.Click("back");
        screen.Click("storage.disassemble");
        screen.Until(() => ((DisassembleForesightDialog)UIManager.GetCurrentDialog()!).Foresight != null, "it is told what comes of it");
        screen.Frames(10);
        screen.Picture("disassemble-" + culture);
        screen.Click("disassemble.accept");
        screen.Until(() => UIManager.GetCurrentDialog() is DisassembleResultDialog, "it is broken down");
        screen.Frames(10);
        screen.Picture("disassembled-" + culture);
        screen.Click("disassemble.ok");
        Assert.Same(window, UIManager.GetCurrentDialog());
        Assert.DoesNotContain(axe, window.Desk.PlayerBag.Cards);

        // What breaks takes its window with it.
        game.Command("anvil break");
        screen.Click($"card.{window.Desk.PlayerBag.Cards.First(card => card.Thing?.Improvements.Count > 0).Id}");
        screen.Click("storage.enhance");
        screen.Until(() => anvil.CanEnhance, "the offer is there");
        screen.Click("enhance.crystal");
        screen.Until(() => UIManager.GetCurrentDialog() == window, "nothing is left to enhance");
        Assert.Null(anvil.Item);
    }, culture);

    private static async Task Visit(Action<TestScreen, PlayedGame, StorageDialog> test, string culture = "en-US")
    {
        await using var game = await PlayedGame.Start("Rowena", isInCity: true);
        game.Play(screen =>
        {
            screen.Until(() => Project.Current.Scenes.IsLoaded(SceneNames.City), "the hero is in the city");
            UIManager.Push("storage");
            var window = (StorageDialog)UIManager.GetCurrentDialog()!;
            screen.Until(() => window.Desk.Shown != null, "the storage is shown");
            test(screen, game, window);
        }, culture);
    }
}
