/*
 * Works out one blow in two steps. By rolls a troop's damage and ByMagic takes a given amount;
 * both set aside the share that the target's side resists. Loss then divides what remains by the
 * target's defence, and Shown gives clients the same figures.
 */
using System.Text.Json.Nodes;
using Practice.Catalogues;
using Practice.Doors;

namespace Practice.Battle;

/// <summary>The figures of one blow, as clients show and log them.</summary>
internal sealed record Wound(long Physical, long PhysicalBlock, long Magical, long MagicalBlock, double Luck = 1)
{
    private const double LuckyChance = .08, LuckyFactor = 1.5;

    /// <summary>What the target's own defence still lessens.</summary>
    private long Total => Math.Max(1, Physical - PhysicalBlock + Magical - MagicalBlock);

    public static Wound By(Fighter attacker, Fighter target, double factor)
    {
        // Luck is already multiplied into both rolls; the record keeps it for display, so it must
        // not be applied again.
        var luck = Random.Shared.NextDouble() < LuckyChance ? LuckyFactor : 1;
        var (physical, magical) = (Roll(attacker.Unit.Physic), Roll(attacker.Unit.Magic));
        var (physicalResist, magicalResist) = (target.Side.PhysicalResist(attacker.Side), target.Side.MagicalResist(attacker.Side));
        return new(physical, Share(physical, physicalResist), magical, Share(magical, magicalResist), luck);

        // A missing range yields 0, so a troop without magic adds none.
        long Roll(double[]? range)
        {
            var (least, most) = Units.Damage(range, attacker.Level);
            return (long)Math.Round(attacker.Count * (least + Random.Shared.NextDouble() * (most - least)) * factor * luck);
        }
    }

    public static Wound ByMagic(long magical, Fighter target, Side caster) =>
        new(0, 0, magical, Share(magical, target.Side.MagicalResist(caster)));

    /// <summary>
    /// With 100 dealt, 25 blocked and a defence of 2, 75 / 2 is cut to 37. Even a fully blocked
    /// blow costs 1.
    /// </summary>
    public long Loss(Fighter target) => Math.Max(1, (long)(Total / target.Defense));

    /// <summary>
    /// The biomass must be taken before the loss is applied.
    /// </summary>
    public JsonObject Shown(Fighter target, long before) => Json.Named("Battle.DamageInfo", new
    {
        critFactor = Luck,
        Physical,
        // The wire has it spelled so.
        phisycalBlock = PhysicalBlock,
        Magical,
        magicalBlock = MagicalBlock,
        Total,
        troopDefense = target.Defense,
        troopBiomass = before,
    });

    private static long Share(long damage, double resist) => (long)Math.Round(damage * resist);
}
