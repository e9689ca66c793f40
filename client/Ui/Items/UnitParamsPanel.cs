/*
 * Shows a creature's values in a table with one row for each entry of Lines, and its price below.
 * InitWith sets which rows are visible and decides whether the creature is another level of the
 * one given before. If it is and the panel is seen, a routine runs Change, which writes the
 * differing values in the lit colour and writes them plain after LitTime; otherwise Write fills
 * them in plain at once. Rows are found by index, so Lines and _lines must keep the same order.
 */
using System.Collections;
using Engine.Loop;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI;

/// <summary>
/// What a creature can do and costs. When the player looks from one level of a creature to another, the values that differ
/// light up for a moment.
/// </summary>
public sealed class UnitParamsPanel : Pile
{
    private const float LitTime = .5f;
    private const uint Lit = 0x3F7A1E;

    /// <summary>
    /// A new entry gets its row without further code. Its Key names the label text and is also what
    /// the switch in InitWith goes by, so a value that only some creatures have needs a case there.
    /// </summary>
    private static readonly (string Key, string Icon, uint Colour, Func<UnitParams, string> Value)[] Lines =
    [
        ("health", "hearts", 0xB02A22, u => $"{u.health}"), ("subordination", "flying-flag", 0xA8741C, u => $"{u.subordination}"),
        ("pattack", "crossed-swords", 0x8A3A1C, u => $"{u.pAtkMin}-{u.pAtkMax}"), ("mattack", "magic-swirl", 0x5A4A9A, u => $"{u.mAtkMin}-{u.mAtkMax}"),
        ("speed", "wingfoot", 0x4A6A9A, u => $"{u.speed}"), ("flies", "feathered-wing", 0x4A6A9A, _ => ""),
        ("range", "archery-target", 0x7A4A26, u => $"{u.threshold}"), ("charges", "quiver", 0x7A4A26, u => $"{u.charges}"),
    ];

    private readonly (Widget Row, RichLabel Text)[] _lines = new (Widget, RichLabel)[Lines.Length];
    private readonly ResourceHolder _price = new();
    private UnitParams _oldParams = UnitParams.Empty;
    private Routine? _change;

    public UnitParamsPanel(int width = 130) => Widgets.Add(Column(7,
        Table(2, 14, 5, Lines.Select((line, i) =>
        {
            var row = Row(7, Icon(line.Icon, 18, line.Colour), Text(Say($"unitparams.{line.Key}"), TextStyle.Ink).FillWide(),
                Text("", TextStyle.Ink).As(out var text)).Wide(width);
            _lines[i] = (row, text);
            return row;
        })),
        Row(8, Text(Say("shop.price"), TextStyle.Ink), _price.On(Skin.Plate, 8, 2))));

    public void InitWith(UnitParams unit)
    {
        _price.Init(unit.price.resId, unit.price.value);
        for (var i = 0; i < Lines.Length; i++)
            _lines[i].Row.Visible = Lines[i].Key switch { "range" or "charges" => unit.IsRanged, "flies" => unit.isFlying, _ => true };
        // A routine left over from the last call would write that creature's values over the new
        // ones when its wait ends.
        _change?.Stop();
        // Nobody sees a change while the panel is hidden, and the next creature must not be compared with this one's predecessor.
        var isOtherLevel = _oldParams.typeId == unit.typeId && _oldParams.id != unit.id;
        if (isOtherLevel && this.IsSeen()) _change = Project.Current.Loop.Routines.Run(Change(_oldParams, unit));
        else Write(unit, _ => null);
        _oldParams = unit;
    }

    private IEnumerator Change(UnitParams before, UnitParams now)
    {
        // It compares the finished texts, not the numbers: a change from 10-14 to 10-15 lights the
        // whole range, and "flies", whose text is empty for both, never lights.
        Write(now, i => Lines[i].Value(before) == Lines[i].Value(now) ? null : Lit);
        yield return new Wait(LitTime);
        Write(now, _ => null);
    }

    private void Write(UnitParams unit, Func<int, uint?> colour)
    {
        for (var i = 0; i < Lines.Length; i++) (_lines[i].Text.Text, _lines[i].Text.Colour) = (Lines[i].Value(unit), colour(i));
    }
}
