using Player;
using QMSkills;

namespace UI.Troops;

/// <summary>
/// How many creatures the hero can lead. Each slot holds a quarter of the leadership; behind it stands a reserve of the same
/// creatures, with a share of that for every slot they have.
/// </summary>
public sealed class TroopRoom(IHeroArmy army, IHeroSkills skills, ITroopFactory troops)
{
    /// <summary>A troop that takes less of its room is pointed out.</summary>
    public const float LowArmyLimit = .75f;

    public int ArmySize => (int)Math.Clamp(skills.GetSkill(SKILLS.MAXARMYSLOT), 0, Army.Size);

    /// <summary>The hero's own creatures of this kind: as strong as it has learned to make them.</summary>
    public UnitParams GetUnit(string uid) => troops.GetPlayerUnitParamsByType(uid, skills);

    public bool IsLearned(string uid) => skills.GetSkill(uid) > 0;

    public long MostInSlot(UnitParams unit) => Fit(skills.QuarterOfLeadership, unit);

    /// <param name="slots">Those of the army that these creatures have.</param>
    public long MostInReserve(UnitParams unit, int slots) => Fit(slots * skills.QuarterOfLeadershipReserve, unit);
    public long MostInReserve(UnitParams unit) => MostInReserve(unit, army.GetCoefArmy(unit.typeId));

    /// <summary>How much of its slot a troop takes.</summary>
    public float Share(UnitParams unit, long count) => Share(unit, count, skills.QuarterOfLeadership);

    public bool IsLow(UnitParams unit, long count) => Share(unit, count) < LowArmyLimit;
    public bool IsReserveLow(UnitParams unit, long count) => Share(unit, count, skills.QuarterOfLeadershipReserve) < LowArmyLimit;

    /// <summary>Whether one more leaves anything free. A slot that the next one would fill to the brim counts as full.</summary>
    public bool HasRoom(UnitParams unit, long count) => HasRoom(unit, count, skills.QuarterOfLeadership);
    public bool HasRoomInReserve(UnitParams unit, long count) => HasRoom(unit, count, army.GetCoefArmy(unit.typeId) * skills.QuarterOfLeadershipReserve);

    private static bool HasRoom(UnitParams unit, long count, long leadership) => unit.subordination > 0 && (count + 1) * unit.subordination < leadership;
    private static long Fit(long leadership, UnitParams unit) => unit.subordination > 0 ? Math.Max(0, leadership) / unit.subordination : 0;
    private static float Share(UnitParams unit, long count, long leadership) => leadership > 0 ? count * unit.subordination / (float)leadership : 0;
}
