/*
 * Draws the clan log from a ClanLogView: a header, a scrolling list of lines, and in their place a
 * message or a waiting sign while there are none. The constructor builds the widgets once and
 * subscribes to the view; from then on Refresh copies the view's state into them at each change.
 * The filter's button and panel come from ClanLogTypeFilter, which works on the same view.
 */
using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI.Clans;

/// <summary>A log on parchment, each line with its date and in the ink of its kind.</summary>
internal sealed class ClanLogLayout
{
    /// <summary>
    /// DateWidth serves both the header and the lines, which keeps the two columns aligned.
    /// </summary>
    private const int Edge = 12, DateWidth = 170, LineHeight = 42, AdviceWidth = 420;
    /// <summary>So many letters surely fit into a line of the log; of more the rest is read in a tip.</summary>
    private const int Room = 180;
    private static readonly TextStyle Words = TextStyle.Ink with { Size = 16 };
    private static readonly Painted Light = Skin.Plain(Tone.Parchment, 60), Dark = Skin.Plain(0x8A5A2A, 38);

    /// <summary>
    /// LogType.None has no ink of its own; Make then gets the default 0.
    /// </summary>
    private static readonly Dictionary<LogType, uint> Inks = new()
    {
        [LogType.Storage] = 0x38581A, [LogType.Heroes] = 0x24508C, [LogType.Siege] = 0x9A2C20, [LogType.Others] = Tone.ParchmentTitle,
    };

    private readonly ClanLogView _view;
    private readonly Tiles<ClanLogItem> _lines;
    private readonly ScrollView _scroll;
    private readonly RichLabel _nothing;
    private readonly Widget _waiting;
    /// <summary>
    /// The filter of the last Refresh, kept to notice when another is chosen.
    /// </summary>
    private LogType _filter;

    public ClanLogLayout(ClanLogView view, int width = 904, int height = 470)
    {
        _view = view;
        var filter = new ClanLogTypeFilter(view);
        Root = Column(10,
            Layers(
                Column(6,
                    Row(0, Text(Say("clan.log.time-header"), TextStyle.InkTitle with { Size = 19 }).Wide(DateWidth), Text(Say("clan.log.event-header"), TextStyle.InkTitle with { Size = 19 }))
                        .Inside(Edge, 0, Edge, 0),
                    new ScrollView(new Tiles<ClanLogItem>(1, 0, LineHeight, 0, Make).As(out _lines)).Named("log.lines").Fill().As(out _scroll)).Fill(),
                Paragraph("", AdviceWidth, TextStyle.Ink).Centred().At(Spot.Middle).As(out _nothing),
                new WaitingSign().At(Spot.Middle).As(out _waiting),
                filter.Panel.At(Spot.BottomLeft)).On(Skin.Parchment, 16, 14).Fill(),
            filter.Button).Sized(width, height);
        // The panel of filters is closed when the view is left, so it is not found open on return.
        // The Refresh after it shows what the view already holds, since no change need follow.
        view.Changed += Refresh;
        view.Left += filter.Close;
        Refresh();
    }

    public Widget Root { get; }

    private void Refresh()
    {
        _lines.UpdateTop(_view.Shown);
        // Goes back to the top only when the filter has changed; a new line under the same filter
        // leaves the reader's place alone. The comparison must come before _filter is overwritten.
        if (_filter != _view.CurrentFilter) _scroll.Offset = 0;
        _filter = _view.CurrentFilter;
        // An error takes the place of the usual words for an empty log. The text shows only with
        // no lines and no waiting, so an error is not seen here while older lines are still
        // listed.
        _nothing.Text = _view.Error != "" ? _view.Error : Say("clan.log.empty");
        (_nothing.Visible, _waiting.Visible) = (_view is { Shown: [], IsWaiting: false }, _view is { Shown: [], IsWaiting: true });
    }

    private static Widget Make(ClanLogItem line)
    {
        // The text wraps, but the row clips what exceeds its height. At 180 letters there is no
        // tip, at 181 the tip holds the whole line.
        var entry = line.Entry;
        var words = new RichLabel(Words) { Text = entry.log, Wraps = true, Colour = Inks.GetValueOrDefault(entry.type) }.FillWide();
        return Row(0,
            Text(entry.date.ToString(QmCultureInfo.ChatTimeFormat, QmCultureInfo.CurrentCulture), TextStyle.InkSmall, 0).Wide(DateWidth),
            words.Tip(() => words.Letters > Room ? Tooltip(entry.log) : null)).On(line.IsDark ? Dark : Light, Edge).Fill().With(row => row.ClipToBounds = true);
    }
}
