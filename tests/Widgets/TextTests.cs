/*
 * Lays out text widgets on a test screen and checks their size, wrapping and letter counts. Tests
 * that read bounds or letter counts add the widgets to a layer and run frames first, because a
 * change shows up there only after layout. Others ask a widget for its measured width directly,
 * giving it room of 1000 so that nothing wraps.
 */
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace Tests.Widgets;

public sealed class TextTests
{
    [Fact]
    public void A_text_wraps_between_words_and_keeps_every_letter() => TestScreen.Run(screen =>
    {
        var text = Paragraph("Кто сторожит мост этой ночью? <b>Двое</b> из нас <sprite name=trophy> несите стрелы", 160);
        screen.Screen.Layer(ScreenLayer.Hud).Widgets.Add(text);
        screen.Frames();
        var line = TextStyle.Body.Size;
        Assert.InRange(text.Bounds.Height, 3 * line, 7 * line);
        // The picture counts as one letter.
        Assert.Equal("Кто сторожит мост этой ночью? Двое из нас * несите стрелы".Length, text.Letters);
        // The space at which the line breaks still belongs to the first line, which makes 23
        // letters here.
        Assert.Equal("Кто сторожит мост этой ".Length, text.FirstLineLetters);

        var size = text.Bounds;
        // Showing fewer letters must not change the layout: the text keeps the room of its full
        // length while it is revealed.
        text.ShownLetters = 5;
        screen.Frames();
        Assert.Equal(size, text.Bounds);
    });

    [Fact]
    public void What_stands_beside_a_text_moves_only_when_the_text_needs_other_room() => TestScreen.Run(screen =>
    {
        // Both short times fit within the minimum width of 60, so switching between them leaves
        // the neighbour where it is.
        var text = new RichLabel(TextStyle.Count) { Text = "1:11", MinWidth = 60 };
        var beside = new RichLabel(TextStyle.Count) { Text = "left" };
        screen.Screen.Layer(ScreenLayer.Hud).Widgets.Add(Row(0, text, beside));
        // The neighbour's own text stays the same, so its centre shifts exactly as far as the
        // label before it grows or shrinks.
        int Left(string now)
        {
            text.Text = now;
            screen.Frames();
            return TestScreen.Centre(beside).X;
        }
        var left = Left("1:11");
        Assert.Equal(left, Left("0:00"));
        var far = Left("much longer than before");
        Assert.True(far > left + 50);
        Assert.True(Left("much longer than before, and again") > far);
        // The room taken by the long text is given back, so the label does not keep its greatest
        // width.
        Assert.Equal(left, Left("0:00"));
    });

    [Fact]
    public void Any_gap_that_a_language_puts_into_numbers_and_times_is_a_gap() => TestScreen.Run(screen =>
    {
        // What a font lacks is shown as a question mark.
        var gaps = " \u00A0\u202F".Select(gap => Text($"6:59{gap}PM")).ToArray();
        screen.Screen.Layer(ScreenLayer.Hud).Widgets.Add(Column(0, gaps));
        screen.Frames();
        // One distinct width means that the plain, no-break and narrow no-break spaces are all
        // drawn alike; a question mark in place of one would change its width.
        Assert.Single(gaps.Select(text => text.Measure(new(1000, 1000)).X).Distinct());
    });

    [Fact]
    public void A_picture_keeps_away_from_the_number_beside_it() => TestScreen.Run(screen =>
    {
        int Width(string markup) => Text(markup).Measure(new(1000, 1000)).X;
        var (picture, number) = (Width("<sprite name=cog>"), Width("150"));
        // The gap must appear on either side of the picture, and also when a colour tag puts the
        // number into a run of its own.
        Assert.All(["<sprite name=cog>150", "150<sprite name=cog>", "<sprite name=cog><color=red>150</color>"], price => Assert.True(Width(price) > picture + number + 1, price));
        // Punctuation gets no such gap: a full stop may add at most one unit beyond its own width.
        Assert.InRange(Width("<sprite name=cog>."), 0, picture + Width(".") + 1);
    });

    [Fact]
    public void One_line_that_does_not_fit_is_cut_and_a_long_word_is_broken() => TestScreen.Run(screen =>
    {
        var (line, word) = (Text("A very long name that nobody can read").Wide(100), Paragraph(new string('w', 60), 100));
        var narrow = Column(0, line, word);
        screen.Screen.Layer(ScreenLayer.Hud).Widgets.Add(narrow);
        screen.Frames();
        Assert.InRange(line.Letters, 1, 37);
        // Sixty letters without a space can only grow in height if the word is broken inside.
        Assert.True(word.Bounds.Height > 3 * line.Bounds.Height);
        // Neither child may push the column wider than the 100 both were given.
        Assert.Equal(100, narrow.Bounds.Width);
    });

    [Fact]
    public void Another_size_of_the_window_keeps_the_layout() => TestScreen.Run(screen =>
    {
        var text = Text("Belongings and <b>treasures</b>", TextStyle.Title);
        screen.Screen.Layer(ScreenLayer.Hud).Widgets.Add(text);
        screen.Frames();
        var width = text.Bounds.Width;
        screen.Resize(2560, 1440);
        screen.Frames(2);
        // Bounds have to stay comparable across window sizes, so a larger window may change the
        // width by no more than 4.
        Assert.InRange(text.Bounds.Width, width - 4, width + 4);
    });
}
