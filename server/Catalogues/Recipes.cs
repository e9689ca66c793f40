using Practice.Doors;
using Practice.Saves;

namespace Practice.Catalogues;

/// <summary>How things are made: those that can be made at all, at each grade.</summary>
internal sealed class Recipes(Things things) : IFeature
{
    private static readonly int[] _grades = [10, 20, 30];

    /// <param name="Time">In milliseconds.</param>
    /// <param name="Price">In gold.</param>
    /// <param name="Crystals">For not waiting at all.</param>
    public sealed record Recipe(string Id, Things.Kind Kind, int Level, Amount[] Needs, long Time, long Price, int Crystals);

    private readonly Dictionary<string, Recipe> _all =
        things.All.Where(k => k.Recipe != null).SelectMany(k => _grades.Select(grade => Make(k, grade))).ToDictionary(r => r.Id);

    public Recipe Get(string id) => _all.GetValueOrDefault(id) ?? throw new Refusal("recipe.unknown", "Nobody knows how to make this.");

    /// <summary>What one of this level takes, or would if it could be made.</summary>
    public static Amount[] Needs(Things.Kind kind, int level) =>
        [.. (kind.Recipe ?? new() { ["gems"] = kind.Quality }).Select(r => new Amount(r.Key, Math.Max(1, r.Value * level / _grades[0])))];

    public void Open(Entrance entrance)
    {
        var recipes = new { recipes = _all.Values.Select(Shown).ToArray() };
        entrance.Get("/outfit/recipes", _ => recipes);
    }

    /// <summary>The plainest things take ten seconds.</summary>
    private static Recipe Make(Things.Kind kind, int grade)
    {
        var time = grade * 1000L * kind.Quality * kind.Quality;
        return new($"{kind.Id}-{grade}", kind, grade, Needs(kind, grade), time, kind.Price * grade / 4, 1 + (int)(time / 60_000));
    }

    private static object Shown(Recipe recipe) => new
    {
        recipe.Id,
        requires = recipe.Needs.Select(n => new { resId = n.Id, n.Count }),
        result = new
        {
            tagId = recipe.Kind.Id,
            slotId = recipe.Kind.Slot,
            recipe.Level,
            skills = Things.Listed(Things.Improvements(recipe.Kind, recipe.Level)),
        },
        craftTime = recipe.Time,
        craftPrice = recipe.Price,
        crystalPrice = recipe.Crystals,
    };
}
