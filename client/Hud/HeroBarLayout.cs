/*
 * Builds the widget tree of the hero bar and keeps the few widgets that change later. The
 * constructor catches them with As while it nests the tree; HeroBar then fills them through the
 * Show and Set methods, and writes to Level, Head, Experience and Premium directly. Tooltips are
 * given as functions, so they read the latest texts when they are asked for.
 */
using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI;

internal sealed class HeroBarLayout
{
    private const int Face = 112, Medal = 38;

    /// <summary>
    /// The panel begins at 56, half a portrait in, and keeps 70 free inside, so its content starts
    /// at 126, 14 beyond the portrait's 112. The button has no skin of its own and lies over the
    /// portrait to take clicks and the tooltip.
    /// </summary>
    public HeroBarLayout(string name, Figure head) => Root = Layers(
        Column(7,
            Row(10,
                Text(name, TextStyle.Name with { Size = 23 }).With(text => text.MaxWidth = 230).Named("hud.name"), // the purse stands beside it
                Layers(Text("", TextStyle.Caption with { Size = 14 }).As(out _multiplier)).On(Skin.Veil, 7, 1).Named("hud.premium").Hidden().As(out Premium)),
            Row(7,
                Icon("swords-emblem", 18),
                new Bar(Tone.Own).Wide(158).As(out _leadership)).Named("hud.leadership").Tip(() => Hint("tooltip.leadership", _leadership.Text)))
            .On(Skin.Panel).Inside(Face / 2 + 14, 10, 16, 12).At(Spot.TopLeft, Face / 2, 14),
        Layers(
            Portrait(head, Tone.Own, Face, out _).Named("hud.experience").As(out Experience),
            new GameButton(_ => null).Sized(Face, Face).Named("hud.portrait").Tip(() => Hint("tooltip.exp.slider", _missing)).As(out Head),
            Layers(Text("", TextStyle.Count with { Colour = Tone.TextGold }).As(out Level).At(Spot.Middle))
                .Sized(Medal, Medal).On(Skin.Coin(Touch.Rest)).At(Spot.Bottom))
            .Sized(Face, Face + 8)).At(Spot.TopLeft, 14, 12);

    public readonly Pile Root, Premium;
    public readonly Ring Experience;
    public readonly GameButton Head;
    public readonly RichLabel Level;
    private readonly RichLabel _multiplier;
    private readonly Bar _leadership;
    private string _missing = "";

    public void ShowExperience(float share, long missing) => (Experience.Share, _missing) = (share, ResourceHolderFormat.PriceFormat(missing));

    /// <summary>
    /// The cast keeps the division from being one of whole numbers: 30 of 120 gives 0.25, not 0.
    /// The text serves the tooltip too.
    /// </summary>
    public void ShowLeadership(long taken, long most) =>
        (_leadership.Share, _leadership.Text) = ((float)taken / most, $"{ResourceHolderFormat.PriceFormat(taken)} / {ResourceHolderFormat.PriceFormat(most)}");

    public void SetPremium(float multiplier, Func<float> timeLeft)
    {
        // The format drops an empty decimal: 2 becomes "2x".
        _multiplier.Text = multiplier.ToString("#.#", QmCultureInfo.CurrentCulture) + "x";
        Premium.Tip(() => Hint("tooltip.premium", _multiplier.Text, TimeUtils.PrettyPrintSecondsAsDays(timeLeft())));
    }

    private static Widget Hint(string key, params object?[] values) => Tooltip(Say(key).Fill(values));
}
