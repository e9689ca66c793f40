using Slot = Equipment.Slot;

namespace Crafting;

/// <summary>The recipes for one place where things are worn, of one grade: the levels 10, 20, 30 and so on.</summary>
public sealed class RecipeSelector(IRecipesManager recipesManager)
{
    private const int Step = 10;

    /// <summary>Another recipe is chosen, or others are listed.</summary>
    public event Action? Changed;

    /// <summary>None lists all.</summary>
    public Slot SelectedSlot { get; private set; }
    public int SelectedGrade { get; private set; }
    /// <summary>The highest there are recipes for.</summary>
    public int HighestGrade => recipesManager.Recipes.Select(recipe => recipe.Level).Append(SelectedGrade).Max() / Step * Step;
    public IReadOnlyList<Recipe> FilteredRecipes { get; private set; } = [];
    /// <summary>It stays when the list no longer has it; null while something in the making is looked at.</summary>
    public Recipe? SelectedRecipe { get; private set; }

    public static int GradeOf(int heroLevel) => Math.Max(Step, heroLevel / Step * Step);

    /// <summary>Begins with what fits the hero, each time with another place, of those that there is something for.</summary>
    public void Init(int heroLevel)
    {
        var grade = GradeOf(heroLevel);
        var slots = recipesManager.Recipes.Where(recipe => recipe.Level == grade).Select(recipe => recipe.Slot).Distinct().ToArray();
        ShowRecipes(slots.Length == 0 ? Slot.None : slots[Random.Shared.Next(slots.Length)], grade);
    }

    public void ShowRecipes(Slot slot, int grade)
    {
        (SelectedSlot, SelectedGrade) = (slot, grade);
        FilteredRecipes = [.. recipesManager.Recipes.Where(recipe => recipe.Level == grade && (slot == Slot.None || recipe.Slot == slot))];
        SelectFirstRecipe();
    }

    public void SelectFirstRecipe() => SelectRecipe(FilteredRecipes.Count > 0 ? FilteredRecipes[0] : SelectedRecipe);
    public void Deselect() => SelectRecipe(null);

    public void SelectRecipe(Recipe? recipe)
    {
        SelectedRecipe = recipe;
        Changed?.Invoke();
    }
}
