/*
 * Checks how amounts are entered and what the sell and store dialogs make of them. The first test
 * works on a count chooser alone, through its buttons, text box and bounds. The second finds both
 * dialogs in the gallery scene, gathers their events in one list and compares it with the offers
 * and actions expected, so order matters as well as content.
 */
using Autofac;
using Containers;
using Engine.Widgets;
using Quillmere.Gallery;
using Quillmere.Shell;
using UI;
using static Engine.Widgets.Ui;

namespace Tests.Ui;

/// <summary>Amounts, and the forms in which the player sets them.</summary>
public class TradeFormTests
{
    [Fact]
    public void An_amount_is_typed_stepped_or_drawn_and_keeps_its_bounds() => TestScreen.Run(screen =>
    {
        using var game = new TestProject();
        screen.Play(Project.Current);
        var count = new UltimateCountChooser("count");
        screen.Screen.Layer(ScreenLayer.Hud).Widgets.Add(Row(40, count, Button("Elsewhere").Named("elsewhere")));
        count.Init(1, 5_000_000_001);
        // Init starts at the upper bound, here beyond the range of int, so the amount must stay a
        // long.
        Assert.Equal(5_000_000_001, count.Value);
        screen.Frames();
        screen.Click("count.minus");
        Assert.Equal(5_000_000_000, count.Value);
        (string Typed, long Value, string Shown)[] entries =
            [("12,345", 12_345, "12,345"), ("", 1, "1"), ("-2.5", 25, "25"), ("99999999999999999999", 5_000_000_001, "5,000,000,001")];
        // An empty box counts as the lower bound 1, the sign and point of -2.5 are passed over to
        // give 25, and twenty nines, too many for a long, end at the upper bound.
        foreach (var (typed, value, shown) in entries)
        {
            screen.Click("count"); // what stands there is written over
            if (typed == "") screen.Press(Microsoft.Xna.Framework.Input.Keys.Back);
            screen.Type(typed);
            // The value counts while typing; the text is put into its grouped form once the focus
            // has gone.
            Assert.Equal(value, count.Value);
            screen.Click("elsewhere");
            Assert.Equal(shown, screen.Get<TextInput>("count").Text);
        }
        count.UpdateBounds(1, 3);
        // The narrower bounds pull 5,000,000,001 down to 3, where plus has nowhere to go.
        Assert.Equal((3, false), (count.Value, screen.Get<GameButton>("count.plus").Enabled));
        // Without an upper bound the amount starts at the lower one, and there is no range for a
        // slider.
        count.Init(5, CountChooser.Unlimited);
        Assert.Equal((5, false), (count.Value, screen.Get<Slider>("count.slider").Visible));
    });

    [Fact]
    public void Things_cost_their_worth_in_gold_and_resources_move_as_far_as_there_is_room() => TestScreen.Run(screen =>
    {
        using var game = new TestProject(install: builder => builder.RegisterModule<GameInstaller>());
        screen.Play(Project.Current);
        Project.Current.Scenes.LoadOnTop("gallery", () => new GalleryScene());
        screen.Until(() => Project.Current.Scenes.IsLoaded("gallery"), "the gallery opens");
        var root = Project.Current.Scenes.Open[^1].Root;
        var (sell, store) = (root.FindDown<SellDialog>().First(), root.FindDown<StoreDialog>().First());
        var told = new List<object>();
        sell.onEquipmentOffered += offer => told.Add(offer);
        sell.onBagResourceOffered += offer => told.Add(offer);
        store.OnTakeResource += action => told.Add(action);
        store.OnStoreEquipment += action => told.Add(action);

        var sword = new Equipment("s", Equipment.Slot.Head, "sword", PictureKey.None, 1) { Price = new("gold", 40) };
        sell.OfferEquipment(sword);
        screen.Click("sell.accept");
        screen.Click("currency.crystal");
        sell.OfferEquipment(sword);
        screen.Click("sell.accept");
        screen.Click("currency.gold");
        screen.Click("sell.price");
        screen.Type("12"); // less than it is worth: that is told before it counts
        screen.Press(Microsoft.Xna.Framework.Input.Keys.Enter);
        // Enter raises 12 to the worth of 40 and makes no offer, so told still holds two.
        Assert.Equal((2, "40"), (told.Count, screen.Get<TextInput>("sell.price").Text));
        screen.Click("sell.accept");
        sell.OfferBagResource(new("wood", 7));
        screen.Click("sell.accept");
        sell.Hide();
        // The sword's 40 gold become 5 crystals, and 7 wood at 5 gold each make 35; equipment is
        // offered with a count of 0.
        Assert.Equal([new Offer("s", "gold", 0, 40), new Offer("s", "crystal", 0, 5), new Offer("s", "gold", 0, 40), new Offer("wood", "gold", 7, 35)], told);

        told.Clear();
        store.StoreEquipment(sword);
        store.TakeResource(new("wood", 5_000_000_000), 1_000_000);
        Assert.True(screen.Shows("1,000,000)"));
        store.TakeResource(new("wood", 70), 1_000_000);
        Assert.True(screen.Shows("70)"));
        // Room for 20 limits the taking to 20, while -1 sets no limit and the whole 5,000,000,000
        // are taken.
        foreach (var room in new[] { 20, -1 })
        {
            store.TakeResource(new("wood", 5_000_000_000), room);
            screen.Click("store.accept");
        }
        Assert.Equal([new StoreDialog.Action("s", 0), new StoreDialog.Action("wood", 20), new StoreDialog.Action("wood", 5_000_000_000)], told);
    });
}
