/*
 * Tests what surrounds travelling: the list of teleports, the levels that open lands, and the
 * minimap with its zoom and its places. Most tests here feed JSON or plain numbers to one class
 * and compare the result. The one about marks opens a real window, since it depends on layout,
 * mouse wheel and dragging.
 */
using System.Text.Json.Nodes;
using ContentManagers;
using Engine.Painting;
using Engine.Widgets;
using Microsoft.Xna.Framework;
using StrategicalMap;

namespace Tests.Map;

public class TravelTests
{
    [Fact]
    public void Ways_are_sorted_by_land_and_say_what_closes_them()
    {
        using var texts = new TestProject();
        TeleportInfo Way(string land, string id, string filters = "") => TeleportInfo.Read(land, JsonNode.Parse($$"""
            {"id":"{{id}}","isAvailable":false,"destination":{"locationId":"{{land}}","minimapId":"{{land}}-map","x":3,"y":4},"filters":[{{filters}}]}
            """));

        // Lands come in the order in which they first appear, and the ways within a land keep
        // theirs, although "b" stands between the two of "a".
        var lands = LocationInfo.Sort([Way("a", "1"), Way("b", "2"), Way("a", "3")]);
        Assert.Equal(["a: 1 3", "b: 2"], lands.Select(land => $"{land.LocationId}: {string.Join(' ', land.Teleports.Select(way => way.teleportId))}"));
        Assert.Equal("b-map", lands[1].MinimapId);

        // Filters that let the hero through are left out. Of those that fail, a known type
        // explains itself, and an unknown one still gives a general sentence.
        var closed = Way("a", "1", """
            {"$type":"Teleport.ClosedFilter","isAvailable":true},
            {"$type":"Teleport.LowerBoundLevelFilter","isAvailable":false,"level":7},
            {"$type":"Teleport.Moon","isAvailable":false}
            """);
        Assert.Equal(["Open from level 7 on.", "The portal does not say why, but it stays shut."], closed.failedFilters.Select(filter => filter.Info));
    }

    [Fact]
    public void One_table_opens_lands_and_capabilities()
    {
        // The table may hold comments. An id found in no group, such as "vale", is open from level
        // 1, and level 5 collects from both groups.
        var gates = LevelGates.Parse("""{ /* why */ "MaxLevel": 40, "NewLand": { "fen": 5 }, "Other": { "forge": 12, "mill": 5 } }""");
        Assert.Equal((5, 12, 1), (gates.LevelOf("fen"), gates.LevelOf("forge"), gates.LevelOf("vale")));
        Assert.Equal(RestrictorContentType.NewLand, gates.Find("fen")!.Type);
        Assert.Null(gates.Find("vale"));
        Assert.Equal((40, "fen mill"), (gates.MaxLevel, string.Join(' ', gates.GetData(5).Select(gate => gate.Id))));
    }

    [Fact]
    public void A_chart_zooms_to_the_pointer_and_never_shows_less_than_it_can()
    {
        var zoom = new ChartZoom(new(400, 300));
        zoom.SetSize(new(1000, 1000));
        zoom.OnZoom(new(100, 50), 1);
        Assert.Equal((2, new Vector2(-200, -100)), (zoom.Value, zoom.Place));
        // Steps beyond either end stop there: nine up at zoomMax, nine down at 1.
        zoom.OnZoom(default, 9);
        Assert.Equal(ChartZoom.zoomMax, zoom.Value);
        zoom.OnZoom(default, -9);
        zoom.Drag(new(-5000, 0));
        // The drag of -5000 is held at -300, half of the 600 by which the chart is wider than its
        // frame.
        Assert.Equal((1, -300), (zoom.Value, zoom.Place.X));
    }

    [Fact]
    public void A_zoomed_chart_outgrows_its_frame_and_marks_stay_on_their_cells() => TestScreen.Run(screen =>
    {
        using var project = new Project(_ => { });
        screen.Play(project);
        var view = new ChartView(400, 400);
        screen.Screen.Layer(ScreenLayer.Dialogs).Widgets.Add(view);
        view.Show(new(new(Bitmaps.New(64, 64)), 20, 20));
        var mark = new Drawn(null, 10, 10);
        view.Mark(new(5, 15), mark);
        screen.Frames(2);
        // 400 pixels for 20 cells make 20 a cell, and the mark sits in the middle of its own: 5 *
        // 20 + 10 = 110 and 15 * 20 + 10 = 310.
        Assert.Equal(new(110, 310), TestScreen.Centre(mark));
        screen.Point(new Point(110, 310));
        for (var i = 0; i < 4; i++) screen.Wheel(1);
        screen.Frames(2);
        Assert.Equal(2, view.Zoom.Value);
        Assert.Equal(800, mark.Parent.Bounds.Width);
        var before = TestScreen.Centre(mark);
        screen.Drag(new(200, 200), new(230, 190));
        // A drag moves the marks by the same number of pixels as the pointer, also at zoom 2.
        Assert.Equal(before + new Point(30, -10), TestScreen.Centre(mark));
    });

    /// <summary>
    /// The picture of a city is made with its model. A destination that is not known adds no line
    /// under the portal's heading, and an unknown type serves as its own picture and tip.
    /// </summary>
    [Theory]
    [InlineData("""{"$type":"MiniMap$City","id":"c","modelId":"human"}""", "cityhuman", "City", true)]
    [InlineData("""{"$type":"MiniMap$Portal","destinations":["nowhere"]}""", "teleport", "Portal. From here you can travel to:\n\n", false)]
    [InlineData("""{"$type":"MiniMap$Moon"}""", "MiniMap$Moon", "MiniMap$Moon", false)]
    public void Places_on_a_chart_have_a_picture_and_a_tip(string json, string picture, string tip, bool hasName)
    {
        using var texts = new TestProject();
        var place = MinimapNotableFactory.Create(JsonNode.Parse(json));
        Assert.Equal((picture, tip, hasName), (place.SpriteId, place.TooltipText, place.HasName));
    }
}
