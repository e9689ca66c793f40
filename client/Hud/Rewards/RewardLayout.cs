/*
 * Lays out the reward screen: title, table of cards and the buttons to take or double.
 * RewardViewController fills the table through ShowCards and sets IsDealt when the cards have
 * landed. Both this and the shared Busy lead to Refresh, which enables the two buttons together.
 */
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI;

/// <summary>Cards in the light of glory, and beneath them what can be done with them.</summary>
internal sealed class RewardLayout
{
    public const int Face = 88;
    private const int CardsInRow = 6, RowsInSight = 3, CardWidth = 124, CardHeight = 138, Gap = 6, Edge = 10, Bar = 16, ButtonsWidth = 580;

    private readonly Pile _table = Layers();
    private readonly GameButton _take, _double;
    private readonly Busy _busy;

    public RewardLayout(Action take, Action makeDouble, Busy busy)
    {
        _busy = busy;
        _double = Button("", makeDouble, ButtonStyle.Agree).Named("reward.double").Single();
        _take = Button(Say("rewardscreen.take"), take, ButtonStyle.Primary, "knapsack").Named("reward.take").Single();
        busy.Changed += Refresh;
        Root = Layers(
            Shade(),
            new Drawn(Glory.Rays, 1060, 700).At(Spot.Middle),
            Column(18,
                Text(Say("rewardscreen.title"), TextStyle.Title with { Size = 32 }).On(Skin.Ribbon, 60, 4).At(Spot.Top),
                _table.At(Spot.Top),
                // What costs nothing stands where it has always stood, with or without the other.
                Layers(_take.At(Spot.Top), _double.At(Spot.TopRight)).Wide(ButtonsWidth).At(Spot.Top)).At(Spot.Middle)).Fill();
    }

    public Widget Root { get; }

    /// <summary>All cards lie on the table.</summary>
    public bool IsDealt
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    }

    /// <summary>
    /// The keyboard asks this too, so keys and buttons obey the same rule.
    /// </summary>
    public bool CanTake => IsDealt && !_busy.IsBusy;

    /// <summary>
    /// The origin is the point that stays in place while the controller scales the card: the middle
    /// across, three tenths down.
    /// </summary>
    public static Widget Card(RewardItem card, string name) => Column(5,
        card.At(Spot.Top),
        Paragraph(Markup.Escape(name.TrimExt()), CardWidth, TextStyle.Body with { Size = 16 }).Centred())
        .Sized(CardWidth, CardHeight).With(all => all.TransformOrigin = new(.5f, .3f));

    /// <summary>
    /// A null price hides the button, for a reward that cannot be doubled or already was.
    /// </summary>
    public void ShowDouble(int? price)
    {
        _double.Visible = price != null;
        _double.Label!.Text = $"{Say("rewardscreen.double")}   <sprite name=crystal> {price}";
    }

    /// <summary>A few stand in the middle; many can be scrolled.</summary>
    public void ShowCards(IEnumerable<Widget> cards)
    {
        _table.Widgets.Clear();
        var rows = Column(Gap, cards.Chunk(CardsInRow).Select(row => Row(Gap, row).At(Spot.Top)));
        // Up to 18 cards make three rows and lie open. The 19th begins a fourth row, and all go
        // into a scroll view 816 wide, 6 * 130 + 20 + 16, and 432 high, 3 * 144.
        _table.Widgets.Add(rows.Widgets.Count <= RowsInSight ? rows : new ScrollView(rows.Inside(Edge, Edge, Edge, Edge))
            .Sized(CardsInRow * (CardWidth + Gap) + 2 * Edge + Bar, RowsInSight * (CardHeight + Gap)));
    }

    private void Refresh() => _take.Enabled = _double.Enabled = CanTake;
}
