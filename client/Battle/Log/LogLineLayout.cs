/*
 * Makes the widget for one line of the log, and the headings above them. Make picks the form by
 * the type of the line: a round, a text with a badge, or damage in nine columns. Widths, Heads and
 * the cells of a damage line go together by index, so a column must be added to or removed from
 * all three at once.
 */
using System.Globalization;
using Engine.Painting;
using Engine.Widgets;
using UI;
using static Engine.Widgets.Ui;

namespace Quillmere.Battle;

/// <summary>The lines of the log. All are equally high, so that thousands can be scrolled without being made.</summary>
internal sealed class LogLineLayout(ItemRenderer renderer)
{
    /// <summary>
    /// The nine columns add up to 1128, which leaves 52 of the width for the edges.
    /// </summary>
    public const int Height = 50, Width = 1180;
    /// <summary>
    /// Good and Bad also mark the sides, the player's and the opponent's, while Heal is for gains.
    /// </summary>
    public const uint Good = 0x8EBBFF, Bad = 0xFF8A74, Heal = 0xA8E07A;
    private const int Card = 42, Badge = 118, Edge = 14;
    private const string EmptyValue = "-";

    /// <summary>Attacker, physical, magical, total, the arrow, target, defence, health, fallen.</summary>
    private static readonly int[] Widths = [Badge, 136, 136, 150, 60, Badge, 140, 150, 120];
    /// <summary>
    /// These are the ends of text keys. The empty one stands over the arrow and is not looked up.
    /// </summary>
    private static readonly string[] Heads = ["attacker", "phys", "mag", "total", "", "target", "defense", "health", "death"];
    private static readonly TextStyle
        Number = new(Face.Strong, 17, Tone.Text), Round = new(Face.Title, 19, Tone.TextGold), Small = new(Face.Text, 13, Tone.Text);

    /// <summary>
    /// Edge is the inset of the lines and 6 that of the page in BattleLogLayout, so the headings
    /// stand over their columns.
    /// </summary>
    public static Widget Headings() => Row(0, Heads.Select((head, i) =>
        Text(head == "" ? "" : Say($"battler.log.head.{head}"), TextStyle.Caption).Wide(Widths[i]))).Inside(Edge + 6, 2, 0, 0);

    public Widget Make(LogTableLine line) => line switch
    {
        LogTableTurnLine turn => Layers(Row(12, Icon("hourglass", 22), Text(turn.Message, Round)).At(Spot.Middle)).On(Skin.RowChosen).Fill(),
        LogTableTextLine text => Row(0, Show(text.Unit).Wide(Badge), Text(OnLeather(text.Message)).FillWide()).On(Skin.RowOdd, Edge).Fill(),
        LogTableDamageLine damage => Make(damage),
        _ => Layers(),
    };

    /// <summary>
    /// The first cells take the attacker's colour, those after the arrow the target's, except that
    /// healing turns health and fallen to Heal. Blocks are added because they are negative: damage
    /// 120 with block -20 is written as 100.
    /// </summary>
    private Widget Make(LogTableDamageLine line)
    {
        var (data, colour, targetColour) = (line.Damage, SideOf(line.Damager), SideOf(line.Target));
        var change = data.IsHeal ? Heal : targetColour;
        Widget?[] cells =
        [
            Show(line.Damager),
            Text(Damage(data.PhysDamage, data.PhysBlock, 21), Number, colour),
            Text(Damage(data.MagicDamage, data.MagicBlock, 25), Number, colour),
            Text(Total(data), Number, colour),
            Icon("play-button", 20, colour),
            Show(line.Target),
            Text(Sprite(24, Write(data.DefensedDamage)), Number, targetColour),
            Text(Sprite(22, Signed(data.FinalDamage)), Number, change),
            Text(data.DeathsCount == 0 ? EmptyValue : Sprite(23, Signed(data.DeathsCount)), Number, change),
        ];
        return Row(0, cells.Select((cell, i) => Layers(cell!.At(Spot.Left)).Wide(Widths[i]))).On(Skin.RowOdd, Edge).Fill();
    }

    /// <summary>
    /// A count above 0 is written as "x12", otherwise the name takes the 62 left beside the card.
    /// Null gives an empty cell, so the columns keep their places.
    /// </summary>
    private Ghost Show(LogTableUnitData? unit) => new(unit == null ? Layers() : Row(7,
        renderer.SetCustom(new(Card), unit.Icon, unit.Grade, unit.StarsCount, 0),
        unit.UnitsCount > 0
            ? Text($"x{unit.UnitsCount}", Number, SideOf(unit))
            : Paragraph(unit.UnitName, Badge - Card - 14, Small).With(name => name.Colour = SideOf(unit))));

    /// <summary>The block is negative: what is left has passed it.</summary>
    private static string Damage(int damage, int block, int sprite) => damage == 0 && block == 0 ? EmptyValue : Sprite(sprite, Write(damage + block));

    /// <summary>
    /// The multiplier gets a second, smaller row only above 1, so an ordinary blow shows the total
    /// alone.
    /// </summary>
    private static string Total(LogDamageData data) =>
        Write(data.Total) + (data.CritMultiplier > 1 ? $"\n<size=88%><sprite index=20>×{data.CritMultiplier.ToString(CultureInfo.CurrentCulture)}</size>" : "");

    /// <summary>
    /// Null counts as not the player's, so a damage line without a known attacker is coloured Bad.
    /// </summary>
    private static uint SideOf(LogTableUnitData? unit) => unit?.IsBelongsToPlayer == true ? Good : Bad;

    /// <summary>The colours in which the battle speaks of both sides are made for light ground.</summary>
    private static string OnLeather(string markup) => markup
        .Replace(LogColors.ALLYCOLOR, $"#{Good:X6}")
        .Replace(LogColors.OPPCOLOR, $"#{Bad:X6}")
        .Replace($"={LogColors.SPELLCOLOR}>", "=#FFD98A>");

    private static string Sprite(int index, string text) => $"<sprite index={index} tint=1> {text}";
    private static string Write(int number) => number.ToString(CultureInfo.CurrentCulture);
    /// <summary>
    /// Zero falls under the first format and becomes "+0"; 5 gives "+5" and -12 gives "-12".
    /// </summary>
    private static string Signed(int number) => number.ToString("+0;-#", CultureInfo.CurrentCulture);
}
