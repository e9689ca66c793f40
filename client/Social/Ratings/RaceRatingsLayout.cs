/*
 * Shows the races as buttons and, beside them, the members of the chosen race with blocks for
 * their ranks. A click on a race calls SelectRace on the table, whose answer comes back through
 * Changed to Refresh. Refresh copies the table's state into both lists, the rank blocks and the
 * signs. The blocks lie over the member list but outside its scrolled content, so they are handed
 * its offset and must agree with it on the row height.
 */
using Engine.Painting;
using Engine.Widgets;
using QMNet;
using static Engine.Widgets.Ui;

namespace UI.Ratings;

/// <summary>The peoples as large buttons; beside them the heroes of the chosen one, held together by their ranks.</summary>
internal sealed class RaceRatingsLayout
{
    private const int RacesWidth = 216, RaceHeight = 74, Shield = 54, Gap = 16;
    private const int RowHeight = 34, NumberWidth = 110, RankWidth = 140;

    private readonly RaceRatingsTable _table;
    private readonly PictureTable _pictures;
    private readonly Tiles<RaceRating> _races;
    private readonly Tiles<FactionRating> _members;
    private readonly ScrollView _view;
    private readonly RankBlocks _ranks;
    private readonly Widget _headings, _empty, _waiting;
    /// <summary>
    /// The race at the last Refresh. It begins empty, as the table's RaceId does.
    /// </summary>
    private string _shownRace = "";

    public RaceRatingsLayout(RaceRatingsTable table, PictureTable pictures)
    {
        (_table, _pictures) = (table, pictures);
        Root = Layers(
            Columns(Gap,
                new ScrollView(new Tiles<RaceRating>(1, 0, RaceHeight, 8, MakeRace).As(out _races)).Wide(RacesWidth),
                Column(0,
                    RatingRow.Headings(
                        Text(Say("ratings.header.nextrank"), TextStyle.Caption).Wide(RankBlocks.Breadth - 10), Text("").Wide(RatingRow.PlaceWidth),
                        Text(Say("ratings.header.name"), TextStyle.Caption).FillWide(), Text(Say("ratings.header.rank"), TextStyle.Caption).Wide(RankWidth),
                        RatingRow.Heading(Say("ratings.statistics.dominance.caption"), NumberWidth)).As(out _headings),
                    Layers(
                        new ScrollView(new Tiles<FactionRating>(1, 0, RowHeight, 0, MakeMember).As(out _members)).As(out _view),
                        new Ghost(new RankBlocks(pictures, RowHeight, RatingRow.PageHeight - RatingRow.HeadingHeight).As(out _ranks)),
                        Text(Say("ratings.race.none"), TextStyle.Dim).At(Spot.Middle).As(out _empty),
                        new WaitingSign().At(Spot.Middle).As(out _waiting)).Fill()).Fill()).Fill()).Sized(RatingRow.PageWidth, RatingRow.PageHeight);
        // Without this the rows would move and the rank blocks would stay where they are.
        _view.Scrolled += () => _ranks.Scroll(_view.Offset);
        table.Changed += Refresh;
        Refresh();
    }

    public Widget Root { get; }

    private void Refresh()
    {
        _races.Update(_table.Races);
        _members.Update(_table.Members ?? []);
        // Only another race sends the list back to its top; fresh data for the same race leaves
        // the player where he was. It comes before Show, which needs the new offset.
        if (_shownRace != _table.RaceId) _view.Offset = 0;
        _shownRace = _table.RaceId;
        // A block is as high as its count times RowHeight, which holds only while the rows have no
        // gap and heroes of one rank stand together. With counts of 3 and 5 and an offset of 50,
        // the first block reaches from 0 to 50 and the second from 52 to 220.
        _ranks.Show(_table.Ranks, _view.Offset);
        // Thirteen rows take 442 and fit the 462 under the headings; fourteen take 476, and the
        // headings move in for the scroll bar.
        RatingRow.Align(_headings, _members.Items.Count * RowHeight);
        (_empty.Visible, _waiting.Visible) = (_table.Members is [], _table.IsWaiting);
    }

    private Widget MakeRace(RaceRating race)
    {
        // The function reads RaceId whenever it is called, so a button made earlier can still show
        // a new choice.
        var button = new GameButton(touch => Skin.Button(_table.RaceId == race.raceId ? Tone.Primary : Tone.Wood, touch))
        {
            Content = Row(14,
                Emblem.Of(_pictures[$"races/{race.raceId}"], Shield),
                Column(2,
                    Text(I18N.Instance.GetServerOrClientString($"ratings.races.{race.raceId}"), TextStyle.Label with { Size = 20 }),
                    Text(RatingRow.Show(race.dominance), TextStyle.Count, Tone.TextGold))).At(Spot.Left), Padding = new(14, 0),
        };
        button.Click += () => _table.SelectRace(race.raceId);
        return button.Fill().Named($"ratings.{race.raceId}");
    }

    private Widget MakeMember(FactionRating hero)
    {
        var isOwn = _table.IsOwn(hero.heroId);
        // The blank first cell keeps the place clear of the rank blocks: the row's edge of 10 and
        // this width of 140 make up their breadth of 150. Where ProfileOf gives null, the row
        // takes no click.
        return RatingRow.Make(hero.position, isOwn, _table.ProfileOf(hero.userId, hero.heroId, hero.username),
            Text("").Wide(RankBlocks.Breadth - 10),
            RatingRow.Place(hero.position, RowHeight),
            RatingRow.Name(hero.username, isOwn),
            Text(hero.prevRankId == "" ? RatingRow.Nobody : I18N.Instance.GetServerString($"rank.{hero.prevRankId}"), TextStyle.Dim).Wide(RankWidth),
            RatingRow.Number(hero.dominance, NumberWidth, isLeading: true)).Named($"ratings.{hero.heroId}");
    }
}
