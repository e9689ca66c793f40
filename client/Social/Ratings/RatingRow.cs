using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI.Ratings;

/// <summary>What all tables are made of.</summary>
internal static class RatingRow
{
    public const int PageWidth = 900, PageHeight = 490, HeadingHeight = 28, PlaceWidth = 44;
    public const string Nobody = "—";
    private const int Gap = 12, Edge = 10, ScrollBar = 16;

    /// <summary>One line, which is clicked as a whole.</summary>
    /// <param name="isOwn">The player's hero, or his clan.</param>
    public static GameButton Make(int place, bool isOwn, Action? open, params Widget[] cells) =>
        Ground(isOwn ? Skin.RowChosen : place % 2 == 1 ? Skin.RowOdd : null, open, Row(Gap, cells).Fill()).Inside(Edge, 0, Edge, 0);

    /// <param name="open">Nothing where nobody stands, or the player may not look.</param>
    public static GameButton Ground(Painted? rest, Action? open, Widget content)
    {
        var ground = new GameButton(touch => open != null && touch is (Touch.Over or Touch.Pressed) ? Skin.RowOver : rest) { Content = content, IsGround = open == null };
        if (open != null) ground.Click += open;
        return ground.Fill();
    }

    /// <summary>The captions over the columns, as wide as the cells.</summary>
    public static Widget Headings(params Widget[] cells) => Row(Gap, cells).Inside(Edge, 0, Edge, 0).FillWide().High(HeadingHeight);

    /// <summary>Keeps them over their columns, also beside the bar of a list that is longer than the page.</summary>
    public static void Align(Widget headings, int length) => headings.Inside(Edge, 0, length > PageHeight - HeadingHeight ? Edge + ScrollBar : Edge, 0);

    public static RichLabel Heading(string caption, int width) => Text(caption, TextStyle.Caption).ToRight().Wide(width);

    /// <summary>The first three stand in laurels.</summary>
    public static Widget Place(int place, int height) => Layers(
        place is > 0 and <= 3 ? new Drawn(Glory.Laurels[place - 1], height, height).At(Spot.Middle) : null,
        Text($"{place}", TextStyle.Count, place <= 3 ? Tone.TextGold : Tone.TextDim).At(Spot.Middle)).Sized(PlaceWidth, height);

    /// <summary>What a player has written.</summary>
    public static RichLabel Name(string? name, bool isOwn) => Text(name == null ? Nobody : Markup.Escape(name), TextStyle.Label with { Size = 18 }, isOwn ? Tone.TextGold : null).FillWide();

    /// <param name="isLeading">The table is ordered by it.</param>
    public static RichLabel Number(long? number, int width, bool isLeading = false) =>
        Text(Show(number), TextStyle.Count, isLeading ? Tone.TextGold : null).ToRight().Wide(width);

    public static string Show(long? number) => number is { } known ? ResourceHolderFormat.PriceFormat(known) : Nobody;
}
