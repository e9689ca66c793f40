/*
 * Plays the property window, which shows what the hero owns in every place, and checks the query
 * behind its search. The long test goes from a find in another city through resources and offers
 * to wearing and dropping things, with each step using the selection the last one left. Far puts
 * things into the client's storages alone, which gives the search something certain to find. The
 * short test asks ItemQuery directly, without a game.
 */
using Property;
using QM.SceneManagement;
using Storage;
using Tests.Hud;
using UI;

namespace Tests.Inventory;

public class PropertyTests
{
    [Theory, InlineData("en-US"), InlineData("ru-RU")]
    public async Task What_lies_in_another_city_is_found_and_what_is_carried_put_on_or_thrown_away(string culture)
    {
        await using var game = await PlayedGame.Start("Rowena", isInCity: true);
        game.Play(screen =>
        {
            screen.AwaitScene(SceneNames.City);
            var window = UIManager.GetComponent<PropertyDialog>()!;
            // Must be there before the search, and is the one thing the first search is sure to
            // select.
            var far = Far(window, "greyfen/GreywatchCity", 1);
            screen.Click("menu.property");
            screen.Until(() => window.Selected != null, "the bag is shown");
            screen.Frames(30);
            screen.Picture("property-" + culture);

            screen.Click("property.search");
            screen.Frames(10);
            screen.Picture("property-search-" + culture);
            // The number is a bit: 1 << 5 = 32 stands for quality 5, which Far gives its things.
            screen.Click("quality.32"); // legendary
            screen.Click("search.find");
            Assert.Equal(far[0], window.Selected!.Thing);
            screen.Frames(10);
            screen.Picture("property-found-" + culture);
            screen.Click("goto.greyfen/GreywatchCity");
            screen.Until(() => window.Selected?.Thing == far[0] && !window.IsSearching, "its city is shown");
            // What lies in another city can be seen but not thrown away from here.
            Assert.False(window.CanDrop);

            // Once more what was found; when that has gone, the question is asked anew.
            screen.Click("property.search");
            Assert.NotNull(window.Search.Results);
            screen.Click("search.ok");
            // Empties the storage behind the window's back. The results kept until now have
            // nothing left to show, so opening the search must bring the question and not an empty
            // list.
            window.Storages.GetStorage("greyfen/GreywatchCity").things.Clear();
            screen.Click("property.search");
            Assert.Null(window.Search.Results);
            screen.Click("search.find");
            // The same question now finds nothing, and the player is told so before asking for
            // resources.
            screen.Click("warning.accept");
            screen.Click("search.resources");
            screen.Click("search.wood");
            screen.Click("search.find");
            Assert.Equal("wood", window.Selected!.Id);
            // A card with a mark is one on offer. Results must not be null here, so it is called
            // only after a search has found something.
            bool FindsOffer() => window.Search.Results!.Any(row => row.Cards.Any(card => card.Mark != null));
            // The offer goes straight to the server and not through the window, so the open
            // results must follow a change they did not cause.
            QMNet.HeroAPI.SendHeroData("""{"id":"wood","count":5,"price":100,"currency":"crystal"}""", "offer-resources", _ => { }, Assert.Fail);
            screen.Until(FindsOffer, "what is offered now is found");
            game.Command("lot sold");
            screen.Until(() => !FindsOffer(), "what was sold is found no more");
            // The wood in the bag stays selected while the offer beside it comes and goes.
            Assert.Equal(("wood", PropertyId.BAG), (window.Selected!.Id, window.SelectedStorageId));

            screen.Click("property.bag");
            game.Command("thing neck-tooth");
            screen.Until(() => window.Items.Cards.Any(card => card.Content?.TemplateId == "neck-tooth"), "the tooth is there");
            var tooth = window.Items.Cards.First(card => card.Content?.TemplateId == "neck-tooth");
            screen.Click($"card.{tooth.Id}");
            screen.Click("property.puton");
            // The drop below takes whatever is selected, so the window must first have moved on
            // from the tooth and finished its order.
            screen.Until(() => tooth.Thing!.IsEquipped && window.Selected != tooth && !window.Busy.IsBusy, "it is worn");
            // Kept now, because the selection moves on once the thing is gone.
            var gone = window.Selected!.Thing!;
            screen.Click("property.drop");
            screen.Click("confirm.accept");
            screen.Until(() => window.Items.Cards.All(card => card.Thing != gone) && window.Selected?.Thing != gone, "it is gone");

            // Nor is it left among what was found, where it could be thrown away again.
            screen.Click("property.search");
            screen.Click("search.again");
            screen.Click("search.items");
            screen.Click("quality.32");
            screen.Click("search.find");
            // Things in the other city can't be dropped, so this waits for a selected find that
            // can.
            screen.Until(() => window.CanDrop, "a thing in the bag is found");
            gone = window.Selected!.Thing!;
            screen.Click("property.drop");
            screen.Click("confirm.accept");
            // Comparing with true lets null pass as well: results that are gone altogether hold
            // the thing no more.
            screen.Until(() => window.Selected?.Thing != gone && window.Search.Results?.Any(row => row.Cards.Any(card => card.Thing == gone)) != true, "it is found no more");
        }, culture);
    }

    [Fact]
    public void A_search_looks_at_place_quality_and_level()
    {
        var query = new ItemQuery(10, 20, 1 << 3, Equipment.Slot.Head | Equipment.Slot.Torso);
        // Both ends of the level range belong to it, quality 3 matches bit 1 << 3, and either of
        // the two slots will do.
        Assert.True(query.IsItemFit(10, Equipment.Slot.Torso, 3) && query.IsItemFit(20, Equipment.Slot.Head, 3));
        // Each call breaks one condition only: level 9, level 21, the slot, then the quality.
        Assert.False(query.IsItemFit(9, Equipment.Slot.Head, 3) || query.IsItemFit(21, Equipment.Slot.Head, 3)
            || query.IsItemFit(15, Equipment.Slot.Bag, 3) || query.IsItemFit(15, Equipment.Slot.Head, 0));
        // Zero as upper level means no limit, an empty quality mask any quality, and no slot any
        // slot, so level 60 passes.
        Assert.True(new ItemQuery(5, 0, 0, Equipment.Slot.None).IsItemFit(60, Equipment.Slot.Bag, 0));
    }

    /// <summary>Things that the server does not know of, all legendary.</summary>
    internal static Equipment[] Far(PropertyDialog window, string scope, int count)
    {
        var state = new StorageState(scope, 1);
        state.things.AddRange(Enumerable.Range(0, count).Select(i =>
            new Equipment($"{scope}-{i}", Equipment.Slot.Head, "head-crown", new(), 55, quality: 5)));
        window.Storages.AddStorage(state);
        // A copy, so the caller still has the things after the storage's own list is cleared.
        return [.. state.things];
    }
}
