/*
 * Builds the widget tree of the plain loading screen once, in the constructor, and hands out the
 * parts that change as fields: the text, the bar and the hint at the bottom.
 */
using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace Quillmere.Shell;

internal sealed class LoaderLayout
{
    private const int Hints = 12;

    public LoaderLayout() => Root = Layers(
        new Drawn(Backdrops.Night, 0, 0) { Width = null, Height = null }.Fill(),
        Column(14,
            Picture(Backdrops.Emblem).At(Spot.Top),
            Ui.Text("", TextStyle.Name).As(out Text).At(Spot.Top),
            new Bar(Tone.Experience, 16).As(out Progress).Wide(420).At(Spot.Top)).At(Spot.Middle),
        Paragraph("", 640, TextStyle.Dim).Centred().As(out Hint).At(Spot.Bottom, bottom: 44));

    public readonly Pile Root;
    public readonly RichLabel Text, Hint;
    public readonly Bar Progress;

    /// <summary>
    /// Next leaves out its upper bound, so the keys run from hints.0 to hints.11; Hints has to
    /// agree with the number of texts. A server text goes before the client's own.
    /// </summary>
    public void NextHint() => Hint.Text = I18N.Instance.GetServerOrClientString($"hints.{Random.Shared.Next(Hints)}");
}
