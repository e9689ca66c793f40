/*
 * Builds the window in which MiniMap shows its charts, and keeps it in step with the map's state.
 * Make lays two views over each other, the chart of one land with its side panel and the map of
 * the world, and subscribes to the map's Changed event. Each Changed runs Refresh, which shows one
 * view, hides the other and passes a loaded land on to Draw. Draw sets the chart first and then
 * its marks, since showing a chart drops the old ones. The small builders at the end make the
 * marks, some of them for the legend too.
 */
using Engine.Painting;
using Engine.Widgets;
using QMResources;
using static Engine.Widgets.Ui;

namespace StrategicalMap;

internal static class MiniMapLayout
{
    private const int Width = 572, Height = 540, Side = 318, MarkSize = 38, DepositSize = 24, HeroSize = 44, Rose = 112, LegendSize = 26;
    private static readonly TextStyle Written = new(Face.Title, 17, Tone.ParchmentInk, Tone.Parchment, true);

    /// <summary>Drawn by pen, eight points with a dark side each.</summary>
    private static readonly Painted CompassRose = new((canvas, width, _) =>
    {
        // From here on the origin is the middle and 200 units span the width. At 112 wide a unit
        // is .56, so the longest points, 92 units, reach about 51.5 of the 56 there are.
        canvas.Translate(width / 2, width / 2);
        canvas.Scale(width / 200);
        using var ink = Brushes.Fill(0x7A4E26, 190);
        using var paper = Brushes.Fill(0xEBDAB2);
        using var line = Brushes.Line(0x7A4E26, 1.6f, 200);
        foreach (var radius in new[] { 52, 57, 24 }) canvas.DrawCircle(0, 0, radius, line);
        for (var i = 0; i < 8; i++)
        {
            // Each turn is undone by Restore, or the angles would add up. The first four come to
            // 45, 135, 225 and 315 degrees, the last four to full quarter turns.
            canvas.Save();
            // The slanting points first: the straight ones lie over them.
            canvas.RotateDegrees(i < 4 ? 45 + 90 * i : 90 * i);
            var (length, half) = i < 4 ? (66, 11) : (92, 14);
            // The whole point is filled and outlined first; the ink then covers just the half on
            // its right, which makes the dark side.
            ChartSigns.Fill(canvas, paper, line, (0, -length), (half, -half), (0, 0), (-half, -half));
            ChartSigns.Fill(canvas, ink, null, (0, -length), (half, -half), (0, 0));
            canvas.Restore();
        }
    }) { Spill = 2 };

    public static WindowFrame Make(MiniMap map, GlobalMap world, IResourceManager resources, PictureTable pictures)
    {
        ChartView chart;
        RichLabel name, about;
        Widget land;
        // As wide as the chart, the gap and the side panel together, 572 + 16 + 318 = 906, so both
        // views fill the same room.
        var worldMap = new WorldMapView(world, Width + Side + 16, Height, map.OpenSpecificMap) { Hero = () => Hero(map, pictures) };
        MinimapFullData? drawn = null;
        GridPosition? sought = null;

        var frame = Window("", Column(12,
            Layers(
                Row(16,
                    Layers(new ChartView(Width, Height).As(out chart)).On(Skin.Page, 2, 2),
                    Column(12,
                        Text("", TextStyle.InkTitle).As(out name),
                        Paragraph("", Side - 40, TextStyle.Ink).As(out about),
                        new ScrollView(Column(6).As(out var legend)).Fill(),
                        new Drawn(CompassRose, Rose, Rose).At(Spot.Top),
                        Button(Say("teleport.open-global-map"), map.ShowGlobalMap, icon: "world", size: 17).Named("map.world").At(Spot.Top))
                        .On(Skin.Parchment, 18, 16).Wide(Side).FillHigh()).As(out land),
                Layers(
                    worldMap.Widget,
                    Button(Say("teleport.open-map"), map.ShowMinimap, icon: "treasure-map", size: 17).Named("map.land")
                        .At(Spot.BottomRight, right: 12, bottom: 12))
                    .On(Skin.Page, 2, 2).As(out var all))));

        map.Changed += Refresh;
        // The map may have changed before this frame was made, so the present state is drawn at
        // once. It has to come after the tree above, which assigns the widgets that Refresh uses.
        Refresh();
        return frame;

        void Refresh()
        {
            (land.Visible, all.Visible) = (!map.IsWorldShown, map.IsWorldShown);
            frame.Title = Say(map.IsWorldShown ? "map.world" : "map.land");
            if (map.IsWorldShown) worldMap.Refresh();
            else if (map.Shown is { } full) Draw(full);
            else chart.Clear();
        }

        void Draw(MinimapFullData full)
        {
            var texts = I18N.Instance;
            var data = full.MinimapData;
            name.Text = texts.GetServerOrClientString($"location.{data.LocationId}");
            about.Text = texts.GetServerOrClientString($"location.{data.LocationId}.description");
            // Changed is also raised by quests and levels. The legend depends on the loaded data
            // alone, so it is rebuilt only when that is new, while the marks below are set anew
            // each time.
            if (drawn != full)
            {
                legend.Widgets.Clear();
                // Places with a written name come first, and within both groups the server's order
                // stays, as the sort is stable. A place whose text is empty gets no row.
                foreach (var place in data.Objects.OrderByDescending(place => place.HasName))
                    if (NameOf(data.LocationId, place) is { Length: > 0 } called)
                        legend.Widgets.Add(Row(8, Mark(place, pictures, LegendSize), Text(called, TextStyle.Ink)).Explained(place.TooltipText));
            }
            // This also sets the cell size that Mark and GridToPos reckon with, so it must precede
            // them.
            chart.Show(full.Texture);
            foreach (var deposit in data.Resources) chart.Mark(new(deposit.X, deposit.Y), Deposit(deposit.Id, resources, pictures));
            foreach (var place in data.Objects) chart.Mark(new(place.X, place.Y), Place(data.LocationId, place, pictures));
            foreach (var (quest, cell) in map.Cursors) chart.Mark(cell, Quest(quest, () => map.OpenQuestDialog(quest)));
            if (map.HeroCell is { } hero) chart.Mark(hero, Hero(map, pictures));
            // The view moves only for new data or another wanted centre. If Centre goes from null
            // to (10, 20), the chart jumps there once; a later quest change finds it equal to
            // sought and leaves the player's own dragging alone. Without a centre or a hero here,
            // default is the middle of the chart.
            if (drawn != full || map.Centre != sought) chart.Zoom.CenterMapTo((map.Centre ?? map.HeroCell) is { } centre ? chart.GridToPos(centre) : default);
            (drawn, sought) = (full, map.Centre);
        }
    }

    private static Widget Place(string land, MinimapNotable place, PictureTable pictures)
    {
        var mark = Mark(place, pictures, MarkSize);
        if (!place.HasName) return mark.Explained(place.TooltipText);
        // It begins at 34, four units over the lower edge of the picture. The chart centres the
        // whole widget on the cell, so the 18 units of padding above make up for the name below.
        var name = Text(NameOf(land, place), Written);
        // The picture stands on its cell, whatever is written below it.
        return Layers(mark.At(Spot.Top), name.At(Spot.Top, top: MarkSize - 4)).Inside(0, 18, 0, 0).Explained(place.TooltipText);
    }

    private static Drawn Mark(MinimapNotable place, PictureTable pictures, int size) =>
        new(Skin.Figure(Seal(pictures[$"places/{place.SpriteId}"]), size), size, size);

    private static string NameOf(string land, MinimapNotable place) => I18N.Instance.GetServerOrClientString($"teleport.name.{land}/{place.Id}");

    private static Widget Deposit(string id, IResourceManager resources, PictureTable pictures) =>
        new Drawn(Skin.Figure(pictures[$"resources/{id}"], DepositSize), DepositSize, DepositSize).Explained(resources.GetResource(id).Name);

    private static Widget Quest(string id, Action open) => RoundButton("scroll-unfurled", 34, open, I18N.Instance.GetServerString($"quest.{id}.name"));

    /// <summary>It stands a little above its cell: the name of the place before it can be read.</summary>
    private static Widget Hero(MiniMap map, PictureTable pictures) =>
        Layers(new Drawn(Skin.Portrait(pictures[$"heroes/{map.Hero.Race}{map.Hero.ClassId}"], Tone.Own, HeroSize), HeroSize, HeroSize))
            .Inside(0, 0, 0, HeroSize / 2).Explained(Say("tooltip.hero"));

    /// <summary>Pictures let the pointer through to the chart; the button that does nothing holds it.</summary>
    private static GameButton Explained(this Widget mark, string tip) => new GameButton(_ => null) { Content = mark, IsGround = true }.Tip(tip);

    /// <summary>As if pressed into the paper in one colour.</summary>
    private static Figure Seal(Figure figure) => figure with { Dye = Dye.Of(Tone.Mix(figure.Colour, 0x8A2A1A, .35f)), Size = 1.1f };
}
