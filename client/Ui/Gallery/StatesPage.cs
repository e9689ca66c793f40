/*
 * Draws buttons, coins, tabs, rings, bars, cards and texts in their various states at once. The
 * faces for the pointer do not wait for a real one: each is drawn by asking the skin for a given
 * Touch value. The left column runs through those values and through shares from empty to full,
 * and the right one shows item cards and kinds of text.
 */
using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;
using static Quillmere.Gallery.GalleryScene;

namespace Quillmere.Gallery;

/// <summary>Each face that a widget can have, side by side, as if the pointer were there.</summary>
internal static class StatesPage
{
    /// <summary>
    /// Taken from the enum itself, so a value added to it appears in the rows of buttons, coins and
    /// tabs without a change here.
    /// </summary>
    private static readonly Touch[] Touches = Enum.GetValues<Touch>();
    /// <summary>
    /// One figure serves all the cards that show a picture, so they differ only in their other
    /// properties.
    /// </summary>
    private static readonly Figure Sword = new("broadsword", Dye.Of(0xA8B4C4), Tone.Gilt);

    /// <summary>
    /// The shares include both ends and a value just above zero: .005 of 200 reads 1 / 200. Rings
    /// below .5 take the bad tone, so .33 is bad and .75 good. In the first row of cards, rarity 0
    /// to 4 gives levels 1, 8, 15, 22 and 29, and wear from .15 to .95, which stays below 1.
    /// </summary>
    public static Widget Make() => Window(Sample("States", "Состояния"), Columns(24,
        Column(12,
            Column(8, new[] { Tone.Wood, Tone.Primary, Tone.Agree }.Select(colour =>
                Row(10, Touches.Select(touch =>
                    Text(Name(touch), TextStyle.Label, touch == Touch.Off ? Tone.TextOff : null).On(Skin.Button(colour, touch), 22, 7))))),
            Row(14, Touches.Select(touch => Icon("cog", 30, touch == Touch.Off ? Tone.TextOff : Tone.TextGold)
                .Sized(58, 58).Inside(14, 14, 14, 14).With(icon => icon.Background = Skin.Coin(touch)))),
            Row(3, Touches.Select(touch => Text(Name(touch), TextStyle.Label with { Size = 18 }).On(Skin.Tab(touch), 20, 8))),
            Row(12, new[] { 0f, .01f, .33f, .75f, 1f }.Select(share => new Ring(58, share < .5f ? Tone.Bad : Tone.Good) { Share = share })),
            Row(12, new[] { 0f, .005f, .5f, 1f }.Select(share => new Bar(Tone.Health) { Share = share, Text = $"{share * 200:0} / 200" }.Wide(94)))),
        Column(12,
            Row(10, Enumerable.Range(0, 5).Select(rarity =>
                new ItemCard { Figure = Sword, Rarity = rarity, Level = rarity * 7 + 1, Wear = .2f * rarity + .15f })),
            Row(10, new ItemCard(), new ItemCard { SlotIcon = "boots" }, new ItemCard { Figure = Sword, IsLocked = true, Rarity = 3 },
                new ItemCard { Figure = Sword, Rarity = 2, IsChosen = true, Count = "12" }),
            Row(10, new ItemCard { Figure = Sword, Rarity = 1 }.Off(), new ItemCard { Figure = Sword, Rarity = 2, IsWaiting = true },
                new ItemCard { Figure = Sword, Level = 40, IsLevelTooHigh = true, Stars = 7 },
                new ItemCard { Figure = Sword, Rarity = 1, Filled = .7f, Count = "700", Mark = new("price-tag") },
                new ItemCard { Figure = Sword, Rarity = 4, Mark = new("price-tag", Tone.Bad) }),
            Text(Sample("Glass for texts that lie straight on the board", "Стекло для надписей прямо на поле")).On(Skin.Veil, 14, 8),
            new TextInput(manyLines: true)
            {
                Text = Sample("A letter to the clan.\nIt may have many lines, and long ones wrap.",
                    "Письмо клану.\nВ нём может быть много строк, а длинные переносятся."),
            }.Wide(390),
            Paragraph(Sample("<b>Bold</b>, <i>slanted</i>, <size=24>large</size>, <#8CC04A>green</color>, <sprite name=trophy> and ",
                "<b>Жирно</b>, <i>наклонно</i>, <size=24>крупно</size>, <#8CC04A>зелено</color>, <sprite name=trophy> и ")
                + "<voffset=5>" + Sample("raised", "выше") + "</voffset>", 390).On(Skin.Tooltip, 14, 10)))).At(Spot.Middle);

    /// <summary>
    /// Whatever is not named here falls to the last case and reads as Rest, so a new Touch value
    /// would need its own case to be told apart.
    /// </summary>
    private static string Name(Touch touch) => touch switch
    {
        Touch.Over => Sample("Over", "Над"), Touch.Pressed => Sample("Down", "Нажато"), Touch.Off => Sample("Off", "Нельзя"), _ => Sample("Rest", "Покой"),
    };
}
