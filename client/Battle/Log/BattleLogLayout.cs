/*
 * Builds the log window once, in the constructor: the two leaders, the headings and a scroll view
 * over tiles that LogLineLayout makes from the table's lines. Later changes touch only the tiles,
 * through Update. The leaders' numbers are passed in ready and don't change afterwards.
 */
using System.Globalization;
using Engine.Painting;
using Engine.Widgets;
using UI;
using static Engine.Widgets.Ui;

namespace Quillmere.Battle;

/// <summary>How the leaders' powers meet.</summary>
/// <param name="PhysMod">What becomes of physical damage, as a part of it: below 0 for a loss.</param>
internal sealed record BattleLogHeroStats(string HeroName, int PlayerStrength, int EnemyStamina, int PlayerIntellect, int EnemyResist,
    float PhysMod, float MagMod, Figure Picture, bool IsPlayer);

/// <summary>The log on its leather: the leaders, the headings and, of all lines, those in sight.</summary>
internal sealed class BattleLogLayout
{
    private const int Gap = 3, Face = 62;

    private readonly BattleLogTable _table;
    private readonly Tiles<LogTableLine> _lines;
    private readonly ScrollView _view;

    public BattleLogLayout(BattleLogTable table, ItemRenderer renderer, BattleLogHeroStats[] leaders, Action close)
    {
        _table = table;
        // The tiles take the fixed height from LogLineLayout, so a line that needs more room means
        // changing Height there.
        _lines = new(1, 0, LogLineLayout.Height, Gap, new LogLineLayout(renderer).Make);
        Frame = Window(Say("battler.log.title"), Column(8,
            Row(10, leaders.Select(Leader)).FillWide(),
            LogLineLayout.Headings().FillWide(),
            Layers(new ScrollView(_lines).Named("log.lines").As(out _view)).On(Skin.Page, 6, 6).Fill()).Wide(LogLineLayout.Width + 34).At(Spot.Top).FillHigh(), close);
        // Out of sight nothing is refreshed, so whoever shows the window again must call Update.
        // The handler isn't taken off, which ties this layout to the table for as long as the
        // table lives.
        table.Changed += () => { if (_view.IsSeen()) Update(); };
    }

    public WindowFrame Frame { get; }

    /// <summary>
    /// Hands over a copy, because the table goes on inserting at the front of the very list that
    /// Lines exposes.
    /// </summary>
    public void Update() => _lines.UpdateTop([.. _table.Lines]);

    /// <summary>
    /// Power gives five widgets a row, which must agree with the 5 passed to Table. A change of
    /// -0.25 reads "-25.0%" in the Bad colour, a positive one gets Heal, and 0 keeps the default.
    /// </summary>
    private static Widget Leader(BattleLogHeroStats hero) => Row(14,
        new Drawn(Skin.Portrait(hero.Picture, hero.IsPlayer ? Tone.Own : Tone.Enemy, Face), Face, Face),
        Text(Markup.Escape(hero.HeroName), TextStyle.Name).FillWide(),
        Table(5, 12, 2,
            [.. Power("battler.log.phys", "biceps", 0xFF9A6A, hero.PlayerStrength, "hearts", 0xF07060, hero.EnemyStamina, hero.PhysMod),
             .. Power("battler.log.magic", "brain", 0xD8A8E8, hero.PlayerIntellect, "checked-shield", 0xA8C8F0, hero.EnemyResist, hero.MagMod)]))
        .On(Skin.Page, 12, 5).FillWide();

    /// <summary>One leader's strength against the other's resistance, and what comes of it.</summary>
    private static IEnumerable<Widget> Power(
        string name, string icon, uint colour, int power, string against, uint colourAgainst, int resistance, float change) =>
    [
        Text(Say(name), TextStyle.Small),
        Value(icon, colour, Write(power)),
        Text("–", TextStyle.Small),
        Value(against, colourAgainst, Write(resistance)),
        Text(Percent(change), TextStyle.Count, change < 0 ? LogLineLayout.Bad : change > 0 ? LogLineLayout.Heal : null),
    ];

    private static string Write(int number) => number.ToString(CultureInfo.CurrentCulture);
    /// <summary>Adding 0 takes the sign off "-0".</summary>
    private static string Percent(float share) => (share * 100 + 0f).ToString("+0.0;-0.0", CultureInfo.CurrentCulture) + "%";
}
