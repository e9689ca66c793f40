/*
 * Gathers what a log line shows of a troop or spell: picture, tier, stars, count and side. The
 * three methods for troops differ only in where the count comes from and all end in Of. The
 * results are plain records, so a line keeps the numbers of the moment at which it was written.
 */
using Containers;
using Engine.Widgets;
using Skills;

namespace Quillmere.Battle;

/// <summary>Makes the badges of troops and spells.</summary>
/// <param name="countInView">How many of a troop the player sees right now.</param>
internal sealed class LogBadges(BattleModel battleModel, ITalentManager talentManager, PictureNames pictures, Func<string, long?> countInView)
{
    private readonly ImagesContainer spellImages = new(pictures, "spells"), unitImages = new(pictures, "units");

    public LogTableUnitData GetUnitInfo(TroopParams troop) => Of(troop, troop.Number);
    /// <summary>
    /// Falls back to the model's number when the view doesn't have the troop.
    /// </summary>
    public LogTableUnitData GetUnitInfoFromView(TroopParams troop) => Of(troop, countInView(troop.troopId) ?? troop.Number);
    public LogTableUnitData GetTargetUnitInfo(TroopParams troop, LogDamageData data) => Of(troop, data.NumberBeforeDamage);

    /// <summary>
    /// The count of 0 makes the line show the name instead. The name is escaped because UnitName is
    /// read as markup.
    /// </summary>
    public LogTableUnitData GetSkillData(Spelled info) => new(spellImages.Get(info.SpellId), TierOf(info.SpellId, info.SpellLevel),
        talentManager.GetStarsCount(info.SpellLevel), 0, Markup.Escape(SpellLogger.NameOf(info.SpellId)), info.Caster == battleModel.PlayerId);

    /// <summary>
    /// The name stays empty, so a troop with a count of 0 shows only its picture.
    /// </summary>
    private LogTableUnitData Of(TroopParams troop, long count) => new(unitImages.Get(troop.Parms.typeId), TierOf(troop.Parms.typeId, troop.Parms.level),
        talentManager.GetStarsCount(troop.Parms.level), count, "", troop.ownerId == battleModel.PlayerId);

    private int TierOf(string typeId, int level) => talentManager.GetUnitTierAndProgression(typeId, level).Item1;
}
