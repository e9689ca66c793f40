/*
 * Holds the kinds of troops and derives their strength at a given level. Health and Damage scale
 * the level 1 figures through Grown, and both battles and the list for clients go through them, so
 * what is shown agrees with what is fought with. Subordination and Spoils add up whole armies by
 * unit id.
 */
using Practice.Doors;
using Practice.Saves;

namespace Practice.Catalogues;

/// <summary>Kinds of troops. The file has them at level 1; every level makes them stronger by the same share.</summary>
internal sealed class Units : IFeature
{
    /// <summary>
    /// Talents makes a unit's chain just as long and divides 60 hero levels by this number: 30
    /// gives a step every 2 levels, and more than 60 would end in a division by zero.
    /// </summary>
    public const int Levels = 30;

    private const double Growth = .06;

    /// <param name="Threshold">Beyond it a shot does the share "BreakFactor" of its damage.</param>
    public sealed record Far(int Radius, int Threshold, int FarCount, double BreakFactor)
    {
        /// <summary>
        /// A target exactly at the threshold still takes full damage.
        /// </summary>
        public double Factor(int distance) => distance > Threshold ? BreakFactor : 1;
    }

    public sealed record Unit(
        string Id, string RaceId, int Health, int Subordination, int Speed, int Initiative,
        double[] Physic, double[]? Magic, Far? Far, int Price, bool IsFlying);

    public Unit[] All { get; } = World.Read<Unit[]>("units.json");

    public Unit? Find(string id) => Array.Find(All, unit => unit.Id == id);

    public Unit Get(string id) => Find(id) ?? throw new Refusal("unit.unknown", "There are no such troops.");

    /// <summary>How much of a hero's leadership these troops take.</summary>
    public int Subordination(IEnumerable<Troop> troops) => troops.Sum(t => t.Count * Get(t.UnitId).Subordination);

    /// <summary>The gold that beating such an army brings.</summary>
    public long Spoils(IEnumerable<Troop> troops) => troops.Sum(t => (long)t.Count * Get(t.UnitId).Price) / 3;

    public static int Health(Unit unit, int level) => (int)Math.Round(unit.Health * Grown(level));

    /// <summary>
    /// Bounds are rounded to a tenth; no range at all counts as 0 to 0.
    /// </summary>
    public static (double Min, double Max) Damage(double[]? range, int level) =>
        range == null ? (0, 0) : (Math.Round(range[0] * Grown(level), 1), Math.Round(range[1] * Grown(level), 1));

    public void Open(Entrance entrance)
    {
        // Built once, with 30 entries for each unit, and reused for later calls.
        var shown = new { units = All.SelectMany(unit => Enumerable.Range(1, Levels).Select(level => Shown(unit, level))).ToArray() };
        entrance.Get("/units", _ => shown);
    }

    private static object Range(double[]? range, int level)
    {
        var (min, max) = Damage(range, level);
        return new { min, max };
    }

    /// <summary>
    /// Grows by a share of the first level, not of the one before: level 11 gives 1.6, level 30
    /// gives 2.74.
    /// </summary>
    private static double Grown(int level) => 1 + Growth * (level - 1);

    public static object Shown(Unit unit, int level) => new
    {
        id = level == 1 ? unit.Id : $"{unit.Id}{level}",
        typeId = unit.Id,
        unit.RaceId,
        level,
        health = Health(unit, level),
        unit.Subordination,
        unit.Speed,
        unit.IsFlying,
        attack = new { physic = Range(unit.Physic, level), magic = Range(unit.Magic, level), farAttack = unit.Far },
        unit.Initiative,
        price = new[] { new { resourceId = "gold", count = unit.Price } },
    };
}
