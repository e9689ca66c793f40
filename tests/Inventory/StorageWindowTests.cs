/*
 * Plays the storage window against the practice server: moving things and stacks, offers on the
 * market, a broken line, refusals and enlargement. Visit gives the hero presents, opens the window
 * and waits until the storage is shown before a test begins. Choose then selects a card in the
 * bag, and Has and Amount read the two lists, the storage and the bag. Changes come back from the
 * server, so each action is followed by a wait for the list to show it.
 */
using Engine.Widgets;
using QM.SceneManagement;
using Tests.Hud;
using UI;
using UI.Inventory;

namespace Tests.Inventory;

/// <summary>The real window on the practice server.</summary>
public class StorageWindowTests
{
    [Fact]
    public Task Things_and_parts_of_stacks_go_into_storage_and_back() => Visit((screen, game, window) =>
    {
        var sword = Choose(screen, window, "weapon-dawn");
        var carried = window.Desk.Bag.UsedSlots;
        screen.Frames(1);
        // Taken before the first click, because the second one repeats the spot and not the
        // button, as a double click would.
        var place = TestScreen.Centre(screen.Get<GameButton>("storage.put"));
        screen.Click("storage.put");
        Assert.True(window.Desk.Selection.Selected is { } next && next.Id != sword, "the player goes on with something else");
        screen.ClickAgain(place);
        screen.Until(() => Has(window.Desk.Storage, sword) && !Has(window.Desk.PlayerBag, sword), "the sword lies in the storage");
        // Exactly one thing has left the bag: the second click must not have sent the newly
        // selected one after it.
        Assert.Equal(carried - 1, window.Desk.Bag.UsedSlots);
        Assert.All(window.Desk.PlayerBag.Cards, card => Assert.False(card.IsWaiting));
        // The first click shows only what is worn at the neck and selects from it, the second
        // lifts the filter.
        screen.Click("region.Neck");
        Assert.Equal(Equipment.Slot.Neck, window.Desk.Selection.Selected?.Content!.Slot);
        screen.Click("region.Neck");

        Choose(screen, window, "wood");
        screen.Click("storage.put");
        // The dialog starts with the whole stack of 60, so one click on minus puts 59 away and
        // leaves 1.
        screen.Click("store.count.minus");
        screen.Click("store.accept");
        screen.Until(() => Amount(window.Desk.Storage, "wood") == 59 && Amount(window.Desk.PlayerBag, "wood") == 1, "all wood but one lies there");
        screen.Click("card.wood"); // in the storage, which stands first
        Assert.False(window.Desk.Selection.IsInBag);
        screen.Click("storage.take");
        // Accepted without a change, so all 59 go back to the 1 in the bag, and the stored stack
        // vanishes.
        screen.Click("store.accept");
        screen.Until(() => !Has(window.Desk.Storage, "wood") && Amount(window.Desk.PlayerBag, "wood") == 60, "it is back");
        screen.Click($"card.{sword}");
        screen.Click("storage.take");
        screen.Until(() => Has(window.Desk.PlayerBag, sword), "the sword is back");
    });

    [Fact]
    public Task An_offer_shows_in_the_storage_until_it_is_withdrawn_or_sold() => Visit((screen, game, window) =>
    {
        // Both ends remove the offer, but only a withdrawn thing is left in the storage
        // afterwards.
        foreach (var (id, end) in new[] { ("weapon-dawn", "withdrawn"), ("gems", "sold") })
        {
            var offered = Choose(screen, window, id);
            screen.Click("storage.sell");
            screen.Click("currency.crystal");
            screen.Click("sell.accept");
            // An offer made from the bag moves to the storage, where it lies as a block.
            screen.Until(() => window.Desk.Storage.Cards.Any(card => card.Kind == CardKind.Block), "the offer lies in the storage");
            Assert.False(Has(window.Desk.PlayerBag, offered));
            var lot = window.Desk.Storage.Cards.First(card => card.Kind == CardKind.Block);
            // The block can be shown before the lot behind it is known, and the text checked below
            // needs the lot.
            screen.Until(() => window.Desk.GetLot(lot.Id) != null, "the offer is known");
            screen.Click($"card.{lot.Id}");
            Assert.True(screen.Shows("On the market for"));
            if (end == "sold") game.Command("lot sold");
            else
            {
                screen.Click("storage.withdraw");
                screen.Click("confirm.accept");
            }
            // Withdrawing returns the thing to the storage and not to the bag it came from.
            screen.Until(() => window.Desk.Storage.Cards.All(card => card.Kind != CardKind.Block)
                && Has(window.Desk.Storage, offered) == (end == "withdrawn"), $"the offer is {end}");
        }
    });

    [Fact]
    public Task What_is_sold_from_one_side_leaves_the_other_free() => Visit((screen, game, window) =>
    {
        Choose(screen, window, "wood");
        screen.Click("storage.put");
        screen.Click("store.count.minus");
        screen.Click("store.accept");
        screen.Until(() => Amount(window.Desk.Storage, "wood") == 59 && Amount(window.Desk.PlayerBag, "wood") == 1, "there is wood on both sides");
        // The same id stands on both sides now, and the click takes the card of the storage, which
        // comes first.
        screen.Click("card.wood");
        screen.Click("storage.sell");
        screen.Click("sell.accept");
        screen.Until(() => !Has(window.Desk.Storage, "wood") && window.Desk.Storage.Cards[0].Kind == CardKind.Block, "all stored wood is on offer");
        // The wood in the bag has the same id as the wood on offer, and must not be held as if it
        // were part of the order.
        Assert.All(window.Desk.PlayerBag.Cards, card => Assert.False(card.IsWaiting));

        var lot = window.Desk.Storage.Cards[0];
        screen.Until(() => window.Desk.GetLot(lot.Id) != null, "the offer is known");
        screen.Click($"card.{lot.Id}");
        QMNet.PremiumAPI.RequestAll(null); // how long offers last; players know it from the start screen
        screen.Until(() => QMNet.PremiumAPI.IsLoaded, "the prices are there");
        game.Command("lot expired");
        screen.Until(() => screen.Shows("Nobody"), "the player sees that it has stood too long");

        Choose(screen, window, "gems");
        screen.Click("storage.sell");
        screen.Click("sell.accept");
        // Waits until both blocks have their lots, so that the marks compared below are those of
        // known offers.
        screen.Until(() => window.Desk.Storage.Cards.Count(card => card.Kind == CardKind.Block && window.Desk.GetLot(card.Id) != null) == 2, "there is another offer");
        var second = window.Desk.Storage.Cards.First(card => card.Kind == CardKind.Block && card.Id != lot.Id);
        game.Command("lot expired 2");
        // The first offer has run out and the second not yet, so their marks differ until the
        // second follows without a click.
        Assert.NotEqual(lot.Mark, second.Mark);
        screen.Until(() => lot.Mark == second.Mark, "its time runs out before the player's eyes");
    });

    [Fact]
    public Task What_happened_while_the_line_was_broken_is_caught_up() => Visit((screen, game, window) =>
    {
        Assert.Equal(8, window.Desk.Shown!.Room.Slots);
        // The line is broken before the purchase, so the client can't simply be told of the larger
        // storage.
        game.Command("empty /stream 2");
        game.Command("drop bus");
        QMNet.StorageAPI.BuyStorage(_ => { }, Assert.Fail); // changes nothing but the storage
        // A different window object and a loaded city together show that the scene was built
        // again; the old window must not be used from here on.
        screen.Until(() => UIManager.GetComponent("storage") is { } now && now != window && Project.Current.Scenes.IsLoaded(SceneNames.City),
            "all is made anew");
        UIManager.Push("storage");
        var anew = (StorageDialog)UIManager.GetCurrentDialog()!;
        screen.Until(() => anew.Desk.Shown != null, "the storage is shown");
        // One enlargement adds 4 slots to the 8 from before, and the new window must know of it.
        Assert.Equal(12, anew.Desk.Shown!.Room.Slots);
    });

    [Fact]
    public Task What_is_full_says_so_and_what_is_refused_can_be_tried_again() => Visit((screen, game, window) =>
    {
        game.Command("refuse /storages/");
        var sword = Choose(screen, window, "weapon-dawn");
        screen.Click("storage.put");
        // The refusal must release the card, or the sword would stay locked in the bag.
        screen.Until(() => window.Desk.PlayerBag.Cards.All(card => !card.IsWaiting), "the refusal has come");
        game.Command("mend");
        Assert.True(window.Desk.PlayerBag.SelectItem(sword));

        while (window.Desk.Shown!.Room.FreeSlots > 0)
        {
            var free = window.Desk.Shown.Room.FreeSlots;
            // No card is chosen here: after each move the window selects the next thing itself,
            // and the loop relies on it.
            screen.Click("storage.put");
            screen.Until(() => window.Desk.Shown.Room.FreeSlots < free, "one more lies there");
        }
        screen.Click("storage.put");
        screen.Until(() => screen.Shows("no free place in the storage"), "the player is told");
        screen.Picture("storage-full");
        screen.Click("warning.accept");

        // The first enlargement is a present, the next is paid for.
        game.Command("slow /storages/price 1");
        // Both clicks are made while the screen is held back, so the second comes before the
        // answer to the first.
        screen.IsHeldBack = true;
        screen.Click("storage.buy");
        screen.Click("storage.buy"); // impatient
        screen.IsHeldBack = false;
        // The two clicks must enlarge the storage once, from 8 to 12 slots.
        screen.Until(() => window.Desk.Shown.Room.Slots == 12, "the storage has grown");
        screen.Click("storage.buy");
        screen.Until(() => screen.Shows("Make the storage larger for 100"), "the price is told");
        screen.Click("warning.accept");
        // Crystals fall from 500 to 400, so the first enlargement really was free and only this
        // one was paid.
        screen.Until(() => window.Desk.Shown.Room.Slots == 16 && QMNet.UserAPI.crystals == 400, "it was bought");
        screen.Picture("storage-grown");
    });

    private static async Task Visit(Action<TestScreen, PlayedGame, StorageDialog> test)
    {
        await using var game = await PlayedGame.Start("Rowena", isInCity: true);
        // Given before the client plays, so that the things are in the bag when the window opens;
        // the name says whose they are.
        foreach (var gift in new[] { "thing weapon-dawn 12", "thing body-plate 9", "thing shield-mirror 14", "thing neck-lantern 7", "resource gems 12" })
            game.Command(gift + " @Rowena"); // the client has not come yet
        game.Play(screen =>
        {
            screen.AwaitScene(SceneNames.City);
            UIManager.Push("storage");
            var window = (StorageDialog)UIManager.GetCurrentDialog()!;
            screen.Until(() => window.Desk.Shown != null, "the storage is shown");
            test(screen, game, window);
        });
    }

    /// <summary>In the bag, by a click; a thing by what kind it is.</summary>
    private static string Choose(TestScreen screen, StorageDialog window, string kind)
    {
        screen.Until(() => window.Desk.PlayerBag.Cards.Any(card => card.Content?.TemplateId == kind), $"{kind} is in the bag");
        var card = window.Desk.PlayerBag.Cards.First(card => card.Content?.TemplateId == kind);
        screen.Click($"card.{card.Id}");
        // A resource has the same card id in the storage, where the click would land first, so
        // this makes sure that the bag's card was hit.
        Assert.Equal(card, window.Desk.Selection.Selected);
        return card.Id;
    }

    /// <summary>
    /// Blocks are left out, so a thing on offer does not count as lying in the storage.
    /// </summary>
    private static bool Has(ItemStorage list, string id) => list.Cards.Any(card => card.Kind != CardKind.Block && card.Id == id);
    /// <summary>
    /// A missing card counts as 0, so a stack that is used up needs no case of its own.
    /// </summary>
    private static long Amount(ItemStorage list, string id) => list.Cards.FirstOrDefault(card => card.Id == id)?.Content!.Value ?? 0;
}
