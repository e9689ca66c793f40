/*
 * Moves goods between the hero's bag and the clan's two storages by clicks, in the clan window and
 * in the town hall. Visit prepares two of the tests: it starts a game in the city, joins the clan
 * in a given role, opens the window and waits until its desk shows something. The third test
 * prepares itself, because its window has to fail first. Choose picks a card, and Has and Amount
 * tell when the server's answer has arrived. One game runs through a whole test, so later amounts
 * rest on earlier steps.
 */
using Engine.Widgets;
using QM.SceneManagement;
using Tests.Hud;
using UI;
using UI.Clans;

namespace Tests.Clan;

/// <summary>What the clan keeps at home and in the town hall, on the practice server.</summary>
public class ClanStorageTests
{
    [Fact]
    public Task Members_take_from_the_clan_and_who_may_shares_with_all() => Visit("vice", "clan_storage_tab", (screen, game, window) =>
    {
        screen.Picture("clan storage");
        var (storage, bag) = (window.Desk.Storage, window.Desk.PlayerBag);
        var ring = Choose(screen, storage, "ring-copper");
        screen.Click("storage.take");
        screen.Until(() => !Has(storage, ring) && Has(bag, ring), "the ring is the hero's");
        screen.Click($"card.{ring}");
        // The ring is in the bag and chosen, yet this window offers no way to give it back; the
        // town hall does.
        Assert.False(screen.Has("storage.put"));

        screen.Click("choose.eliteStorage");
        Choose(screen, storage, "gems");
        screen.Click("storage.share");
        // The dialog starts with the whole amount, so one step down leaves exactly one behind.
        screen.Click("store.count.minus");
        screen.Click("store.accept");
        screen.Until(() => Amount(storage, "gems") == 1, "all gems but one are for everybody");
        var crown = Choose(screen, storage, "head-crown");
        game.Command("refuse /share");
        screen.Click("storage.share");
        // A card waits while its move is under way. The refusal has to release it, or the crown
        // could not be shared again.
        screen.Until(() => storage.Cards.All(card => !card.IsWaiting), "the refusal has come");
        game.Command("mend");
        screen.Click($"card.{crown}");
        screen.Click("storage.share");
        screen.Until(() => !Has(storage, crown), "the crown is for everybody");
        screen.Click("choose.storage");
        Assert.Equal((true, 23), (Has(storage, crown), Amount(storage, "gems")));

        // More than 32 bits hold, and more than there should be.
        storage.OnItemChanged += card => Assert.Equal(CardKind.Resource, card.Kind);
        // Names no storageType and so goes to the common storage. 5,000,000,000 is beyond what
        // even an unsigned 32-bit number holds, and the 380 that lay there are added to it.
        game.Command("""push bus {"$type":"ClanEvents.ResourcesUpdatedEx","resources":[{"id":"wood","count":5000000000}]}""");
        screen.Until(() => Amount(storage, "wood") == 5_000_000_380, "the clan has grown rich");
        Choose(screen, storage, "wood");
        screen.Frames();
        // The amount changes between press and release. The click must still count and open the
        // dialog that is cancelled next, so an update may not replace the button or drop the
        // choice.
        screen.Hold(TestScreen.Centre(screen.Get<GameButton>("storage.take")), () =>
        {
            game.Command("""push bus {"$type":"ClanEvents.ResourcesUpdatedEx","resources":[{"id":"wood","count":1}]}""");
            screen.Until(() => Amount(storage, "wood") == 5_000_000_381, "somebody brings wood while the button is held down");
        });
        screen.Click("store.cancel");
        screen.Click("choose.eliteStorage");
        // Gives the leaders' storage wood to share, while the common one already holds far too
        // much of it. The attempt must end in a warning.
        game.Command("""push bus {"$type":"ClanEvents.ResourcesUpdatedEx","storageType":"eliteStorage","resources":[{"id":"wood","count":3}]}""");
        Choose(screen, storage, "wood");
        screen.Click("storage.share");
        screen.Until(() => screen.Shows("There is no more room for it"), "the player is told");
        screen.Click("warning.accept");

        game.Command("clan role regular");
        // The leaders' storage was open when the role changed, so the window has to turn to the
        // common one by itself.
        screen.Until(() => window.CurrentType == ClanStorageType.storage && Has(storage, crown), "a plain member sees what is for everybody");
        Assert.Null(window.Desk.Selection.Selected); // it was not the player who turned to it
        Assert.False(screen.Has("choose.eliteStorage"));
        screen.Click($"card.{crown}");
        Assert.True(screen.Has("storage.take"));
        // The id is put in afterwards, which leaves the JSON free of interpolation and its braces
        // as they are.
        game.Command("""push bus {"$type":"ClanEvents.ThingRemovedEx","thingId":"CROWN"}""".Replace("CROWN", crown));
        screen.Until(() => !Has(storage, crown), "somebody else was quicker");
        Assert.Null(window.Desk.Selection.Selected); // or the click that was meant for the crown would take another thing

        game.Command("refuse /storages practice 2"); // both of them
        game.Command("clan role vice");
        screen.Until(() => window.Error != "" && screen.Shows(window.Error), "a failure is told");
        game.Command("mend");
        // Leaving the page and coming back is the only thing the script does to have the storages
        // fetched again after the failure.
        screen.Click("clan.home");
        screen.Click("clan.storage");
        screen.Until(() => window.Desk.Shown != null, "who turns the page and comes back finds all there");
    });

    [Fact]
    public Task In_the_town_hall_things_go_both_ways() => Visit("vice", "cityhall", (screen, game, window) =>
    {
        screen.Picture("town hall");
        var (storage, bag) = (window.Desk.Storage, window.Desk.PlayerBag);
        // Despite the variable's name this is the id of the copper ring's card, and it stays the
        // same when the ring moves to the hall.
        var scroll = Choose(screen, bag, "ring-copper");
        screen.Click("storage.put");
        screen.Until(() => Has(storage, scroll) && !Has(bag, scroll), "it lies in the hall");
        screen.Click("card.wood");
        screen.Click("storage.take");
        // Accepted without touching the count, so all the wood goes over and its card leaves the
        // hall.
        screen.Click("store.accept");
        screen.Until(() => Amount(bag, "wood") == 300 && !Has(storage, "wood"), "the hero has the wood");
        screen.Click("choose.eliteStorage");
        var lantern = Choose(screen, storage, "neck-lantern");
        screen.Click("storage.share");
        screen.Until(() => !Has(storage, lantern) && window.GetCount(ClanStorageType.storage) == 7, "the lantern is for everybody");

        // Somebody else has the city now.
        game.Command("refuse /current-city");
        // The refusal is set up before this message, since the new owner makes the window ask for
        // the city again and that question has to fail.
        game.Command("""push bus {"$type":"CityEvents.OwnerUpdated"}""");
        screen.Until(() => window.Error != "" && screen.Shows(window.Error), "the player sees why the hall is closed");
        screen.Picture("town hall closed");
        Assert.False(screen.Has("storage.put"));
        screen.Click("close");
        game.Command("mend");
        UIManager.Push("cityhall");
        // The window was last turned to the leaders' storage. Finding the lantern, which had been
        // shared, shows that a new visit starts with the common one.
        screen.Until(() => Has(storage, lantern), "the next visit finds it open, and begins with what is for everybody");

        game.Command("clan leave");
        screen.Until(() => screen.Shows("You are in no clan"), "strangers are told so");
    });

    [Fact]
    public async Task A_hall_that_cannot_open_says_why_and_is_open_on_the_next_visit()
    {
        await using var game = await PlayedGame.Start("Rowena", isInCity: true);
        game.Command("clan join regular @Rowena");
        // Set before the game is played, so that already the first opening of the hall fails, here
        // for want of the roles.
        game.Command("refuse /clans/roles practice 9");
        game.Play(screen =>
        {
            screen.AwaitScene(SceneNames.City);
            UIManager.Push("cityhall");
            var window = UIManager.GetComponent<ClanStorageDialog>("hall_storage")!;
            screen.Until(() => window.Error != "" && screen.Shows(window.Error), "the player sees why");
            game.Command("mend");
            // Closing and opening is what starts a new attempt; the mended server alone is not
            // enough for this check.
            UIManager.Close();
            UIManager.Push("cityhall");
            screen.Until(() => window.Desk.Shown != null, "it is open");
        });
    }

    private static async Task Visit(string role, string id, Action<TestScreen, PlayedGame, ClanStorageDialog> test)
    {
        await using var game = await PlayedGame.Start("Rowena", isInCity: true);
        // Joins before the script runs, so the hero is already a member when the window opens.
        game.Command($"clan join {role} @Rowena");
        game.Play(screen =>
        {
            screen.AwaitScene(SceneNames.City);
            UIManager.Push(id);
            // The town hall is opened under one name and its storage window found under another;
            // the clan's tab uses one name for both.
            var window = UIManager.GetComponent<ClanStorageDialog>(id == "cityhall" ? "hall_storage" : id)!;
            screen.Until(() => window.Desk.Shown != null, "the storage is shown");
            screen.Frames(60); // until the loading screen has faded
            test(screen, game, window);
        });
    }

    /// <summary>By a click; a thing by what kind it is.</summary>
    private static string Choose(TestScreen screen, ItemStorage list, string kind)
    {
        // Cards without content are passed over. The wait is needed because the content may still
        // be on its way after a change of storage.
        screen.Until(() => list.Cards.Any(card => card.Content?.TemplateId == kind), $"{kind} is there");
        var card = list.Cards.First(card => card.Content?.TemplateId == kind);
        screen.Click($"card.{card.Id}");
        // Catches a click that hit something else, before the caller presses a button that acts on
        // the choice.
        Assert.True(card.Selected);
        // Of several cards of a kind the first is taken, so callers go on with its id, which also
        // finds the thing in another list.
        return card.Id;
    }

    private static bool Has(ItemStorage list, string id) => list.Cards.Any(card => card.Id == id);
    /// <summary>
    /// A missing card counts as 0, so 0 alone does not tell whether the card is there. Resources
    /// are looked up by their name, which is their card's id.
    /// </summary>
    private static long Amount(ItemStorage list, string id) => list.Cards.FirstOrDefault(card => card.Id == id)?.Content!.Value ?? 0;
}
