/*
 * Lays out a speaker's card, the spoken words and a column of answers on a page at the foot of the
 * screen, above a ground that fills the rest. Taps on ground, page, card and words share one
 * callback, while each answer button calls its own. Show changes the speaker and the answers and
 * leaves the answers unseen until ShowAnswers; the words themselves are written from outside,
 * through Text.
 */
using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI.Quests;

internal sealed class QuestNodeTellerLayout
{
    private const int CardWidth = 112, CardHeight = 160, Edge = 16;
    /// <summary>The parchment ends between two buttons of the main menu and cuts none in half.</summary>
    private const int TextWidth = 540;
    private static readonly TextStyle Spoken = TextStyle.Ink with { Size = 20 }, Answer = TextStyle.Label with { Size = 17 };

    private readonly PictureTable _pictures;
    private readonly Drawn _speaker = new(null, CardWidth, CardHeight);
    private readonly Stack _answers = Column(7);

    public QuestNodeTellerLayout(PictureTable pictures, Action tap)
    {
        _pictures = pictures;
        Root = Layers(
            Tappable(tap).Fill().Named("teller.ground"),
            Layers(
                Tappable(tap).Fill(),
                Columns(22, Tappable(tap, _speaker), Column(14, Tappable(tap, Paragraph("", TextWidth, Spoken).Named("teller.text").As(out Text)), _answers))
                    .Inside(24, 18, 24, 18)).On(Skin.Parchment).Named("teller.page").At(Spot.Bottom, bottom: Edge)).Fill();
    }

    public readonly Pile Root;
    public readonly RichLabel Text;

    public void Show(string portraitId, IEnumerable<(string Text, Action Choose)> answers)
    {
        _speaker.Picture = Skin.StandingCard(_pictures.Person(portraitId), Tone.Neutral);
        _answers.Widgets.Clear();
        foreach (var (i, (text, choose)) in answers.Index()) _answers.Widgets.Add(Button(text, choose).Named($"teller.answer.{i}"));
        _answers.Visible = _answers.Widgets.Count > 0;
        // Opacity hides the answers while Visible stays on, so they hold their room and the page
        // does not shift when they appear. Their buttons can be hit before that, so the given
        // Choose must cope with an early tap.
        _answers.Opacity = 0;
    }

    public void ShowAnswers() => _answers.Opacity = 1;

    private static GameButton Button(string text, Action choose)
    {
        // The 44 is twice the side padding of 22: words of at most 496 and their padding together
        // reach TextWidth, 540.
        var button = new GameButton(touch => Skin.Button(Tone.Wood, touch))
        {
            Content = new RichLabel(Answer) { Text = text, Wraps = true, MaxWidth = TextWidth - 44 }, Padding = new(22, 6), IsSingle = true,
        };
        button.Click += choose;
        return button;
    }
}
