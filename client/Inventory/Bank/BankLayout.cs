/*
 * Builds the bank's window and keeps it in step with the bank. Make lays out the frame, subscribes
 * to the bank and its ads, and calls Fill, which makes the main page and the lists for gold and
 * premium from the current offers. Fill ends in Refresh, which picks the page to show and updates
 * balances, price colours and the ads button. The two share the captured locals prices, lists and
 * main: Fill writes them, Refresh reads them. Clicks go back to the bank, whose events bring the
 * next Refresh.
 */
using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI.Inventory;

internal static class BankLayout
{
    private const int Width = 900, Gap = 16, PageHeight = 486, TileHeight = 262, Across = 3;
    /// <summary>
    /// Integer division: 900 - 84 leaves 816 for a page, and (816 - 2 * 16) / 3 gives 261 for a
    /// card, so three cards with their gaps take 815 and fit.
    /// </summary>
    private const int PagesWidth = Width - 84, OfferWidth = (PagesWidth - (Across - 1) * Gap) / Across, OfferHeight = 370, ShieldHeight = 136;
    private const uint GoldLight = 0xA8641C, PremiumLight = 0x7A3A8E;
    private static readonly uint[] Shields = [0x64A544, 0x3F87D6, 0xA34FCB, 0xD8346E];
    private static readonly TextStyle Amount = new(Face.Strong, 25, Tone.GiltLight);

    public static WindowFrame Make(Bank bank)
    {
        // Price labels now on the pages, each with what it asks, so that Refresh can recolour them
        // without rebuilding the buttons.
        var prices = new List<(RichLabel Label, long Price)>();
        var lists = new Dictionary<BuyForm, Widget>();
        Pile pages;
        Widget main = null!;
        GameButton ads;
        RichLabel crystals, gold;

        var frame = Window(Read("bank.title"), Column(12,
            Row(10,
                Money("crystal", out crystals), Money("gold", out gold), Space(),
                Button("", bank.Ads.ShowWarning, icon: "film-spool", size: 16).Named("bank.ads").As(out ads),
                bank.HasSupport ? Button(Read("settings.support"), bank.GoToSupport, size: 16).Named("bank.support") : null).FillWide(),
            Layers().Sized(Width, PageHeight).As(out pages)));

        // Bank.Frame keeps the window it gets, so these handlers are added once; a second call of
        // Make would leave two sets at work.
        bank.Changed += Refresh;
        bank.Filled += Fill;
        bank.Ads.Changed += Refresh;
        // Has to run before the frame is handed out: until then main is null, and Refresh would
        // fail on it.
        Fill();
        return frame;

        void Fill()
        {
            pages.Widgets.Clear();
            // The old labels go with their widgets; otherwise prices would grow with each price
            // list. The dictionary needs no clearing, as the same two forms are its keys and their
            // entries are overwritten.
            prices.Clear();
            pages.Widgets.Add(main = Column(12,
                Row(Gap,
                    Tile(bank, BankNames.gold, GoldLight, Say("bank.gold.title"), "", Lay("gold1", Treasury.Heap.Count - 1, 180)),
                    Tile(bank, BankNames.premium, PremiumLight, Read("bank.premium.title"), Read("bank.premium.content"), Offered(BankNames.premium, 1, 150))),
                Row(8, Icon("checked-shield", 22), Text(Read("bank.shield.title"), TextStyle.Caption)),
                Pages(bank.Protection, ShieldHeight, Shield)));
            // Both names have a form in the bank, which the lookups below rely on.
            // BankNames.crystal has none, so opening it leads to the main page.
            foreach (var (name, light, title) in new[]
            {
                (BankNames.gold, GoldLight, Say("bank.buy.gold.title")), (BankNames.premium, PremiumLight, Say("bank.buy.premium.title")),
            })
                pages.Widgets.Add(lists[bank.GetForm(name)!] = Column(12,
                    Text(title, TextStyle.Name).At(Spot.Top),
                    Pages(bank.GetForm(name)!, OfferHeight, (item, buy) => Offer(item, name, light, buy)),
                    Button(Say("bank.button.cancel"), bank.HideForm).Single().Named("bank.cancel").At(Spot.Top)).FillWide());
            // New pages know neither their visibility nor their price colours yet. A list that was
            // open when the prices came stays open, since Form is untouched.
            Refresh();
        }

        void Refresh()
        {
            main.Visible = bank.Form == null;
            foreach (var (form, list) in lists) list.Visible = form == bank.Form;
            (crystals.Text, gold.Text) = (ResourceHolderFormat.PriceFormat(bank.Crystals), ResourceHolderFormat.PriceFormat(bank.Gold));
            // A price equal to the balance can be paid, as in Bank.BuyItem: with 100 crystals, 100
            // keeps its colour and 101 turns to Lacking.
            foreach (var (label, price) in prices) label.Colour = price > bank.Crystals ? Treasury.Lacking : null;
            (ads.Visible, ads.Enabled, ads.Label!.Text) = (bank.Ads.IsOffered, bank.Ads.CanWatch, bank.Ads.Caption);
        }

        // Cuts the offers into rows of three, one row to a page: seven offers give pages of 3, 3
        // and 1.
        Widget Pages(BuyForm form, int height, Func<BankItem, GameButton, Widget> make) => new PagedView(Engine.Project.Current.Loop, PagesWidth, height,
            [.. form.Items.Select(item => make(item, Price(form, item))).Chunk(Across).Select(page => Row(Gap, page).At(Spot.Top))]).Widget.At(Spot.Top);

        // The click holds the item the button was built with, so changed offers reach it only
        // through another Fill. It does not look at the balance; BuyItem does that and shows the
        // warning.
        GameButton Price(BuyForm form, BankItem item)
        {
            var button = Button(ResourceUtils.GetPriceFormat("crystal", item.Price), () => bank.BuyItem(form, item), ButtonStyle.Agree)
                .Single().Named($"bank.buy.{item.Id}");
            prices.Add((button.Label!, item.Price));
            return button;
        }
    }

    /// <summary>A door to a list of offers; it sinks under the finger.</summary>
    private static GameButton Tile(Bank bank, BankNames name, uint light, string title, string content, Widget picture)
    {
        var tile = new GameButton(touch => Treasury.Niche(light, touch))
        {
            Content = Column(2, picture.At(Spot.Top), Text(title, TextStyle.Title).At(Spot.Top), Paragraph(content, 380, TextStyle.Body).Centred().At(Spot.Top)
                .Hidden(content == "")).At(Spot.Middle),
            TransformOrigin = new(.5f),
        }.Sized((Width - Gap) / 2, TileHeight).Named($"bank.{name}");
        // The origin in the middle makes the tile shrink towards its centre, not towards a corner.
        tile.PressedChanged += isDown => tile.Scale = new(isDown ? .95f : 1);
        tile.Click += () => bank.OpenForm(name);
        return tile;
    }

    private static Widget Offer(BankItem item, BankNames name, uint light, GameButton buy)
    {
        // An empty label is not looked up; its ribbon is still built, but hidden by the empty
        // text.
        var (ribbon, label) = (item.Label == "" ? "" : Say($"bank.label.{item.Label}"), Treasury.Ribbon(item.Label));
        return Layers(
            Column(5,
                Offered(name, item.Picture, 180).At(Spot.Top),
                Text(item.Amount, Amount).At(Spot.Top).Hidden(item.Amount == ""),
                Paragraph(item.Description, OfferWidth - 30, TextStyle.Body).Centred().At(Spot.Top),
                Text(Say("bank.benefit").Fill(item.Benefit), TextStyle.Count, Tone.Good).At(Spot.Top).Hidden(item.Benefit <= 0)).At(Spot.Top, top: 16),
            buy.At(Spot.Bottom, bottom: 16),
            Text(ribbon, TextStyle.Count).On(label, 12, 4).At(Spot.TopRight, top: 10, right: 10).Hidden(ribbon == ""))
            .On(Treasury.Niche(light)).Sized(OfferWidth, OfferHeight);
    }

    /// <summary>Each in a colour of its own; the better ones share the last.</summary>
    private static Widget Shield(BankItem item, GameButton buy)
    {
        // The index is capped at the last colour: a Picture of 5 gives Min(5, 3) = 3.
        var colour = Shields[Math.Min(item.Picture, Shields.Length - 1)];
        return Row(10,
            Picture(new Figure("checked-shield", Dye.Of(colour), colour), 84),
            Column(8, Paragraph(item.Description, OfferWidth - 130, TextStyle.Body), buy)).Inside(14, 0, 0, 0)
            .On(Treasury.Niche(colour)).Sized(OfferWidth, ShieldHeight);
    }

    /// <summary>Gold lies on a heap that grows from offer to offer.</summary>
    private static Widget Offered(BankNames name, int place, int height)
    {
        // Gold pictures end before the heaps do: place 2 gives gold2 on heap 2, place 4 gives
        // gold2 on heap 3. For premium, 0 gives premium0 and higher places premium1.
        var pictures = Engine.Project.Get<PictureTable>();
        return name == BankNames.premium ? Picture(pictures[$"bank/premium{Math.Min(place, 1)}"], height)
            : Lay($"gold{Math.Min(place, 2)}", Math.Min(place, Treasury.Heap.Count - 1), height);
    }

    /// <summary>
    /// Multiplying comes first because 9 / 10 alone would be 0. A height of 180 gives a picture of
    /// 162 and a heap of 270 by 72 that starts at 108, so the two overlap by 54.
    /// </summary>
    private static Widget Lay(string figure, int heap, int height) => Layers(
        Picture(Engine.Project.Get<PictureTable>()[$"bank/{figure}"], height * 9 / 10).At(Spot.Top),
        new Drawn(Treasury.Heap[heap], height * 3 / 2, height * 2 / 5).At(Spot.Bottom)).Sized(height * 3 / 2, height);

    private static Widget Money(string id, out RichLabel number)
    {
        var picture = Engine.Project.Get<PictureTable>()[$"resources/{id}"];
        return Counter(picture.Icon, picture.Colour, "", out number);
    }

    private static string Read(string key) => I18N.Instance.GetServerOrClientString(key);
}
