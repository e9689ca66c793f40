using Skills;

namespace UI.Talents;

/// <summary>A creature as the hero leads it now, as it will be after the next talent, and as it can become at most.</summary>
public readonly record struct UnitComparison(UnitParams Current, UnitParams New, UnitParams Limit)
{
    private const int LastLevel = 30;

    public static UnitComparison Of(TalentDetailed card, ITroopFactory troops)
    {
        var (talents, talent) = (card.talentGroup, card.currentTalent);
        var known = card.Learned ? talent : talents.GetPrevious(TalentTag.Skill, talent);
        var current = card.IsNew || known == null ? troops.GetUnitParamsByType(talents.Id, 1) : troops.GetUnitParamsById(UnitOf(known));
        return new(current, card.IsNew || known == null || card.Learned ? current : At(current.level + 1), At(LastLevel));

        // Whoever has no such level does not shrink to nothing.
        UnitParams At(int level) => troops.TryGetUnitParamsByType(talents.Id, out var unit, level) ? unit : current;
    }

    /// <summary>Talents are called like the creatures that they bring, only that those of the first level have no number.</summary>
    private static string UnitOf(Talent talent) => talent.id == talent.group + "1" ? talent.group : talent.id;
}

/// <summary>The best of all creatures that the hero could learn to lead, for each point of leadership that they take.</summary>
public sealed record UnitMaxima(float Health, float PhysAttack, float MagAttack, int Speed, int Subordination)
{
    public static UnitMaxima Of(IEnumerable<UnitParams> units)
    {
        var all = units.ToArray();
        return new(Most(u => PerPoint(u.health, u)), Most(u => PerPoint(u.pAtkMax, u)), Most(u => PerPoint(u.mAtkMax, u)),
            (int)Most(u => u.speed), (int)Most(u => u.subordination));

        float Most(Func<UnitParams, float> value) => all.Select(value).DefaultIfEmpty().Max();
    }

    /// <summary>0 for whoever is led without effort.</summary>
    public static float PerPoint(int value, UnitParams unit) => unit.subordination > 0 ? value / (float)unit.subordination : 0;
}
