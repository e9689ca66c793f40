/*
 * Draws one star as a glow beneath a button that holds a dark and a lit picture, of which one is
 * visible at a time. Clicks are reported through OnClick, but the star does not light itself: its
 * owner calls SetSelection. Lighting runs the Flare routine, which swaps the pictures and animates
 * hop and glow; outside a flare the glow follows from selection and mouse.
 */
using System.Collections;
using Engine.Loop;
using Engine.Painting;
using Engine.Widgets;
using SkiaSharp;
using static Engine.Widgets.Ui;

namespace UI.Stars;

/// <summary>One of the stars to choose from. It hops and flares up when it is lit, and glows on.</summary>
public sealed class StarElement : Pile
{
    private const int Size = 76, Reach = 24;
    private const uint DefaultColor = 0x4A3A30, SelectedColor = 0xFFB52E;
    private const float FlareTime = .5f, Hop = 16, Afterglow = .34f, Hint = .2f;

    /// <summary>
    /// The circle overruns the star by Reach on each side: at a width of 76 its radius is 38 + 24 =
    /// 62. Spill must match that overrun.
    /// </summary>
    private static readonly Painted Glow = new((canvas, w, h) =>
    {
        var (middle, radius) = (new SKPoint(w / 2, h / 2), w / 2 + Reach);
        using var light = Brushes.Glow(middle, radius, (0, Tone.Sk(0xFFC860, 210)), (.45f, Tone.Sk(0xFFA838, 110)), (1, Tone.Sk(0xFF9020, 0)));
        canvas.DrawCircle(middle, radius, light);
    }) { Spill = Reach };

    private readonly Drawn _glow, _dark, _lit;
    private readonly GameButton _button;
    private Routine? _flaring;
    private bool _isSelected;

    public StarElement(int number)
    {
        this.number = number;
        Widgets.Add(_glow = new Drawn(Glow, Size, Size).Hidden());
        // A double click is one choice: its second half would take the first one back.
        Widgets.Add(_button = new GameButton(_ => null)
        {
            Content = Layers(Star(DefaultColor).With(star => star.Tint = Tone.Xna(0x8A7A70)).As(out _dark), Star(SelectedColor).Hidden().As(out _lit)),
        }.Single().Named($"stars.{number + 1}"));
        _button.Click += () => OnClick?.Invoke(number);
        // Entering and leaving share one handler, since ShowGlow asks the button itself where the
        // mouse is.
        _button.MouseEntered += (_, _) => ShowGlow();
        _button.MouseLeft += (_, _) => ShowGlow();
    }

    public event Action<int>? OnClick;

    /// <summary>From 0.</summary>
    public int number { get; }

    /// <param name="delay">Stars lit by one click flare one after another.</param>
    public void SetSelection(bool isSelected, float delay = 0)
    {
        // A star that is already lit does not flare again when the owner sets the whole row anew.
        if (_isSelected == isSelected) return;
        _isSelected = isSelected;
        // A flare still running would go on moving and showing the lit star after it was put out,
        // so it is stopped before the pictures are reset.
        _flaring?.Stop();
        (_dark.Visible, _lit.Visible, _lit.Top) = (true, false, 0);
        if (isSelected) _flaring = Engine.Project.Current.Loop.Routines.Run(Flare(delay));
        else ShowGlow();
    }

    private static Drawn Star(uint colour) => Picture(new Figure("round-star", Dye.Of(colour), colour), Size);

    private IEnumerator Flare(float delay)
    {
        // While it waits, the star stays dark, as SetSelection left it.
        if (delay > 0) yield return new Wait(delay);
        var loop = Engine.Project.Current.Loop;
        (_dark.Visible, _lit.Visible) = (false, true);
        for (var passed = 0f; passed < FlareTime; passed += loop.Delta)
        {
            var left = 1 - passed / FlareTime;
            // Left falls from 1 to 0, and the sine makes the hop begin and end at rest. After .125
            // s left is .75, so the star stands 16 * .75 * .71, about 8, higher and the glow is
            // .34 + .66 * .75 = .835; after .375 s it is 3 higher.
            _lit.Top = -(int)MathF.Round(Hop * left * MathF.Sin(left * MathF.PI));
            ShowGlow(Afterglow + (1 - Afterglow) * left);
            yield return null;
        }
        // The last step seldom lands exactly on the end, so the star is set down and the glow
        // brought to its lasting strength here.
        _lit.Top = 0;
        ShowGlow();
    }

    /// <summary>
    /// Selection goes before the mouse: a lit star keeps its afterglow whether or not it is pointed
    /// at.
    /// </summary>
    private void ShowGlow() => ShowGlow(_isSelected ? Afterglow : _button.IsMouseInside ? Hint : 0);

    private void ShowGlow(float strength) => (_glow.Visible, _glow.Tint) = (strength > 0, Tone.Light(0xFFFFFF, strength));
}
