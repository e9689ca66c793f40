/*
 * Builds the window in which the player picks a land and then a way that leads there, and keeps it
 * in step with a TeleportDialog. Make lays out the widgets once and hooks Refresh to the dialog's
 * Changed event and Mark to the chart's Loaded event. Clicks go to the dialog alone, and what is
 * chosen is read back from it, so no choice is stored here. Cards for lands are rebuilt when the
 * dialog's Locations differ from those last shown, cards for ways at each refresh.
 */
using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace StrategicalMap;

internal static class TeleportLayout
{
    /// <summary>
    /// The chart is Height - 70 = 400 high, which leaves 70 for the land's name above it and the
    /// sheet's margins.
    /// </summary>
    private const int Height = 470, LandWidth = 210, LandHeight = 96, ChartWidth = 500, EndWidth = 290, EndSize = 44, MarkSize = 30;
    private static readonly TextStyle Written = new(Face.Title, 17, Tone.ParchmentTitle, Tone.Parchment, true);

    public static WindowFrame Make(TeleportDialog dialog, MapManager charts, PictureTable pictures)
    {
        // As(out ...) fills these while the frame is being built, and Refresh captures them, so it
        // can only run once the frame stands.
        Stack lands, ends;
        ChartPicture chart;
        RichLabel warning, land;
        GameButton go;
        Widget trouble;
        var shown = dialog.Locations;
        var price = new MultiStateResourceHolder();

        var frame = Window(Say("teleport.header"), Column(14,
            Row(14,
                Layers(new ScrollView(Column(8).At(Spot.Top).As(out lands))).On(Skin.Page, 10, 10).Sized(LandWidth + 36, Height),
                Column(8,
                    Text("", TextStyle.InkTitle).At(Spot.Top).As(out land),
                    new ChartPicture(charts, ChartWidth, Height - 70).As(out chart)).On(Skin.Parchment, 16, 14).High(Height),
                Layers(new ScrollView(Column(8).At(Spot.Top).As(out ends))).On(Skin.Page, 10, 10).Sized(EndWidth, Height)),
            Row(10,
                Button(Say("teleport.open-map"), dialog.ShowMap, icon: "treasure-map", size: 17).Named("teleport.map"),
                Button(Say("teleport.open-global-map"), dialog.ShowWorldMap, icon: "world", size: 17).Named("teleport.world"),
                Space(),
                Row(8, Icon("padlock", 20, Tone.Bad), Text("", TextStyle.Body, Tone.Bad).As(out warning)).As(out trouble),
                price,
                Button(Say("teleport.go"), dialog.PortButtonClicked, ButtonStyle.Primary, "magic-portal", 22).Named("teleport.go").As(out go)).FillWide()));

        // Hooked up before the first Refresh: a chart that loaded at once within Show would
        // otherwise get no marks.
        chart.Loaded += view => Mark(dialog, view, pictures);
        dialog.Changed += Refresh;
        Refresh();
        return frame;

        void Refresh()
        {
            frame.Visible = dialog.IsReady;
            if (shown != dialog.Locations)
            {
                shown = dialog.Locations;
                lands.Widgets.Clear();
                foreach (var one in shown) lands.Widgets.Add(Land(dialog, one, charts));
            }
            // Land gives its cards this same id, so both strings must change together. The cards
            // outlive a refresh, which is why they are switched here and not where they are made.
            foreach (var card in lands.Widgets.OfType<Toggle>()) card.IsOn = card.Id == $"to-land.{dialog.SelectedLocation?.LocationId}";
            ends.Widgets.Clear();
            foreach (var way in dialog.SelectedLocation?.Teleports ?? []) ends.Widgets.Add(End(dialog, way, pictures));
            land.Text = dialog.SelectedLocation is { } chosen ? NameOf(chosen) : Say("teleport.minimap.header");
            // Marks are set only when the chart raises Loaded, so a newly chosen way gets its
            // larger mark through this call, even if the land is the same.
            chart.Show(dialog.SelectedLocation?.MinimapId ?? "");
            warning.Text = dialog.GetAvailabilityInfo();
            trouble.Visible = warning.Text != "";
            go.Enabled = dialog.SelectedTeleport != null;
            price.Visible = dialog.Price > 0;
            // The last value is true when the crystals do not suffice. At a price of 0 the holder
            // is filled too, but stays hidden.
            price.Init("crystal", dialog.Price, !dialog.HasEnoughCrystals);
        }
    }

    private static Toggle Land(TeleportDialog dialog, LocationInfo land, MapManager charts)
    {
        var picture = new ChartPicture(charts, LandWidth - 24, LandHeight);
        picture.Show(land.MinimapId);
        var card = ToggleButton(Column(4, picture.At(Spot.Top), Text(NameOf(land), TextStyle.Label).At(Spot.Top)).Wide(LandWidth - 20), staysOn: true);
        card.Click += () => dialog.OnLocationSelected(land.LocationId);
        return card.Named($"to-land.{land.LocationId}");
    }

    private static Toggle End(TeleportDialog dialog, TeleportInfo way, PictureTable pictures)
    {
        // The name may take 290 - 44 - 70 = 176; with the picture's 44 and the gap of 10 that is
        // 230 of the card's 246.
        var card = ToggleButton(Row(10,
            new Drawn(Skin.Figure(Picture(way, pictures), EndSize), EndSize, EndSize),
            Paragraph(way.Name, EndWidth - EndSize - 70, TextStyle.Label)).Wide(EndWidth - 44), staysOn: true);
        // Records compare field by field, but the failedFilters list by reference. With nothing
        // selected no card is on.
        card.IsOn = way == dialog.SelectedTeleport;
        card.Click += () => dialog.OnDestinationSelected(way.teleportId);
        return card.Named($"to-place.{way.teleportId}");
    }

    /// <summary>Each way ends at a mark; the chosen one bears its name.</summary>
    private static void Mark(TeleportDialog dialog, ChartView view, PictureTable pictures)
    {
        foreach (var way in dialog.SelectedLocation?.Teleports ?? [])
        {
            var isChosen = way == dialog.SelectedTeleport;
            // The chosen mark is 30 + 14 = 44 wide with a picture of 38, the others 30 with one of
            // 24.
            var size = isChosen ? MarkSize + 14 : MarkSize;
            var picture = new Drawn(Skin.Figure(Picture(way, pictures), size - 6), size - 6, size - 6);
            var mark = new GameButton(isChosen ? Skin.Coin : _ => null) { Content = picture.At(Spot.Middle), Width = size, Height = size };
            mark.Click += () => dialog.OnDestinationSelected(way.teleportId);
            view.Mark(new(way.x, way.y), isChosen ? Column(0, mark.At(Spot.Top), Text(way.Name, Written).At(Spot.Top)).Inside(0, 20, 0, 0) : mark);
        }
    }

    /// <summary>
    /// A picture of the model's own wins. Without one the id decides, and case counts: "OldCity"
    /// gets the city, "oldcity" the portal.
    /// </summary>
    private static Figure Picture(TeleportInfo way, PictureTable pictures) =>
        pictures.Match($"places/{way.modelId}") ?? pictures[way.cityId.Contains("City") ? "places/city" : "places/teleport"];

    private static string NameOf(LocationInfo land) => I18N.Instance.GetServerOrClientString($"location.{land.LocationId}");
}
