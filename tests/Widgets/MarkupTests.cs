/*
 * Checks how game text markup becomes a list of runs, without opening a screen. Each row of the
 * table pairs a markup string with the runs expected from it, and the theory compares the two in
 * order, so a run split or merged differently fails as well. All parsing starts from one base look
 * of size 20, which the two helpers at the end also use to build expected runs.
 */
using Engine.Widgets;
using FontStashSharp.RichText;
using Microsoft.Xna.Framework;

namespace Tests.Widgets;

public sealed class MarkupTests
{
    private static readonly TextLook Plain = new(20);

    /// <summary>
    /// Sizes and offsets build on the look in force: 50% of 30 gives 15, and after the closing tag
    /// -0.75em of 30 gives -22.5. Colours with alpha are expected premultiplied, so green 255 at
    /// alpha 128 becomes 128.
    /// </summary>
    public static TheoryData<string, TextRun[]> Texts => new()
    {
        { "no markup, 3 < 4 > 2", [Run("no markup, 3 < 4 > 2")] },
        { "a<color=red>b</color>c", [Run("a"), Run("b", Plain with { Colour = Color.Red }), Run("c")] },
        { "<#FF8040>a<color=#00FF0080>b", [Run("a", Plain with { Colour = new(255, 128, 64) }), Run("b", Plain with { Colour = new(0, 128, 0, 128) })] },
        // Only the closed property ends: the slant goes on.
        {
            "<b>a<i>b</b>c</i>d",
            [Run("a", Plain with { Bold = true }), Run("b", Plain with { Bold = true, Italic = true }), Run("c", Plain with { Italic = true }), Run("d")]
        },
        { "<size=30>a<size=50%>b</size><voffset=-0.75em>c", [Run("a", new(30)), Run("b", new(15)), Run("c", new TextLook(30) with { Offset = -22.5f })] },
        { "a<br>b<nobr>c d</nobr>", [Run("a"), Run("\n"), Run("b"), Run("c d") with { Unbroken = true }] },
        { "<align=center>a</align></align>b", [Run("a", Plain with { Align = TextHorizontalAlignment.Center }), Run("b")] },
        {
            "<sprite name=gold><sprite=8><sprite index=22 tint=1><sprite=\"set\" name=\"x y\">",
            [Picture("gold"), Picture("8"), Picture("22") with { Tinted = true }, Picture("set/x y")]
        },
        // What is no tag is shown as it was written.
        { "<colour=red>a<color=nocolour>b<size=-4>c<sprite><b", [Run("<colour=red>a<color=nocolour>b<size=-4>c<sprite><b")] },
    };

    [Theory, MemberData(nameof(Texts))]
    public void Reads_the_markup_of_game_texts(string markup, TextRun[] runs) => Assert.Equal(runs, Markup.Parse(markup, Plain));

    [Fact]
    public void What_people_write_gives_no_orders()
    {
        // Were this name read as markup, its closing tag would end the red before the last letter.
        const string name = "<size=99><sprite name=gold></color>I";
        Assert.Equal([Run("a "), Run(name, Plain with { Colour = Color.Red })], Markup.Parse($"a <color=red>{Markup.Escape(name)}", Plain));
        Assert.Equal(name, Markup.Plain(Markup.Escape(name)));
    }

    private static TextRun Run(string text, TextLook? look = null) => new(text, look ?? Plain);
    private static TextRun Picture(string name) => new("", Plain, name);
}
