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
