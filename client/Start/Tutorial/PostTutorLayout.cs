/*
 * Lays out the tutorial's closing words: a tappable layer over the whole view, and on it a strip
 * of parchment with the text and a continue button. Layer, text and button all call the same
 * action; the text starts empty and is filled by PostTutorScreen.
 */
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace Tutor;

/// <summary>The words at the foot of the view. A click anywhere leads on.</summary>
internal sealed class PostTutorLayout
{
    private const int TextWidth = 640, TextHeight = 92, Edge = 26;

    public PostTutorLayout(Action next)
    {
        Root = Layers(
            Tappable(next).Fill(),
            Row(26,
                Tappable(next, Paragraph("", TextWidth, TextStyle.Ink with { Size = 20 }).High(TextHeight).As(out MsgText)),
                Button(Say("ui.button.continue"), next, ButtonStyle.Primary).Named("posttutor.next").Single().As(out NextMsgButton))
                .On(Skin.Parchment, 30, 20).At(Spot.Bottom, bottom: Edge)).Fill();
    }

    public readonly Widget Root;
    public readonly RichLabel MsgText;
    public readonly GameButton NextMsgButton;
}
