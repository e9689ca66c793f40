/*
 * Checks the grids that show a hero's things, resources, blocked goods and crafts as cards, along
 * with the filter and the bag's load. Fill builds the grid most tests share, and Seen turns its
 * cards into one line of ids in which "_" is a free place, so a comparison covers both content and
 * order. The hero is made from JSON with the limits the load test relies on. Grids are then
 * changed through the same calls that pushed updates would use.
 */
using System.Text.Json.Nodes;
using Containers;
using Player;
using QMResources;
using Storage;
using Tests.State;
using UI;
using Slot = Equipment.Slot;

namespace Tests.Ui;

public class ItemGridTests
{
    /// <summary>
    /// Two things for ten places, and 20 wood for a limit of 50. Luck has no limit among the
    /// skills.
    /// </summary>
    private readonly PlayedHero _hero = new("""
        {"level":10,"skills":{"max-bag-size":10,"wood":50},"bag":[{"id":"a"},{"id":"b"}],"resources":[{"id":"wood","count":20},{"id":"luck","count":99}]}
        """);
    private readonly List<string> _told = [];
    /// <summary>
    /// Read through a lambda, so a new value counts at the grid's next rebuild.
    /// </summary>
    private int _free = 2;

    /// <summary>
    /// The amounts hold two odd ones on purpose: luck isn't marked tradeable, and "mystery" is
    /// unknown to the resource manager and gets no card.
    /// </summary>
    private ItemStorageWithBlock Fill(bool onlyTradeable = true, long premium = 0)
    {
        var resources = _hero.Get<IResourceManager>();
        resources.ParseResources("""{"resources":[{"id":"wood","isTradeable":true},{"id":"iron","isTradeable":true},{"id":"luck"}]}""");
        var grid = new ItemStorageWithBlock(resources, _hero.Get<IStuffFactory>());
        grid.OnItemSelected += card => _told.Add(card.Id);
        // A block gives one card for each resource in it, so "lot" appears twice. "kept" is a
        // craft that holds just resources and gets no card, while "held" holds a thing and does.
        StorageBlock[] blocks = [new("lot", "market", [new("wood", 1), new("iron", 2)], null),
            new("kept", "craft", [new("wood", 9)], null), new("held", "craft", [], Thing("c", Slot.Head))];
        var resourceAmounts = new Dictionary<string, long> { ["wood"] = 5_000_000_000, ["luck"] = 1, ["iron"] = 3, ["mystery"] = 4 };
        grid.Init([Thing("a", Slot.Head), Thing("b", Slot.Legs)], resourceAmounts,
            blocks, [new(JsonNode.Parse("""{"craftId":"making"}"""))], _ => .5f, () => _free, _ => true, premium, onlyTradeable);
        return grid;
    }

    private static Equipment Thing(string id, Slot slot, int level = 1) => new(id, slot, id, PictureKey.None, level);
    private static string Seen(ItemStorage grid) => string.Join(' ', grid.Cards.Select(card => card.Kind == CardKind.EmptySlot ? "_" : card.Id));

    [Fact]
    public void Cards_lie_in_order_and_follow_what_is_pushed()
    {
        // Takes over the field so that the hero is disposed when the test ends.
        using var hero = _hero;
        var grid = Fill();
        // Crafts come first, then blocks, things with the newest in front, resources and free
        // places.
        Assert.Equal("making held lot lot b a wood iron _ _", Seen(grid));
        // Five billion doesn't fit an int, so amounts must stay long all the way to the card.
        Assert.Equal(5_000_000_000, grid.Cards[6].Content!.Value);

        _free = 1;
        grid.ThingAdded(Thing("new", Slot.Back));
        grid.ThingDropped(Thing("a", Slot.Head));
        // Dropping an unknown thing changes nothing.
        grid.ThingDropped(Thing("nobody's", Slot.Head));
        grid.RemoveBlock("lot");
        // This craft is already there, so it must not get a second card.
        grid.AddCraft(new(JsonNode.Parse("""{"craftId":"making"}""")));
        // An amount of zero takes the wood card away.
        grid.ResourcesUpdated(new Dictionary<string, long> { ["iron"] = 8, ["wood"] = 0 });
        Assert.Equal("making held new b iron _", Seen(grid));

        grid.FilterSlots(Slot.Head);
        // Filtering by a place also looks into blocks, and hides crafts and free places.
        Assert.Equal("held", Seen(grid));
        grid.FilterSlots(Slot.Bag);
        // The bag as a filter means the resources.
        Assert.Equal("iron", Seen(grid));
        grid.FilterSlots(Slot.None);
        grid.HidesEmptySlots = true;
        Assert.Equal("making held new b iron", Seen(grid));
        // Without the restriction luck appears too, and the premium amount adds its own card. One
        // free place is left, as _free is now 1.
        Assert.Equal("making held lot lot b a wood luck iron quillcoins _", Seen(Fill(onlyTradeable: false, premium: 7)));
    }

    [Fact]
    public void Whoever_counts_the_cards_for_the_free_places_counts_those_of_now()
    {
        using var hero = _hero;
        var grid = new ItemStorage(_hero.Get<IResourceManager>(), newestLast: true);
        // The callback counts the grid's own cards, so the grid must have replaced them before it
        // asks.
        void Open() => grid.Init([Thing("a", Slot.Head), Thing("b", Slot.Legs)], new Dictionary<string, long>(),
            getFreeSlots: () => 2 - grid.Cards.Count(card => card.Thing != null));
        Open();
        Assert.Equal("a b", Seen(grid));
        grid.ThingDropped("a");
        Assert.Equal("b _", Seen(grid));
        Open();
        // Had the callback seen the single old card, a free place would follow here.
        Assert.Equal("a b", Seen(grid));
    }

    [Fact]
    public void What_waits_for_the_server_is_left_alone_until_it_has_changed()
    {
        using var hero = _hero;
        var grid = Fill();
        var wood = grid.Cards[6];
        wood.Selected = true;
        foreach (var id in new[] { "b", "wood", "nobody's" }) grid.SetCardAwaitBlock(id, true);
        // Waiting cards refuse to be selected, and so does a free place, the last card.
        Assert.False(grid.SelectItem("b") || grid.Select(wood) || grid.Select(grid.Cards[^1]));
        // With b waiting the first choice is a; with a passed over it is iron, as wood waits too.
        // The next resource is iron again.
        Assert.True(grid.SelectFirstItem() && grid.SelectFirstItem("a") && grid.SelectNextResource(""));

        // Another resource has nothing to do with this order.
        var amounts = new Dictionary<string, long> { ["wood"] = 5_000_000_000, ["iron"] = 1 };
        grid.ResourcesUpdated(amounts);
        Assert.True(wood.IsWaiting);
        amounts["wood"] = 6;
        // The same dictionary is changed and passed again, so the grid has to compare with the
        // values on its cards and not with a kept reference.
        grid.ResourcesUpdated(amounts);
        // The card is updated in place: the wait ends with the new amount, and the selection
        // survives.
        Assert.Equal((false, true, 6), (wood.IsWaiting, wood.Selected, wood.Content!.Value));
        grid.SetCardAwaitBlock("b", false);
        Assert.True(grid.SelectFirstItem());
        Assert.Equal(["a", "iron", "iron", "b"], _told);
    }

    [Fact]
    public void An_enhanced_thing_keeps_its_card_under_its_new_id()
    {
        using var hero = _hero;
        var (grid, thing) = (Fill(), Thing("x", Slot.Head));
        grid.ThingAdded(thing);
        grid.SetCardAwaitBlock("x", true);
        // The thing bears its new id before the grid hears of it, so the card can't be found by
        // that id alone.
        thing.Upgrade(JsonNode.Parse("""{"id":"x2","parentId":"x","enhancement":{"count":1}}"""));
        grid.ThingUpgraded(thing);
        // Selecting succeeds just when the card was renamed and its wait lifted.
        Assert.True(grid.SelectItem("x2"));
    }

    [Fact]
    public void Of_what_fits_one_place_the_worn_thing_comes_first()
    {
        using var hero = _hero;
        var grid = new EquipmentStorage(hero.Get<IHeroStateHolder>(), hero.Get<IResourceManager>());
        var worn = Thing("worn", Slot.Head, 10);
        worn.IsEquipped = true;
        grid.Init([Thing("small", Slot.Head), Thing("great", Slot.Head, 11)], worn);
        // The hero is at level 10: the thing of level 11 is marked as too high, the worn one of
        // level 10 is not.
        Assert.Equal([("worn", true, false), ("great", false, true), ("small", false, false)], grid.Cards.Select(c => (c.Id, c.Mark != null, c.IsTooHigh)));
    }

    /// <summary>
    /// The thing has quality 3, enhancement 2 and level 19, whose tens are 1. Zero leaves a
    /// criterion out, and one mismatch is enough to fail.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0, 0, true)]
    [InlineData((int)Slot.Head, 3, 2, 1, true)]
    [InlineData((int)Slot.Legs, 0, 0, 0, false)]
    [InlineData(0, 2, 0, 0, false)]
    [InlineData(0, 0, 3, 0, false)]
    [InlineData(0, 0, 0, 2, false)]
    public void A_filter_looks_at_place_quality_enhancement_and_tens_of_the_level(int slot, int quality, int enhanced, int tens, bool passes)
    {
        using var hero = _hero;
        var filter = new FilterHolder { SlotFilter = (Slot)slot, QualityFilter = quality, EnhanceFilter = enhanced, LevelFilter = tens };
        Assert.Equal(passes, filter.Filter(new EquipmentItem(new("a", Slot.Head, "a", PictureKey.None, 19, 2, 3))));
    }

    [Fact]
    public void The_bag_is_as_full_as_its_fullest_part() => TestScreen.Run(_ =>
    {
        using var hero = _hero;
        var load = new BagLoadState(hero.Get<IHeroResources>(), hero.Get<IHeroBag>(), hero.Get<IHeroSkills>());
        // Things fill 2 of 10 and wood 20 of 50. The 99 luck doesn't count, as it has no limit.
        Assert.Equal((.2f, .4f), (load.GetBagLoad(), load.GetResLoad()));
        load.UpdateBagLoadState();
        // The text names the fuller part, here the wood.
        Assert.Contains("20 / 50", load.Text);
        hero.Get<IHeroSkills>().UpdateSkill("max-bag-size", 0);
        // With no places at all the bag counts as full, where a plain division would be by zero.
        Assert.Equal(1, load.GetBagLoad());
    });
}
