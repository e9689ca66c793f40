using Practice.Doors;
using Practice.Heroes;
using Practice.Saves;

namespace Practice.Trade;

/// <summary>Sells in every city, so that a market is worth a visit where nobody else plays.</summary>
internal sealed class Merchants(People people, Stalls stalls, Storehouse storehouse, Pulse pulse) : IFeature
{
    private const int RestockAfter = 30 * 60;

    private readonly Ware[] _wares = World.Read<Ware[]>("wares.json");

    public void Open(Entrance entrance) => Restock(people["odo"]);

    private void Restock(Hero merchant)
    {
        pulse.AfterReal(RestockAfter, () => Restock(merchant));
        foreach (var storage in storehouse.Of(merchant))
        {
            storage.Blocks.Clear();
            foreach (var ware in _wares) stalls.Offer(merchant, storage, ware.Goods, ware.Price, ware.Currency);
        }
    }

    /// <summary>A thing by its tag, or so much of a resource.</summary>
    private sealed record Ware(long Price, string Currency, string? Tag = null, int Level = 1, string? Resource = null, long Count = 0)
    {
        /// <summary>Made anew each time.</summary>
        public Goods Goods => Tag == null ? new(Resource!, Count) : new(Catalogues.Things.Make(Tag, Level));
    }
}
