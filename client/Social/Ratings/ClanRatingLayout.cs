/*
 * Lists the clans on one page and keeps it in step with its ClanRatingTable. The constructor
 * builds the headings, the list, a note for an empty answer and a waiting sign, then listens to
 * the table's Changed event and fills the page once. Refresh turns the clans into Line records,
 * and Make turns a record into a row whose click goes back to the table's Open.
 */
using Engine.Painting;
using Engine.Widgets;
using QMNet;
using static Engine.Widgets.Ui;

namespace UI.Ratings;

/// <summary>A long list with a banner for each clan.</summary>
internal sealed class ClanRatingLayout
{
    private const int RowHeight = 42, Gap = 2, Shield = 34, NumberWidth = 108;

    private readonly ClanRatingTable _table;
    private readonly Tiles<Line> _lines;
    private readonly Widget _headings, _empty, _waiting;

    /// <summary>
    /// The mark belongs to the value, so a clan that the hero joins or leaves gives an unequal line
    /// even if its numbers stay the same.
    /// </summary>
    private sealed record Line(ClanRatingPosition Clan, bool IsMarked);

    public ClanRatingLayout(ClanRatingTable table)
    {
        _table = table;
        Root = Layers(
            Column(0,
                RatingRow.Headings([
                    Text("").Wide(RatingRow.PlaceWidth), Text("").Wide(Shield * 7 / 8), Text(Say("ratings.clan.name"), TextStyle.Caption).FillWide(),
                    .. new[] { "ratings.clan.members", "ratings.clan.level", "ratings.clan.prev-tasks", "ratings.clan.tasks" }.Select(key => RatingRow.Heading(Say(key), NumberWidth))]).As(out _headings),
                new ScrollView(new Tiles<Line>(1, 0, RowHeight, Gap, Make).As(out _lines))).Fill(),
            Text(Say("ratings.clan.none"), TextStyle.Dim).At(Spot.Middle).As(out _empty),
            new WaitingSign().At(Spot.Middle).As(out _waiting)).Sized(RatingRow.PageWidth, RatingRow.PageHeight);
        // Comes after the layout, because Refresh uses the widgets that the As calls there hand
        // out.
        table.Changed += Refresh;
        Refresh();
    }

    public Widget Root { get; }

    private void Refresh()
    {
        // Null, before an answer, becomes an empty list here, yet it does not match the [] pattern
        // below, so the note waits for a known list without clans.
        _lines.Update([.. (_table.Lines ?? []).Select(clan => new Line(clan, _table.IsMarked(clan)))]);
        // No gap follows the last row. Ten rows take 10 * 44 - 2 = 438 and fit the 462 under the
        // headings; eleven take 482, so the headings make room for the scroll bar.
        RatingRow.Align(_headings, _lines.Items.Count * (RowHeight + Gap) - Gap);
        (_empty.Visible, _waiting.Visible) = (_table.Lines is [], _table.IsWaiting);
    }

    private Widget Make(Line line)
    {
        var (clan, isOwn) = line;
        return RatingRow.Make(clan.position, isOwn, () => _table.Open(clan),
            RatingRow.Place(clan.position, RowHeight - 2),
            Emblem.Of("vertical-banner", isOwn ? Tone.Own : Tone.Neutral, Shield),
            RatingRow.Name(clan.name, isOwn),
            RatingRow.Number(clan.members, NumberWidth),
            RatingRow.Number(clan.level, NumberWidth),
            RatingRow.Number(clan.prevTasks, NumberWidth),
            RatingRow.Number(clan.tasks, NumberWidth, isLeading: true)).Named($"ratings.{clan.clanId}");
    }
}
