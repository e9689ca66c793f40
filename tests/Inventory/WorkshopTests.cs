/*
 * Plays crafting, enhancement and disassembly by clicking through the windows, then compares the
 * client's cards, counts and crystals with what should have come of it. Visit starts the game,
 * waits for the city, opens the storage and hands the test body the screen, the game and that
 * storage window. Answers come in their own time, so a step that depends on one is preceded by
 * screen.Until. Commands given through the game set up supplies, outcomes and faults, and have to
 * be given before the click they are meant for.
 */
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
    /// <summary>
    /// Runs once for each culture. The culture also ends the picture names, so the second run does
    /// not overwrite the pictures of the first.
    /// </summary>
    [Theory, InlineData("en-US"), InlineData("ru-RU")]
    public Task A_thing_is_made_of_what_lies_in_storage_and_bag_and_taken(string culture) => Visit((screen, game, window) =>
    {
        var crafting = UIManager.GetComponent<CraftingDialog>()!;
        screen.Click("storage.craft");
        screen.Until(() => crafting.Recipes.FilteredRecipes.Count > 0, "there are recipes");
        // The window keeps its size, or its tabs would jump away from the pointer.
        int Height(Equipment.Slot slot, int grade)
        {
            crafting.Recipes.ShowRecipes(slot, grade);
            // The new list has to be laid out before Bounds is read. Single then also checks that
            // just one window frame is seen.
            screen.Frames();
            return screen.Screen.Desktop.All().OfType<WindowFrame>().Single(frame => frame.IsSeen()).Bounds.Height;
        }
        // Both calls leave their own filter behind, so the level 10 head recipes are chosen again
        // right after this.
        Assert.Equal(Height(Equipment.Slot.Head, 1000), Height(Equipment.Slot.None, 10));
        crafting.Recipes.ShowRecipes(Equipment.Slot.Head, 10);
        // Read before the order: what matters later is the difference, 4 iron and 2 leather, and
        // not how much the hero happens to own.
        var (iron, leather) = (crafting.GetAvailableResourceCount("iron"), crafting.GetAvailableResourceCount("leather"));
        screen.Frames(60);
        screen.Picture("craft-" + culture);
        Assert.True(screen.Shows(culture == "en-US" ? "Needs level 10" : "Нужен уровень 10")); // before the hero pays for what it cannot wear
        screen.Click("craft.make");
        // CanCraft is awaited as well as the craft itself, so that the counts are compared once
        // the order is settled.
        screen.Until(() => crafting.Crafts.Any() && crafting.CanCraft, "it is begun");
        Assert.Equal((iron - 4, leather - 2), (crafting.GetAvailableResourceCount("iron"), crafting.GetAvailableResourceCount("leather")));
        // Single also proves that one click began one craft. The object is kept, because its TagId
        // is still needed after it has left Crafts.
        var craft = crafting.Crafts.Single();
        screen.Click($"craft.{craft.CraftId}");
        screen.Frames(5);
        screen.Picture("craft-runs-" + culture);
        screen.Until(() => craft.IsReady, "it is ready");
        screen.Click("craft.take");
        screen.Until(() => !crafting.Crafts.Any(), "it is taken");
        // The finished thing is a new card, so it is looked for by template, which equals the
        // TagId of the craft.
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
        // The outcomes are laid down in the order of the blows: the first succeeds and brings the
        // axe from 0 to 1, the second fails and brings it back to 0. The loop below expects just
        // this order.
        game.Command("anvil succeed");
        game.Command("anvil fail");
        screen.Until(() => window.Desk.PlayerBag.Cards.Any(card => card.Content?.TemplateId == "weapon-axe"), "the axe is in the bag");
        var axe = window.Desk.PlayerBag.Cards.First(card => card.Content?.TemplateId == "weapon-axe");
        screen.Click($"card.{axe.Id}");
        screen.Click("storage.enhance");
        var anvil = (EnhancementDialog)UIManager.GetCurrentDialog()!;
        // Each pair holds the CraftCount expected after the blow and the button that pays for it.
        // Only the second blow is paid in crystals, so only there must their number fall, though
        // the blow fails.
        foreach (var (stars, button) in new[] { (1, "enhance.buy"), (0, "enhance.crystal") })
        {
            screen.Until(() => anvil.CanEnhance, "the offer is there");
            // Both are read before the click, for the blow changes the thing and the next offer
            // takes the place of this one.
            var (offered, crystals) = (anvil.Info!.Improvements["strength"], QMNet.UserAPI.crystals);
            screen.Click(button);
            screen.Until(() => axe.Thing!.CraftCount == stars && anvil.CanEnhance, "the blow has fallen");
            // A blow that succeeds must give exactly the strength that was offered, not merely
            // more than before.
            if (stars == 1) Assert.Equal(offered, axe.Thing!.Improvements["strength"]);
            else Assert.True(QMNet.UserAPI.crystals < crystals);
            screen.Frames(24);
            screen.Picture($"anvil-{stars}-{culture}");
        }
        // The axe is still chosen when the storage comes back, so it can be broken down without
        // another click on its card.
        screen.Click("back");
        screen.Click("storage.disassemble");
        // The question opens at once and its Foresight is filled in later. The cast throws if any
        // other dialog is on top.
        screen.Until(() => ((DisassembleForesightDialog)UIManager.GetCurrentDialog()!).Foresight != null, "it is told what comes of it");
        screen.Frames(10);
        screen.Picture("disassemble-" + culture);
        screen.Click("disassemble.accept");
        screen.Until(() => UIManager.GetCurrentDialog() is DisassembleResultDialog, "it is broken down");
        screen.Frames(10);
        screen.Picture("disassembled-" + culture);
        screen.Click("disassemble.ok");
        // Closing the result must uncover the very storage window that Visit opened, not a new
        // one.
        Assert.Same(window, UIManager.GetCurrentDialog());
        Assert.DoesNotContain(axe, window.Desk.PlayerBag.Cards);

        // What has gone did not fail, though the answer did.
        var ring = window.Desk.PlayerBag.Cards.First(card => card.Thing?.Improvements.Count > 0);
        screen.Click($"card.{ring.Id}");
        screen.Click("storage.disassemble");
        screen.Until(() => ((DisassembleForesightDialog)UIManager.GetCurrentDialog()!).Foresight != null, "it is told what comes of it");
        // Given only after the foresight has come, so that the fault meets the request that accept
        // sends.
        game.Command("lose /craft/disassemble");
        screen.Click("disassemble.accept");
        // With the answer lost there is no result to show: the question closes straight to the
        // storage, the ring is gone and no warning is left to accept.
        screen.Until(() => UIManager.GetCurrentDialog() == window, "the question is over");
        Assert.DoesNotContain(ring, window.Desk.PlayerBag.Cards);
        Assert.False(screen.Has("warning.accept"));

        // What breaks takes its window with it.
        game.Command("anvil break");
        screen.Click($"card.{window.Desk.PlayerBag.Cards.First(card => card.Thing?.Improvements.Count > 0).Id}");
        screen.Click("storage.enhance");
        // The dialog fetched for the axe is used again here, so this relies on the enhancement
        // window being the same object each time it opens.
        screen.Until(() => anvil.CanEnhance, "the offer is there");
        screen.Click("enhance.crystal");
        // Nobody clicks "back" here: the window has to close by itself once its thing is broken.
        screen.Until(() => UIManager.GetCurrentDialog() == window, "nothing is left to enhance");
        Assert.Null(anvil.Item);
    }, culture);

    [Fact]
    public Task What_is_ready_is_told_on_the_map_and_what_cannot_wait_is_bought() => Visit((screen, game, window) =>
    {
        var crafting = UIManager.GetComponent<CraftingDialog>()!;
        game.Command("gold 5000");
        game.Command("resource iron 60");
        // Six gems are enough for three plates, two for each, so the third order can fail only for
        // want of a bench.
        game.Command("resource gems 6");
        screen.Click("storage.craft");
        crafting.Recipes.ShowRecipes(Equipment.Slot.Torso, 10);
        crafting.Recipes.SelectRecipe(crafting.Recipes.FilteredRecipes.Single(recipe => recipe.TagId == "body-plate"));
        screen.Until(() => crafting.GetAvailableResourceCount("gems") == 6, "there is enough for three");
        screen.Frames(5);
        foreach (var benches in new[] { 1, 2 })
        {
            screen.Click("craft.make");
            // The first order must be settled before the second click. The count goes from 1 to 2,
            // which fills the benches.
            screen.Until(() => crafting.Crafts.Count() == benches && crafting.CanCraft, "it is begun");
        }
        screen.Click("craft.make");
        screen.Until(() => screen.Shows("All your workbenches are taken."), "there is no third bench");
        screen.Click("warning.accept");
        var (left, crystals) = (crafting.Crafts.First(), QMNet.UserAPI.crystals);
        screen.Click($"craft.{left.CraftId}");
        screen.Click("craft.hurry");
        screen.Click("confirm.accept");
        // A craft that is bought leaves its bench without being taken, so the count falls from 2
        // to 1. The one that remains is what the map tells of later.
        screen.Until(() => crafting.Crafts.Count() == 1, "it was bought");
        Assert.True(QMNet.UserAPI.crystals < crystals);
        foreach (var (width, height) in new[] { (960, 540), (1920, 1080) })
        {
            screen.Resize(width, height);
            screen.Frames(60);
            screen.Picture($"craft-{width}");
            screen.Click("storage.storage");
            screen.Frames(30);
            screen.Picture($"storage-{width}");
            // Back to the crafting page, where the next size has to begin.
            screen.Click("storage.craft");
        }
        screen.Resize(1280, 720);
        UIManager.Close();
        screen.Click("city.exit");
        PlayedGame.AwaitWorld(screen);
        screen.Until(() => screen.Shows("Ready: "), "it is told there");
        screen.Click("menu.property");
        screen.Click("property.craft");
        screen.Until(() => screen.Shows("It is ready and can be taken"), "it waits");
        screen.Picture("property-craft");
    }, isWhole: true, pace: 20);

    [Fact]
    public Task An_answer_that_is_lost_late_or_no_answer_hinders_nobody() => Visit((screen, game, window) =>
    {
        var crafting = UIManager.GetComponent<CraftingDialog>()!;
        screen.Click("storage.craft");
        crafting.Recipes.ShowRecipes(Equipment.Slot.Head, 10);
        screen.Until(() => crafting.Object.Get<CraftingConnector>()!.IsLoaded, "no other call takes the fault");
        screen.Frames(5); // the page has just been turned
        // After each fault the window must be free again and show a warning. Exactly one craft may
        // come of the three orders.
        foreach (var fault in new[] { "refuse /craft", "empty /craft", "lose /craft" })
        {
            game.Command(fault);
            screen.Click("craft.make");
            screen.Until(() => !window.Busy.IsBusy, "the refusal has come");
            screen.Until(() => crafting.CanCraft, "it can be tried again");
            screen.Click("warning.accept");
        }
        // The last one was carried out.
        screen.Until(() => crafting.Crafts.Count() == 1 && crafting.Crafts.First().IsReady, "it is ready");
        // Clears the faults used so far, so that only the next one can touch the taking.
        game.Command("mend");
        game.Command("rubbish /craft/finish");
        screen.Click($"craft.{crafting.Crafts.First().CraftId}");
        screen.Click("craft.take");
        screen.Click("warning.accept");
        game.Command("mend");
        // The craft is still chosen after the unreadable answer, so the same button works again
        // without a new click on the bench.
        screen.Click("craft.take");
        screen.Until(() => !crafting.Crafts.Any() && crafting.CanCraft, "it is taken");

        // Another thing is chosen, and the window closed, while an answer is under way.
        game.Command("slow /enhance/info 1");
        // Held back until the second thing has been put on the anvil, so that the offer for the
        // first is asked for and abandoned before anything is awaited.
        screen.IsHeldBack = true;
        screen.Click("storage.storage");
        var helmet = window.Desk.PlayerBag.Cards.First(card => card.Thing?.Improvements.Count > 0);
        screen.Click($"card.{helmet.Id}");
        screen.Click("storage.enhance");
        screen.Click("back");
        var other = window.Desk.PlayerBag.Cards.Last(card => card.Thing?.Improvements.Count > 0);
        screen.Click($"card.{other.Id}");
        screen.Click("storage.enhance");
        screen.IsHeldBack = false;
        var anvil = (EnhancementDialog)UIManager.GetCurrentDialog()!;
        screen.Until(() => anvil.CanEnhance, "the offer is there");
        // An offer that came late for the first thing would bring that thing's improvements. The
        // names are sorted, since their order does not matter.
        Assert.Equal(other.Thing!.Improvements.Keys.Order(), anvil.Info!.Improvements.Keys.Order());
        game.Command("refuse /enhance");
        screen.Click("enhance.buy");
        screen.Until(() => anvil.CanEnhance && !anvil.Busy.IsBusy, "it can be tried again");
        screen.Click("back");
        game.Command("empty /enhance/info 2");
        screen.Click("storage.enhance");
        // Nothing is clicked after the empty answer, so the window itself must ask again.
        screen.Until(() => anvil.CanEnhance, "the offer comes all the same");
    });

    [Theory, InlineData("deaf bus 1"), InlineData("drop bus")]
    public Task What_was_begun_while_the_line_was_down_stands_on_its_bench(string trouble) => Visit((screen, game, window) =>
    {
        var crafting = UIManager.GetComponent<CraftingDialog>()!;
        screen.Click("storage.craft");
        crafting.Recipes.ShowRecipes(Equipment.Slot.Head, 10);
        screen.Until(() => crafting.CanCraft && crafting.Object.Get<CraftingConnector>()!.IsLoaded, "all is there");
        screen.Frames(5);
        // The line is troubled only after everything has loaded and before the order, so that it
        // is the news of this craft that gets lost.
        game.Command(trouble);
        screen.Click("craft.make");
        // The interface may have been made anew.
        screen.Until(() => UIManager.GetComponent<CraftingDialog>() is { } now && now.Crafts.Any(), "it is on the bench");
    });

    [Fact]
    public Task A_thing_is_made_at_once_for_crystals_and_a_refusal_costs_nothing() => Visit((screen, game, window) =>
    {
        var crafting = UIManager.GetComponent<CraftingDialog>()!;
        screen.Click("storage.craft");
        crafting.Recipes.ShowRecipes(Equipment.Slot.Head, 10);
        // ShowRecipes has also selected a recipe. It is kept here, before the next filter replaces
        // the selection.
        var helmet = crafting.Recipes.SelectedRecipe!;
        crafting.Recipes.ShowRecipes(Equipment.Slot.Torso, 10);
        var plate = crafting.Recipes.FilteredRecipes.Single(recipe => recipe.TagId == "body-plate");
        (long Iron, long Gold, long Crystals) Means() =>
            (crafting.GetAvailableResourceCount("iron"), crafting.GetAvailableResourceCount("gold"), QMNet.UserAPI.crystals);
        // Asks the server directly, past the window's own check, so that a refusal is the
        // server's. Failure fills in the answer too, or the wait would not end.
        string Order(Recipe recipe)
        {
            string? answer = null;
            QMNet.CraftingAPI.FastCraft(recipe.Id, text => answer = text, _ => answer = "refused");
            screen.Until(() => answer != null, "the server answers");
            return answer!;
        }
        var before = Means();

        // The call stands before error in the tuple, so error is already set when it is read.
        Assert.Equal((true, "Something is missing for this."), (crafting.TryGetFastCraftError(plate, out var error), error));
        Assert.Equal("refused", Order(plate));
        // Takes away every crystal, so the helmet is refused for its price alone. They are given
        // back before the order that should succeed.
        game.Command($"crystals {-before.Crystals}");
        Assert.Equal("refused", Order(helmet));
        game.Command($"crystals {before.Crystals}");

        Assert.False(crafting.TryGetFastCraftError(helmet, out _));
        var made = $"{System.Text.Json.Nodes.JsonNode.Parse(Order(helmet))!["thing"]!["id"]}";
        screen.Until(() => window.Desk.Storage.Cards.Any(card => card.Id == made && card.Thing!.TemplateId == helmet.TagId), "it lies in the storage");
        // Compared with the means before both refusals, so anything these had cost would show here
        // too.
        Assert.Equal((before.Iron - 4, before.Gold, before.Crystals - helmet.CrystalPrice), Means());
        Assert.Empty(crafting.Crafts);
    });

    private static async Task Visit(Action<TestScreen, PlayedGame, StorageDialog> test, string culture = "en-US", bool isWhole = false, int pace = 50)
    {
        await using var game = await PlayedGame.Start("Rowena", pace, isInCity: true);
        game.Play(screen =>
        {
            screen.AwaitScene(SceneNames.City);
            UIManager.Push("storage");
            var window = (StorageDialog)UIManager.GetCurrentDialog()!;
            // The window is there before its contents, and the tests look for cards at once.
            screen.Until(() => window.Desk.Shown != null, "the storage is shown");
            test(screen, game, window);
        }, culture, isWhole);
    }
}
