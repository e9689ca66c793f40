/*
 * Builds all help pages at once from a table of icons and later only shows or hides them. Texts
 * are found by position, so a new page or line in the table also needs its text under the matching
 * key. BattleHelp measures its progress against PageCount, which grows with the table.
 */
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace Quillmere.Battle;

internal sealed class BattleHelpLayout
{
    private const int PageWidth = 350, PageHeight = 400, Picture = 46;

    /// <summary>Their icons, in the colours that the field has for the same things.</summary>
    private static readonly (string Icon, uint Colour)[][] Pages =
    [
        [("footsteps", 0x2E8AA8), ("crossed-swords", 0xB83A22), ("high-shot", 0xB86A1E), ("sands-of-time", 0x8A5A20)],
        [("spell-book", 0x2E62A8), ("on-target", 0xB83A22), ("checked-shield", 0x4A6A94), ("water-drop", 0x2E7AC0)],
        [("spyglass", 0x8A5A20), ("scroll-unfurled", 0x7A4A22), ("gears", 0x6A5A4A), ("talk", 0x4E7A2C)],
    ];

    private readonly Widget[] _pages = [.. Pages.Select(Page)];

    public BattleHelpLayout(Action close) => Frame = Window(Say("battle.help"), Column(16,
        Row(14, _pages),
        Button(Say("battle.help.close"), close, ButtonStyle.Primary).Named("help.close").At(Spot.Top)), close);

    public static int PageCount => Pages.Length;
    public WindowFrame Frame { get; }

    /// <summary>Null shows all of them.</summary>
    public void Show(int? page)
    {
        // Show(1) leaves only the second page.
        for (var i = 0; i < _pages.Length; i++) _pages[i].Visible = page == null || page == i;
    }

    /// <summary>
    /// For page 0 the title is battle.help.0 and the second line battle.help.0.1. A line's text is
    /// 350 - 46 - 58 = 246 wide; the 58 equals the row's 14 and twice the parchment's 22.
    /// </summary>
    private static Widget Page((string Icon, uint Colour)[] lines, int page) => Column(15,
        Text(Say($"battle.help.{page}"), TextStyle.InkTitle).At(Spot.Top),
        Column(17, lines.Select((line, i) => Row(14,
            Icon(line.Icon, Picture, line.Colour),
            Paragraph(Say($"battle.help.{page}.{i}"), PageWidth - Picture - 58, TextStyle.Ink))))).On(Skin.Parchment, 22, 18).Sized(PageWidth, PageHeight);
}
