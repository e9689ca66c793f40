/*
 * Builds the window for an incoming challenge and shows the aggressor and the time left in it. The
 * constructor lays out the widgets once and keeps those that change; Show fills in the title and
 * picture, and ShowTime is to be called again and again to move the ring and the number. The owner
 * attaches its own handlers to Accept and Decline.
 */
using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace StrategicalMap;

/// <summary>Who attacks, and a ring in which the time to answer runs out. On the map the shared wait sign darkens what is behind it.</summary>
internal sealed class ChallengeLayout
{
    private const int CardWidth = 120, TextWidth = 300, HurryBelow = 10;

    private readonly WindowFrame _frame;
    private readonly Drawn _picture;
    private readonly Ring _ring;
    private readonly RichLabel _seconds;

    private readonly PictureTable _pictures;

    public ChallengeLayout(PictureTable pictures)
    {
        _pictures = pictures;
        Window("", Columns(22,
            new Drawn(null, CardWidth, CardWidth * 142 / 100).As(out _picture),
            Column(16,
                Row(16,
                    Paragraph(Say("challenge.info"), TextWidth),
                    Layers(new Ring(76).As(out _ring), Text("", TextStyle.Title).At(Spot.Middle).As(out _seconds))),
                Row(12,
                    Button(Say("challenge.accept"), style: ButtonStyle.Primary, icon: "crossed-swords").Named("challenge.accept").Single().As(out Accept),
                    Button(Say("challenge.decline")).Named("challenge.decline").Single().As(out Decline))))).As(out _frame).At(Spot.Middle);
    }

    public readonly GameButton Accept, Decline;
    public Widget Root => _frame;

    /// <param name="aggressor">Null when nobody here knows him.</param>
    public void Show(ShortHeroProfile? aggressor)
    {
        // A missing profile and an empty name both give the general word for an opponent. Escaping
        // keeps characters in a name from being read as markup.
        _frame.Title = Say("challenge.header").Fill(Markup.Escape(aggressor is { Name.Length: > 0 } known ? known.Name : Say("battler.screen.opponent")));
        _picture.Picture = Skin.StandingCard(aggressor == null ? PictureTable.Unknown : _pictures[$"heroes/{aggressor.HeroPortraitId}"], Tone.Enemy);
    }

    public void ShowTime(float left)
    {
        _ring.Colour = left < HurryBelow ? Tone.Bad : Tone.Experience;
        _ring.Share = left / (float)Attacks.AnswerTime;
        // Rounded up, so 0 appears only when the time is over: 9.2 shows 10, with the ring already
        // in the hurry colour, and -0.3 shows 0.
        _seconds.Text = $"{MathF.Ceiling(MathF.Max(0, left))}";
    }
}
