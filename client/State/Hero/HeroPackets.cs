/*
 * Builds the JSON bodies of what the hero orders: wearing and dropping things, trading, crafting,
 * talents and troops. A constructor writes its arguments under fixed field names through AddField,
 * whose calls are chained where there are several. The names are what the receiver reads, so they
 * must not follow a renaming of the parameters. No argument is checked here; only the two orders
 * that take a whole army or reserve leave out slots.
 */
using System.Text.Json.Nodes;

namespace QMNet.Packets.Hero;

// The bodies of the hero's orders, sent through HeroAPI.SendHeroData.

public sealed class PutOn : Packet { public PutOn(string thingId) => AddField("thingId", thingId); }
public sealed class TakeOff : Packet { public TakeOff(string thingId) => AddField("thingId", thingId); }
public sealed class Drop : Packet { public Drop(string thingId) => AddField("thingId", thingId); }
public sealed class CancelLot : Packet { public CancelLot(string lotId) => AddField("lotId", lotId); }
public sealed class SelectTalent : Packet { public SelectTalent(string talentId) => AddField("talent", talentId); }
public sealed class PortHero : Packet { public PortHero(string routeId) => AddField("routeId", routeId); }
public sealed class UpdateClass : Packet { public UpdateClass(string classId) => AddField("classId", classId); }
/// <summary>
/// The field takes a list, so the single slot is wrapped: slot 3 goes out as [3].
/// </summary>
public sealed class RetireTroops : Packet { public RetireTroops(int slot) => AddField("slotIds", new JsonArray(slot)); }
public sealed class SplitTroop : Packet { public SplitTroop(int slot, long count) => AddField("sourceId", slot).AddField("count", count); }

public sealed class Craft : Packet { public Craft(string recipeId) => AddField("recipeId", recipeId); }
public sealed class FinishCraft : Packet { public FinishCraft(string craftId) => AddField("craftId", craftId); }
public sealed class ThingRequest : Packet { public ThingRequest(string thingId) => AddField("thingId", thingId); }

public sealed class Buy : Packet
{
    public Buy(string lotId, string locationId, string cityId) => AddField("lotId", lotId).AddField("locationId", locationId).AddField("cityId", cityId);
}

public sealed class OfferThing : Packet
{
    public OfferThing(string thingId, long price, string currency) => AddField("thingId", thingId).AddField("price", price).AddField("currency", currency);
}

public sealed class OfferResource : Packet
{
    public OfferResource(string resId, long count, long price, string currency) =>
        AddField("id", resId).AddField("count", count).AddField("price", price).AddField("currency", currency);
}

/// <summary>Each troop for the place that it has in the given army.</summary>
public sealed class HireUnits : Packet
{
    /// <summary>
    /// Index comes before Where, so that a troop keeps its own place when empty slots before it are
    /// dropped: an army of null and 5 of a unit gives one entry with slotId 1. Slots without a unit
    /// or with a count of 0 are not sent.
    /// </summary>
    public HireUnits(IEnumerable<UnitSlot?> army) => AddField("units", new JsonArray([.. army.Index().Where(s => s.Item?.HasUnit() == true && s.Item.Count > 0)
        .Select(s => new JsonObject { ["unitId"] = s.Item!.Uid, ["count"] = s.Item.Count, ["slotId"] = s.Index })]));
}

public sealed class UpdateReserve : Packet
{
    /// <summary>
    /// Keyed by unit and not by place: a second slot of the same unit overwrites the count of the
    /// first, and a count of 0 is sent as long as the slot has a unit.
    /// </summary>
    public UpdateReserve(IEnumerable<UnitSlot?> reserve)
    {
        var units = new JsonObject();
        foreach (var slot in reserve)
            if (slot?.HasUnit() == true) units[slot.Uid] = slot.Count;
        AddField("units", units);
    }
}
