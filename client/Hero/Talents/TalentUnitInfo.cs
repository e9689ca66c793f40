/*
 * Compares a creature with the highest values among all units, as bars, and lists its own values
 * as numbers. The static tables Bars and Lines describe what is shown; the constructor makes one
 * widget for each entry, and SetInfo fills them by the same index, so tables and widgets must keep
 * one order. The numbers hang in Stats, which is not added here: the owner places it and switches
 * its visibility.
 */
using Engine.Widgets;
using Skills;
using static Engine.Widgets.Ui;

namespace UI.Talents;

/// <summary>What a creature is worth beside all others, and what the next talent adds to it.</summary>
public sealed class TalentUnitInfo : Pile
{
    private const int Gap = 12, BarHeight = 21, ShortWidth = 78;
    private const string Gain = "#3F7A1E";

    /// <summary>
    /// Each entry gives a value and the maximum it is measured against, and both must be in the
    /// same measure: attack and health go through PerPoint, subordination and speed are taken as
    /// they are.
    /// </summary>
    private static readonly (string Key, uint Colour, Func<UnitParams, UnitMaxima, (float Value, float Most)> Value)[] Bars =
    [
        ("subordination", 0xA8741C, (u, most) => (u.subordination, most.Subordination)),
        ("pattack", 0x8A3A1C, (u, most) => (UnitMaxima.PerPoint(u.pAtkMax, u), most.PhysAttack)),
        ("mattack", 0x5A4A9A, (u, most) => (UnitMaxima.PerPoint(u.mAtkMax, u), most.MagAttack)),
        ("health", 0xB02A22, (u, most) => (UnitMaxima.PerPoint(u.health, u), most.Health)),
        ("speed", 0x4A6A9A, (u, most) => (u.speed, most.Speed)),
    ];

    /// <summary>What is short shares a line with what comes next.</summary>
    private static readonly (string Key, string Icon, uint Colour, bool IsShort, Func<UnitParams, (int Min, int Max)> Value)[] Lines =
    [
        ("pattack", "crossed-swords", 0x8A3A1C, false, u => (u.pAtkMin, u.pAtkMax)), ("mattack", "magic-swirl", 0x5A4A9A, false, u => (u.mAtkMin, u.mAtkMax)),
        ("health", "hearts", 0xB02A22, false, u => (u.health, u.health)),
        ("subordination", "swords-emblem", 0xA8741C, true, u => (u.subordination, u.subordination)),
        ("speed", "wingfoot", 0x4A6A9A, false, u => (u.speed, u.speed)),
        ("range", "archery-target", 0x7A4A26, true, u => (u.threshold, u.threshold)), ("charges", "quiver", 0x7A4A26, false, u => (u.charges, u.charges)),
    ];

    private readonly ITroopFactory _troops;
    private readonly ITalentManager _talentManager;
    private readonly TalentProgressBar _stars;
    private readonly Bar[] _bars;
    private readonly (Widget Row, RichLabel Text)[] _stats;
    /// <summary>
    /// Empty until the first SetInfo, then kept, since finding it means going through all units.
    /// </summary>
    private UnitMaxima? _maxima;

    /// <summary>In numbers; they stand in another place than the bars.</summary>
    public Widget Stats { get; }

    public TalentUnitInfo(ITroopFactory troops, ITalentManager talentManager, int width)
    {
        (_troops, _talentManager) = (troops, talentManager);
        // Two columns and the gap fill the width: 450 gives 219 each.
        var half = (width - Gap) / 2;
        _stars = new TalentProgressBar().Wide(half);
        _bars = [.. Bars.Select(bar => new Bar(bar.Colour, BarHeight).Wide(half))];
        _stats = [.. Lines.Select(stat =>
        {
            var row = Row(7, Icon(stat.Icon, 18, stat.Colour), Text("", TextStyle.InkSmall).As(out var text)).Tip(Say($"unitparams.{stat.Key}"));
            return ((Widget)row, text);
        })];
        // A short line takes the next one into its row, and the filter then skips that one, so
        // seven lines make five rows. A short line must therefore be followed by a long one, and
        // can't be the last.
        Stats = Column(3, Lines.Index().Where(line => line.Index == 0 || !Lines[line.Index - 1].IsShort).Select(line => line.Item.IsShort
            ? Row(8, _stats[line.Index].Row.Wide(ShortWidth), _stats[line.Index + 1].Row)
            : _stats[line.Index].Row));
        // The stars and five bars fill three rows of two.
        Widgets.Add(Table(2, Gap, 6, [_stars, .. _bars]));
    }

    public void SetInfo(TalentDetailed card)
    {
        _maxima ??= UnitMaxima.Of(_talentManager.GetUnitsTalents().Select(_troops.GetUnitParamsById));
        // Holds the creature as it is, after the next talent, and at its limit.
        var units = UnitComparison.Of(card, _troops);
        _stars.SetStars(card);
        foreach (var (i, (key, _, value)) in Bars.Index())
        {
            var (has, most) = value(units.Current, _maxima);
            // A maximum of 0 would make the division meaningless, so the bar stays empty.
            _bars[i].Share = most > 0 ? has / most : 0;
            // Flying creatures have a speed text of their own, under talents.bars.speed-fly.
            _bars[i].Text = Say($"talents.bars.{key}{(key == "speed" && units.Current.isFlying ? "-fly" : "")}");
        }
        foreach (var (i, (key, _, _, _, value)) in Lines.Index())
        {
            // These two share a row, and both go when the creature does not shoot.
            _stats[i].Row.Visible = key is not ("range" or "charges") || units.Current.IsRanged;
            // With 4-6 now, 5-8 next and a limit of 10-14, the text reads 4-6, then +2 in green,
            // then the limit in brackets. The gain compares only the upper ends; the limit is
            // dropped once all is learned or it is already reached.
            _stats[i].Text.Text = Describe(value(units.Current), value(units.New), value(units.Limit), card.Learned);
        }
    }

    /// <summary>A value, what the next talent adds to it, and how far it can grow.</summary>
    public static string Describe((int Min, int Max) now, (int Min, int Max) next, (int Min, int Max) limit, bool isLearned) =>
        Range(now)
        + (next.Max == now.Max ? "" : $" <color={Gain}>{next.Max - now.Max:+0;−0}</color>")
        + (isLearned || limit == now ? "" : $" ({Say("talents.stats.max")} {Range(limit)})");

    /// <summary>
    /// Equal ends, as with health or speed, are written as one number.
    /// </summary>
    private static string Range((int Min, int Max) value) => value.Min == value.Max ? $"{value.Max}" : $"{value.Min}-{value.Max}";
}
