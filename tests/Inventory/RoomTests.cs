using System.Text.Json.Nodes;
using Containers;
using Storage;
using Tests.State;
using UI.Inventory;

namespace Tests.Inventory;

public class RoomTests
{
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
        Assert.Equal((3, 0), (kept.UsedSlots, kept.FreeSlots));
    }

    [Fact]
    public void Who_leaves_out_a_currency_sees_no_stranger_one_either()
    {
        var lots = new[] { "gold", "crystal", "quillcoins" }.Select(currency =>
            new LotInfo(currency, 1, currency, new EquipmentItem(Equipment.CreateStub()), default, "", "", "")).ToArray();
        var filter = new ShopFilter();
        Assert.All(lots, lot => Assert.True(filter.Passes(lot)));
        filter.SetCurrency("crystal", false);
        Assert.Equal("gold", Assert.Single(lots, filter.Passes).Id);
    }
}
