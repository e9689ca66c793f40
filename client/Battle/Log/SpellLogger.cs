namespace Quillmere.Battle;

/// <summary>Tells who has cast what.</summary>
public static class SpellLogger
{
    /// <summary>Empty for what works on by itself.</summary>
    public static string GetCaster(string playerName, string opponentName, string heroId, string participantId) =>
        participantId == "" ? "" : TroopLog.ToString(participantId == heroId, participantId == heroId ? playerName : opponentName);

    public static string GetCastLog(string caster, string spellName) => Say("battler.log.cast").Fill(caster, spellName);

    public static string NameOf(string spellId) => I18N.Instance.GetServerString($"spells.name.{spellId}");
}
