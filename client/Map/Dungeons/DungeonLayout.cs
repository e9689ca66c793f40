/*
 * Builds the window of the dungeon dialog and keeps it in step with the dialog's state. Make lays
 * out the widgets once and subscribes two local functions: Refresh rebuilds the cards and the
 * details whenever the dialog raises Changed, and Tick only rewrites the remaining times when it
 * raises Ticked. Both work on the captured widgets and on a list of clock labels, which Card fills
 * while the cards are made. Choices flow back through SelectDestination and
 * JoinButtonClickHandler.
 */
using Engine.Painting;
using Engine.Widgets;
using StrategicalMap;
using static Engine.Widgets.Ui;

namespace Dungeon;

internal static class DungeonLayout
{
    private const int ListWidth = 380, ListHeight = 440, InfoWidth = 400, ChartHeight = 220, CardSize = 64;
    private static readonly Figure Mouth = new("dungeon-gate", Dye.Of(0xA8987E), 0xA8987E);

    /// <summary>
    /// Call it once per dialog, as the dialog does by keeping the frame: each call adds further
    /// handlers to its events, and they are not removed here.
    /// </summary>
    public static WindowFrame Make(DungeonDialog dialog, MapManager charts)
    {
        // Assigned by the As(out ...) calls inside the tree below, so that Refresh can reach
        // widgets buried deep in it.
        Stack list;
        ChartPicture chart;
        RichLabel title, about;
        GameButton act;
        var price = new MultiStateResourceHolder();
        // What changes with each second.
        var clocks = new List<(RichLabel Text, DungeonDestination Of)>();

        var frame = Window(Say("dungeon.header"), Row(16,
            Layers(new ScrollView(Column(8).FillWide().As(out list))).On(Skin.Page, 12, 12).Sized(ListWidth, ListHeight),
            Column(12,
                Column(10,
                    Text("", TextStyle.InkTitle).As(out title),
                    new ChartPicture(charts, InfoWidth - 40, ChartHeight).As(out chart),
                    Text(Say("dungeon.description.title"), TextStyle.Ink with { Face = Face.Strong }),
                    Paragraph("", InfoWidth - 40, TextStyle.Ink).As(out about)).On(Skin.Parchment, 20, 16).Wide(InfoWidth).FillHigh(),
                Row(14,
                    price,
                    Button("", dialog.JoinButtonClickHandler, ButtonStyle.Primary, "dungeon-gate").Named("dungeon.act").As(out act))
                    .At(Spot.TopRight)).High(ListHeight)));

        // Subscribed only once the tree stands, since the handlers use its widgets. The direct
        // Refresh then shows the state the dialog already has.
        dialog.Changed += Refresh;
        dialog.Ticked += Tick;
        Refresh();
        return frame;

        void Refresh()
        {
            // The window stays hidden until the dialog has something to offer.
            frame.Visible = dialog.IsReady;
            // Emptied together with the cards; otherwise Tick would go on writing to labels of
            // cards that are gone.
            clocks.Clear();
            list.Widgets.Clear();
            foreach (var element in dialog.Elements) list.Widgets.Add(Card(dialog, element, clocks));
            // New clock labels are empty, and would stay so until the next second.
            Tick();
            act.Visible = price.Visible = dialog.Selected != null;
            // Nothing is chosen while the list loads, or after the chosen dungeon has closed.
            if (dialog.Selected is not { } chosen)
            {
                (title.Text, about.Text) = ("", "");
                chart.Show("");
                return;
            }
            var texts = I18N.Instance;
            title.Text = texts.GetServerOrClientString($"location.{chosen.LocationId}");
            about.Text = texts.GetServerOrClientString($"dungeon.description.{chosen.LocationId}");
            chart.Show(chosen.SceneId);
            act.Enabled = dialog.CanAct;
            // The first case that fits wins, so "closed" comes before the kinds. It also covers a
            // route above the hero's level: one needing 8 reads "closed" to a hero of level 5.
            // While a request runs, the button is disabled but keeps its usual words.
            act.Label!.Text = Say(chosen switch
            {
                _ when !dialog.CanAct && !dialog.Busy.IsBusy => "dungeon.closed",
                DungeonRoute { IsPersonal: false } => "dungeon.open",
                DungeonRoute => "dungeon.go",
                _ => "dungeon.join",
            });
            // Narrows the visibility set above: only routes cost something, and no price is shown
            // for what cannot be chosen now.
            price.Visible = chosen is DungeonRoute && dialog.CanAct;
            // The last argument is true when the hero's resources do not cover the cost.
            if (chosen is DungeonRoute { RouteInfo.priceInfo: var cost }) price.Init(cost.resId, cost.value, !dialog.CanJoin(chosen));
        }

        void Tick()
        {
            // Closed dungeons need no care here: the dialog removes them and raises Changed, which
            // rebuilds the list.
            foreach (var (text, open) in clocks) text.Text = open.TimeoutAt(dialog.Now);
        }
    }

    private static Widget Card(DungeonDialog dialog, DungeonAbstractElement element, List<(RichLabel, DungeonDestination)> clocks)
    {
        // For an open dungeon this asks for a free place, so 3/3 gets no check mark; for a route
        // it asks whether the price can be paid.
        var canJoin = dialog.CanJoin(element);
        var state = element switch
        {
            DungeonDestination open => Row(14,
                Value("three-friends", Tone.TextGold, open.CapacityText),
                Value("sands-of-time", Tone.TextGold, "", out var clock).With(_ => clocks.Add((clock, open)))),
            DungeonRoute route => Row(6, Text(Say(route.IsPersonal ? "dungeon.alone" : "dungeon.unopened"), TextStyle.Small)),
            _ => null,
        };
        var card = ToggleButton(Row(14,
            new ItemCard(CardSize) { Figure = Mouth, Rarity = element.Tier, Enabled = element.IsAvailable },
            Column(2,
                Text(I18N.Instance.GetServerOrClientString($"location.{element.LocationId}"), TextStyle.Name),
                element.HasLevel || element is DungeonRoute { IsPersonal: true } ? Text(element.LevelText, TextStyle.Caption) : null,
                state),
            Space(),
            Icon("check-mark", 22, Tone.Good).Hidden(!canJoin)).Wide(ListWidth - 62), staysOn: true).Named("dungeon." + element.Id);
        // Cards are new after each Refresh, so the mark has to be set again from the dialog's
        // choice.
        card.IsOn = element == dialog.Selected;
        // This raises Changed, so a click replaces all cards, the clicked one included.
        card.Click += () => dialog.SelectDestination(element);
        return card;
    }
}
