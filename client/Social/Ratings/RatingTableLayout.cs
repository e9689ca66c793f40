/*
 * Shows the hero rating: three stands, a list of the next places, and a short list for those
 * further down. Buttons call SwitchRating on the table, and its Changed event leads back to
 * Refresh. Refresh wraps each place in a Line, which MakeStand or MakeLine turns into a widget;
 * both use the same helpers for portrait, numbers, ownership and click. A place without a hero
 * keeps its line and shows dashes instead of data.
 */
using Engine.Painting;
using Engine.Widgets;
using Microsoft.Xna.Framework;
using QMNet;
using static Engine.Widgets.Ui;

namespace UI.Ratings;

/// <summary>The first three on their stands, the others below them, and far below the player's own hero.</summary>
internal sealed class RatingTableLayout
{
    /// <summary>
    /// Across, the buttons, the gap and three stands with 6 between them take 168 + 12 + 3 * 232 +
    /// 2 * 6 = 888 of the page's 900.
    /// </summary>
    private const int KindsWidth = 168, StandWidth = 232, StandHeight = 192, RowHeight = 29, GapHeight = 16, Gap = 12;
    private const int RaceWidth = 120, NumberWidth = 84, Face = 24;

    /// <summary>
    /// The buttons, the captions and the numbers in rows and stands all follow this order, so they
    /// stay matched. A further kind also needs its own case in Number and in SwitchRating, where
    /// the default means wins.
    /// </summary>
    private static readonly (RatingKind Kind, string Icon, string Caption)[] Kinds =
        [(RatingKind.Level, "upgrade", "ratings.by.level"), (RatingKind.Fights, "crossed-swords", "ratings.by.fights"), (RatingKind.Wins, "trophy", "ratings.header.wins")];

    private readonly RatingTable _table;
    private readonly PictureTable _pictures;
    private readonly Tiles<Line> _stands, _lines, _additions;
    private readonly Widget _opener, _waiting;

    /// <summary>All that is seen of it: a line that stays the same keeps its widget.</summary>
    private sealed record Line(int Place, RatingPosition? Hero, RatingKind Leading);

    public RatingTableLayout(RatingTable table, PictureTable pictures)
    {
        (_table, _pictures) = (table, pictures);
        // The list heights of 7 and 2 rows go with the constants in RatingTable: ten places less
        // the three stands, and two additions.
        Root = Layers(
            Column(0,
                Row(Gap,
                    Column(8, Kinds.Select(kind => KindButton(kind.Kind, kind.Icon, Say(kind.Caption)))).Wide(KindsWidth),
                    new ScrollView(new Tiles<Line>(3, StandWidth, StandHeight, 6, MakeStand).As(out _stands)).High(StandHeight)).FillWide(),
                RatingRow.Headings([
                    Text("").Wide(RatingRow.PlaceWidth), Text("").Wide(Face),
                    Text(Say("ratings.header.name"), TextStyle.Caption).FillWide(), Text(Say("ratings.header.race"), TextStyle.Caption).Wide(RaceWidth),
                    .. Kinds.Select(kind => RatingRow.Heading(Say(kind.Caption), NumberWidth))]),
                new ScrollView(new Tiles<Line>(1, 0, RowHeight, 0, MakeLine).As(out _lines)).High(7 * RowHeight),
                Layers(Text("• • •", TextStyle.Small).At(Spot.Middle).As(out _opener)).High(GapHeight).FillWide(),
                new ScrollView(new Tiles<Line>(1, 0, RowHeight, 0, MakeLine).As(out _additions)).High(2 * RowHeight)).Fill(),
            new WaitingSign().At(Spot.Middle).As(out _waiting)).Sized(RatingRow.PageWidth, RatingRow.PageHeight);
        // Refresh needs the lists that the layout has just handed out, so it can neither be
        // subscribed nor called earlier.
        table.Changed += Refresh;
        Refresh();
    }

    public Widget Root { get; }

    private void Refresh()
    {
        // TableLines has ten entries even when nobody is known, so the indexes and the range below
        // are in bounds. The place comes from the index, as Hero may be null.
        var first = _table.TableLines.Select((hero, i) => new Line(i + 1, hero, _table.ActiveRating)).ToArray();
        // The first stands in the middle.
        _stands.Update([first[1], first[0], first[2]]);
        _lines.Update(first[3..]);
        // Here the place is the hero's own position, such as 57, not his index in this short list.
        _additions.Update([.. _table.AdditionalLines.Select(hero => new Line(hero.position, hero, _table.ActiveRating))]);
        (_opener.Visible, _waiting.Visible) = (_table.HasGap, _table.IsWaiting);
    }

    private GameButton KindButton(RatingKind kind, string icon, string caption)
    {
        // The active kind is read on each call, so the button need not be made anew after a
        // switch.
        var button = new GameButton(touch => Skin.Button(_table.ActiveRating == kind ? Tone.Primary : Tone.Wood, touch))
        {
            Content = Row(10, Icon(icon, 22, Tone.TextGold), Text(caption, TextStyle.Label with { Size = 18 })).At(Spot.Left), Padding = new(16, 8),
        };
        // A click on the active kind asks again and keeps the lines meanwhile; another kind
        // empties them first.
        button.Click += () => _table.SwitchRating(kind);
        return button.FillWide().Named($"ratings.by.{kind}");
    }

    private Widget MakeStand(Line line)
    {
        // Portrait and sun take half the wreath: 74 of 148 for the first, 59 of 118 for the
        // others. The place also picks the laurels, as it does in RatingRow.Place, where only 1 to
        // 3 have any.
        var (hero, wreath) = (line.Hero, line.Place == 1 ? 148 : 118);
        return RatingRow.Ground(null, Open(line), Column(1,
            Layers(
                line.Place == 1 ? new Drawn(Glory.Sun, wreath / 2, wreath / 2) { Tint = Color.White * .4f }.At(Spot.Middle) : null,
                Portrait(line, wreath / 2).At(Spot.Middle),
                new Drawn(Glory.Laurels[line.Place - 1], wreath, wreath),
                Text($"{line.Place}", TextStyle.Count).On(Skin.Badge, 9, 1).At(Spot.Bottom)).Sized(wreath, wreath).At(Spot.Top),
            RatingRow.Name(hero?.heroName, IsOwn(line)).Centred(),
            Row(12, Kinds.Select(kind => Value(kind.Icon, Tone.Gilt, RatingRow.Show(Number(line, kind.Kind))))).At(Spot.Top)).FillWide().At(Spot.Bottom)).Named($"rating.{line.Place}");
    }

    /// <summary>
    /// Leading decides which number is gilded. As it is part of Line, a switch of kind makes the
    /// lines unequal and the colours follow.
    /// </summary>
    private Widget MakeLine(Line line) => RatingRow.Make(line.Place, IsOwn(line), Open(line), [
        RatingRow.Place(line.Place, RowHeight),
        Portrait(line, Face),
        RatingRow.Name(line.Hero?.heroName, IsOwn(line)),
        Text(line.Hero is { } hero ? I18N.Instance.GetServerOrClientString($"races.{hero.heroRace}") : RatingRow.Nobody, TextStyle.Dim).Wide(RaceWidth),
        .. Kinds.Select(kind => RatingRow.Number(Number(line, kind.Kind), NumberWidth, kind.Kind == line.Leading))]).Named($"rating.{line.Place}");

    /// <summary>
    /// Without a hero the picture is null but the size stays, so the columns do not shift.
    /// </summary>
    private Drawn Portrait(Line line, int size) =>
        new(line.Hero is { } hero ? Skin.Portrait(_pictures[$"heroes/{hero.heroRace}"], _pictures[$"races/{hero.heroRace}"].Colour, size) : null, size, size);

    /// <summary>
    /// Null in two cases, an empty place or a player whom ProfileOf refuses; Ground then adds no
    /// click.
    /// </summary>
    private Action? Open(Line line) => line.Hero is { } hero ? _table.ProfileOf(hero.userId, hero.heroId, hero.heroName) : null;

    private bool IsOwn(Line line) => line.Hero is { } hero && _table.IsOwn(hero.heroId);

    /// <summary>
    /// An empty place gives null rather than 0, and RatingRow.Show turns that into a dash.
    /// </summary>
    private static long? Number(Line line, RatingKind kind) => kind switch
    {
        RatingKind.Level => line.Hero?.heroLevel,
        RatingKind.Fights => line.Hero?.battles,
        _ => line.Hero?.victories,
    };
}
