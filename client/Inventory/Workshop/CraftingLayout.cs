/*
 * Builds the workshop page and keeps it in step with CraftingDialog. The widgets send the player's
 * choices to the dialog or its RecipeSelector; the dialog's Changed event then runs Refresh, which
 * reads the whole state again and writes it into the same widgets. So no widget holds a state of
 * its own that matters. The recipe viewer and the craft viewer lie on top of each other in one
 * place, and Refresh hands at most one of them something to show.
 */
using Engine.Widgets;
using UI;
using static Engine.Widgets.Ui;

namespace Crafting;

/// <summary>On the left what can be made, in the middle what it takes, and below the hero's workbenches.</summary>
internal static class CraftingLayout
{
    /// <summary>
    /// Step is the distance between two grades in the drop-down, in levels.
    /// </summary>
    private const int ListWidth = 372, RowHeight = 66, Step = 10, ViewWidth = 770;

    public static Widget Make(CraftingDialog dialog, ItemRenderer renderer)
    {
        var recipes = dialog.Recipes;
        var slot = new DropdownSlotFilter(190);
        DropDown grade;
        RichLabel nothing;
        GameButton craft;
        Widget order;
        var list = new Tiles<Recipe>(1, 0, RowHeight, 4, recipe => new RecipeItem(recipe, recipes, renderer));
        var price = new MultiStateResourceHolder();
        var recipeViewer = new RecipeViewer(renderer, ViewWidth);
        var craftViewer = new CraftStateViewer(dialog, renderer, ViewWidth);
        var slots = new CraftingSlots(dialog, renderer, ViewWidth);
        var animation = new CraftAnimation(renderer);

        var page = Ui.Columns(16,
            Column(8,
                Text(Say("crafting.recipes.header"), TextStyle.Caption),
                Row(8, slot, new DropDown().Wide(ListWidth - 190 - 8).Named("craft.grade").As(out grade)),
                Layers(new ScrollView(list.Inside(8, 8, 8, 8)) { IsModest = true }, Text(Say("crafting.no.recipes"), TextStyle.Dim).At(Spot.Middle).As(out nothing))
                    .On(Skin.Page, 5, 5).Wide(ListWidth).FillHigh()).FillHigh(),
            Column(10,
                Layers(recipeViewer.Fill(), craftViewer.Fill(),
                    Row(14, price.On(Skin.Plate, 10, 4),
                        Button(Say("crafting.button"), dialog.OnCraftRequest, ButtonStyle.Agree, "anvil").Single().Named("craft.make").As(out craft))
                        .At(Spot.BottomRight, right: 24, bottom: 18).As(out order),
                    animation).Wide(ViewWidth).FillHigh(),
                slots).FillHigh()).FillHigh();

        slot.onValueChanged += chosen => recipes.ShowRecipes(chosen, recipes.SelectedGrade);
        // The options are counted from zero and the grades from Step: index 0 asks for grade 10,
        // index 2 for grade 30.
        grade.Changed += index => recipes.ShowRecipes(recipes.SelectedSlot, Step * (index + 1));
        dialog.Changed += Refresh;
        dialog.Taken += animation.Play;
        // The first filling; without it the page would stay blank until the dialog next raises
        // Changed.
        Refresh();
        return page;

        void Refresh()
        {
            // The options are rebuilt only when their number no longer fits, as when the recipes
            // arrive after the page was made. A highest grade of 40 gives four options, for 10,
            // 20, 30 and 40.
            if (grade.Options.Count != recipes.HighestGrade / Step)
                grade.Options = [.. Enumerable.Range(1, recipes.HighestGrade / Step).Select(i => new Option(I18N.GetLevelFormat(i * Step)))];
            // The inverse of the handler above: grade 30 gives index 2. Grade 0, from before the
            // recipes are found, gives -1, which is no option.
            grade.Selected = recipes.SelectedGrade / Step - 1;
            slot.SetValue(recipes.SelectedSlot);
            list.Update(recipes.FilteredRecipes);
            nothing.Visible = recipes.FilteredRecipes.Count == 0;
            slots.Update();
            craftViewer.Show(dialog.Craft);
            // A craft that is looked at takes precedence, so the recipe viewer then gets null.
            var recipe = dialog.Craft == null ? recipes.SelectedRecipe : null;
            recipeViewer.Show(recipe, dialog.IsTooHigh(recipe), dialog.GetAvailableResourceCount);
            order.Visible = recipes.SelectedRecipe != null;
            craft.Enabled = dialog.CanCraft;
            // With no recipe selected the old price stays in the holder, but the row around it has
            // just been hidden.
            if (recipes.SelectedRecipe is { CraftPrice: var gold }) price.Init("gold", gold, !dialog.HasEnoughGold(gold));
        }
    }
}

/// <summary>A line of the list of recipes.</summary>
internal sealed class RecipeItem : Pile
{
    private const int Card = 50;

    public RecipeItem(Recipe recipe, RecipeSelector recipes, ItemRenderer renderer)
    {
        var card = renderer.SetThing(new(Card), recipe.TagId, recipe.Level);
        // The skin is worked out from the selector's present choice, and being chosen wins over
        // the pointer resting on the row.
        var button = new GameButton(touch => recipes.SelectedRecipe == recipe ? Skin.RowChosen : touch == Touch.Rest ? Skin.RowOdd : Skin.RowOver)
        {
            Content = Row(12, new Ghost(card), Column(0,
                Text(Markup.Escape(Equipment.GetTagName(recipe.TagId)), TextStyle.Name with { Size = 18 }),
                Text(recipe.GetStatsDescription(), TextStyle.Count with { Size = 15 }))).At(Spot.Left),
        };
        // A click on the chosen row does nothing.
        button.Click += () => { if (recipes.SelectedRecipe != recipe) recipes.SelectRecipe(recipe); };
        Widgets.Add(button.Inside(8, 4, 8, 4).Fill().Named($"recipe.{recipe.Id}"));
        this.Fill();
    }
}
