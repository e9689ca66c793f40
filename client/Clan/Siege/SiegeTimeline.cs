/*
 * Draws the way to a siege as a bar between two coins, with a third coin where the field opens.
 * The constructor builds the widgets once; Show then moves and rewrites them from the given times
 * and the shared SiegeAPI.Options, and may be called as often as wished.
 */
using Engine.Painting;
using Engine.Widgets;
using QMNet;
using static Engine.Widgets.Ui;

namespace UI.Clans;

/// <summary>From the call to arms to the first blow: on the way stands the moment at which the field opens.</summary>
internal sealed class SiegeTimeline
{
    private const int CoinSize = 50, BarHeight = 16, TextWidth = 200;
    /// <summary>Of a countdown that is not the current one.</summary>
    private const uint TimerTextColor = 0xA88C5C;

    private readonly int _width;
    private readonly Bar _way;
    private readonly Widget _gate;
    private readonly RichLabel _openTimerText, _startTimerText;

    /// <summary>
    /// The width must be at least twice TextWidth, 400, or the Math.Clamp in Show throws because
    /// its upper bound falls below 0.
    /// </summary>
    public SiegeTimeline(int width)
    {
        _width = width;
        Root = Layers(
            new Bar(Tone.Gilt, BarHeight).Wide(width - CoinSize).At(Spot.Top).With(way => way.Top = (CoinSize - BarHeight) / 2).As(out _way),
            Coin("hunting-horn").At(Spot.TopLeft),
            Coin("open-gate").As(out _gate),
            Coin("crossed-swords").At(Spot.TopRight),
            Paragraph("", TextWidth, TextStyle.Label).Centred().With(text => text.Top = CoinSize + 10).As(out _openTimerText),
            Paragraph("", TextWidth, TextStyle.Label).Centred().At(Spot.TopRight).With(text => text.Top = CoinSize + 10).As(out _startTimerText)).Wide(width);
    }

    public Pile Root { get; }

    public void Show(SiegeTimes times, double now)
    {
        var (options, isOpen) = (SiegeAPI.Options, times.IsOpen(now));
        // Without a delay both quotients would divide by zero, so gate and share stay 0 then.
        var (whole, gate) = (options.startDelay / 1000.0, options.startDelay > 0 ? (float)options.openDelay / options.startDelay : 0);
        // The share grows as the start comes nearer: with a delay of 1800 seconds and 450 left it
        // is 0.75.
        _way.Share = whole > 0 ? (float)(1 - (times.Start - now) / whole) : 0;
        // The centre of the gate, measured between the centres of the outer coins. With a width of
        // 660 and opening after a third of the delay, it is 25 + 203 = 228, so the coin starts at
        // 203 and its text at 128. The text is clamped so that it never runs into the one at the
        // right.
        var middle = CoinSize / 2 + (int)(Math.Clamp(gate, 0, 1) * (_width - CoinSize));
        (_gate.Left, _openTimerText.Left) = (middle - CoinSize / 2, Math.Clamp(middle - TextWidth / 2, 0, _width - 2 * TextWidth));
        (_openTimerText.Text, _openTimerText.Colour) = isOpen
            ? (Say("siege.opentimer.completed"), TimerTextColor)
            : ($"{Say("siege.opentimer")}\n{TimeUtils.PrettyPrintSeconds(times.Open - now)}", Tone.TextGold);
        (_startTimerText.Text, _startTimerText.Colour) =
            ($"{Say("siege.starttimer")}\n{TimeUtils.PrettyPrintSeconds(Math.Max(0, times.Start - now))}", isOpen ? Tone.TextGold : TimerTextColor);
    }

    private static Pile Coin(string icon) => Layers(new Drawn(Skin.Coin(Touch.Rest), CoinSize, CoinSize), Icon(icon, 27, Tone.TextGold).At(Spot.Middle)).Sized(CoinSize, CoinSize);
}
