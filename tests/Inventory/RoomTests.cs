/*
 * Checks sums and rules of storage and crafting without opening a window: the room left in a
 * storage, what is lost when a thing is broken up, the price of haste and the currency filter of
 * the shop. The inputs are small enough to work out by hand, and each theory's rows include its
 * limits, such as full, unlimited or zero.
 */
using System.Text.Json.Nodes;
using Containers;
using Crafting;
using Storage;
using Tests.State;
using UI.Inventory;

namespace Tests.Inventory;

public class RoomTests
{
    /// <summary>
    /// Stored and offered count together: 700 + 200 of 1,000 leaves 100. With 900 offered the share
    /// rises to 1.6 but the room stops at 0. A resource without a capacity gives -1 for both.
    /// </summary>
    [Theory]
    [InlineData("wood", 200, 100, .9f)]
    [InlineData("wood", 300, 0, 1)]
    [InlineData("wood", 900, 0, 1.6f)]
    [InlineData("feather", 0, -1, -1)]
    public void What_is_on_offer_still_takes_its_room(string resource, int offered, long room, float filled)
    {
        using var hero = new PlayedHero();
        var storage = new StorageState(JsonNode.Parse($$"""
            {"resources":[{"id":"wood","count":700}],"things":[{"id":"a"}],"craft":[{"craftId":"k"}],
             "blocked":[{"blockId":"l","blockReason":"market","resources":[{"id":"wood","count":{{offered}} }]},
                        {"blockId":"m","blockReason":"market","things":[{"id":"b"}]}]}
            """), hero.Get<IStuffFactory>());
        var kept = new StorageRoom(storage, new(JsonNode.Parse("""{"thingSlots":2,"resources":{"wood":1000}}""")));
        Assert.Equal((room, filled), (kept.GetRoom(resource), kept.GetFilled(resource)));
        // The thing, the craft and the offered thing take a slot each, the offered wood none.
        // Three in two slots leave 0 free, not -1.
        Assert.Equal((3, 0), (kept.UsedSlots, kept.FreeSlots));
    }

    /// <summary>
    /// Of 10 pieces the storage takes 5 and the bag 2, so 3 are lost. A limit of 0 means no limit,
    /// and nothing is lost.
    /// </summary>
    [Theory]
    [InlineData(95, 100, 1, 3, 3)]
    [InlineData(100, 100, 5, 5, 10)]
    [InlineData(95, 100, 1, 0, 0)]
    [InlineData(95, 0, 1, 3, 0)]
    public void What_a_broken_thing_yields_fills_the_storage_then_the_bag(long stored, long capacity, long carried, long limit, long loss) =>
        Assert.Equal(loss, DisassembleForesightDialog.GetPossibleLoss("wood", 10, new Pile(stored, capacity), new Pile(carried, limit)));

    /// <summary>
    /// Begun minutes count whole: 1,801 seconds are 31 of 60 minutes, and 100 * 31 / 60 gives 52.
    /// Halves go to the even number: 2.5 to 2, 3.5 to 4. Without a duration the full price is due.
    /// </summary>
    [Theory]
    [InlineData(100, 1801, 3600, 52)]
    [InlineData(100, 30, 3600, 2)]
    [InlineData(5, 60, 120, 2)]
    [InlineData(7, 60, 120, 4)]
    [InlineData(9, 0, 0, 9)]
    public void Haste_is_paid_by_the_minute(int full, double left, double duration, int price) =>
        Assert.Equal(price, CraftingState.GetFastFinishPrice(full, left, duration));

    /// <summary>
    /// Gives the same amount and capacity for every resource, and has no slots, so only the amounts
    /// decide.
    /// </summary>
    private sealed class Pile(long held, long capacity) : Room
    {
        public override int Slots => 0;
        public override int UsedSlots => 0;
        public override long GetCapacity(string resId) => capacity;
        protected override long GetHeld(string resId) => held;
    }

    [Fact]
    public void Who_leaves_out_a_currency_sees_no_stranger_one_either()
    {
        var lots = new[] { "gold", "crystal", "quillcoins" }.Select(currency =>
            new LotInfo(currency, 1, currency, new EquipmentItem(Equipment.CreateStub()), default, "", "", "")).ToArray();
        var filter = new ShopFilter();
        Assert.All(lots, lot => Assert.True(filter.Passes(lot)));
        filter.SetCurrency("crystal", false);
        // Only crystal was switched off, yet quillcoins goes too: an unfamiliar currency passes
        // only while none is left out.
        Assert.Equal("gold", Assert.Single(lots, filter.Passes).Id);
    }
}
