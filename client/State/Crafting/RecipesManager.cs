/*
 * Keeps the craft recipes by id; SetRecipes replaces the whole catalogue, and before its first
 * call no lookup finds anything.
 */
using System.Diagnostics.CodeAnalysis;

namespace Crafting;

public interface IRecipesManager
{
    bool TryGetRecipe(string recipeId, [NotNullWhen(true)] out Recipe? recipe);
    /// <summary>In the server's order; none until the catalogue has come.</summary>
    IEnumerable<Recipe> Recipes { get; }
}

public sealed class RecipesManager : IRecipesManager
{
    private Dictionary<string, Recipe> _recipes = [];

    public IEnumerable<Recipe> Recipes => _recipes.Values;

    public void SetRecipes(Recipe[] recipeList)
    {
        // Starting anew drops recipes missing from the new list; of two with one id the later
        // stays.
        _recipes = new(recipeList.Length);
        foreach (var recipe in recipeList) _recipes[recipe.Id] = recipe;
    }

    public bool TryGetRecipe(string recipeId, [NotNullWhen(true)] out Recipe? recipe) => _recipes.TryGetValue(recipeId, out recipe);
}
