/*
 * Builds the coloured pieces and sentences of the battle's log. Tell and TellTeleport look the
 * troop up in the model, colour its name by whether the player owns it, and put it into a
 * translated format together with the spell's name. An unknown troop yields the empty tuple
 * instead of an exception.
 */
using Engine.Widgets;
using QMNet;

namespace Quillmere.Battle;

/// <summary>A text of the battle's log and the troop it is about; without a text there is nothing to tell.</summary>
public readonly record struct TroopIdTextTuple(string TroopId, string Text);

public static class LogColors
{
    public const string ALLYCOLOR = "#0055bb", OPPCOLOR = "#cc0000", SPELLCOLOR = "yellow";
}

/// <summary>Sentences of the battle's log.</summary>
public static class TroopLog
{
    public static string ToString(bool isPlayers, string unitName) => Paint(isPlayers, Markup.Escape(unitName));

    /// <summary>With its numbers before and after.</summary>
    public static string ToString(bool isPlayers, string unitName, long biomassWas, long biomassLeft, int unitHealth) =>
        Paint(isPlayers, $"{Markup.Escape(unitName)}({TroopParams.CountUnits(biomassWas, unitHealth)})->({TroopParams.CountUnits(biomassLeft, unitHealth)})");

    /// <summary>
    /// The name is escaped before the tag is put around it, so that its own characters are not read
    /// as markup.
    /// </summary>
    public static string Spell(string name) => $"<color={LogColors.SPELLCOLOR}>{Markup.Escape(name)}</color>";

    internal static TroopIdTextTuple Tell(string format, BattleEffect effect, BattleModel model)
    {
        // The effect's type selects the translation; an effect without a translated name is left
        // out of the log.
        var name = I18N.Instance.GetServerString($"spells.effect.{effect.effectType}");
        return name == "" || !model.TryGetTroopById(effect.troopId, out var troop) ? new("", "")
            : new(troop.TroopId, Say(format).Fill(Name(troop, model), Spell(name)));
    }

    /// <summary>
    /// The spell fills the first place and the troop the second, the reverse of Tell, so formats
    /// for the two cannot be swapped.
    /// </summary>
    internal static TroopIdTextTuple TellTeleport(string troopId, BattleModel model) => !model.TryGetTroopById(troopId, out var troop) ? new("", "")
        : new(troopId, Say("battler.log.teleport").Fill(Spell(I18N.Instance.GetServerString("spells.name.teleportation")), Name(troop, model)));

    private static string Name(TroopState troop, BattleModel model) => ToString(troop.OwnerId == model.PlayerId, troop.Model.UnitName);
    /// <summary>
    /// The text goes in as it is, so callers must have escaped any name in it. The space at the end
    /// parts it from what follows.
    /// </summary>
    private static string Paint(bool isPlayers, string text) => $"<color={(isPlayers ? LogColors.ALLYCOLOR : LogColors.OPPCOLOR)}>{text}</color> ";
}
