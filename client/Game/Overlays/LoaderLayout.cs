/*
 * Builds the widget tree of the usual loading screen once, under Root, and keeps hold of the parts
 * that Loader changes while it waits: the text, the progress, the way back and the hint.
 */
using Engine.Painting;
using Engine.Widgets;
using UI;
using static Engine.Widgets.Ui;

namespace Quillmere.Shell;

internal sealed class LoaderLayout
{
    /// <summary>
    /// Next leaves out its upper bound, so the keys run from hints.0 to hints.12; a hint added at
    /// the end needs this number raised.
    /// </summary>
    private const int Hints = 13;

    public LoaderLayout() => Root = Layers(
        Ground(Backdrops.Dusk),
        Picture(Lettering.Title).At(Spot.Top, top: 13),
        Column(12,
            Picture(Backdrops.Emblem).At(Spot.Top, bottom: 14),
            Ui.Text("", TextStyle.Name).As(out Text).At(Spot.Top),
            Layers(
                new Bar(Tone.Experience, 18).As(out _progress).Wide(460).Hidden().At(Spot.Top, top: 6),
                new WaitingSign().As(out _waiting).At(Spot.Top)).High(70).At(Spot.Top)).At(Spot.Middle, top: 50),
        Button(Say("error.back")).Named("loading.back").Hidden().As(out Back).At(Spot.Bottom, bottom: 112),
        Layers(Paragraph("", 640).Centred().As(out Hint)).On(Skin.Veil, 22, 9).At(Spot.Bottom, bottom: 34));

    public readonly Pile Root;
    public readonly RichLabel Text, Hint;
    public readonly GameButton Back;
    private readonly Bar _progress;
    private readonly WaitingSign _waiting;

    /// <summary>Most waits have no measure: then only an hourglass turns.</summary>
    public float Progress
    {
        // Exactly one of the two is visible: at 0 or below the sign, at 0.3 the bar with a share
        // of 0.3.
        set => (_progress.Share, _progress.Visible, _waiting.Visible) = (value, value > 0, value <= 0);
    }

    public void NextHint() => Hint.Text = I18N.Instance.GetServerOrClientString($"hints.{Random.Shared.Next(Hints)}");
}
