/*
 * Takes a player's orders to hire, reserve, dismiss and divide troops, and checks them against the
 * hero's skills and the city it stands in. Open binds the addresses to handlers, which throw a
 * Refusal or hand signed count changes to Ledger, where the hero is changed and the client told.
 * An order is checked in full before the first change, so a refused one leaves the hero as it was.
 * No limit is kept here: they are worked out from Skills for each order.
 */
using Practice.Catalogues;
using Practice.Doors;
using Practice.Map;
using Practice.Saves;

namespace Practice.Heroes;

/// <summary>Orders about troops. A slot holds a quarter of the hero's leadership, the reserve behind it a share of that.</summary>
internal sealed class Army(Ledger ledger, Skills skills, Units units, Locations locations) : IFeature
{
    /// <summary>All of them full take all of the leadership, and no more.</summary>
    public const int Slots = 4;

    public void Open(Entrance entrance)
    {
        entrance.Get("/hires/{location}/{city}", call => new { units = locations.Get(call.Route("location")).Thing(call.Route("city"))?.Units ?? [] });
        entrance.Post($"{Entrance.Hero}/hire-units", Hire);
        entrance.Post($"{Entrance.Hero}/update-reserve", FillReserve);
        entrance.Post($"{Entrance.Hero}/remove-reserve", ThinReserve);
        entrance.Post($"{Entrance.Hero}/retire-troops", Retire);
        entrance.Post($"{Entrance.Hero}/split-troop", Split);
    }

    /// <summary>
    /// In ascending order. The troops are read only when the result is enumerated, so take what is
    /// needed before changing them.
    /// </summary>
    public IEnumerable<int> FreeSlots(Hero hero) => Enumerable.Range(0, Size(hero)).Except(hero.Troops.Select(t => t.SlotId));

    private void Hire(Call call)
    {
        var hero = call.Hero;
        var share = skills.Of(hero)["leadership"] / Slots;
        var orders = call.Body.List("units").Select(u => new Troop(u.Int("slotId"), u.Text("unitId"), u.Int("count"))).ToArray();
        // Each order is checked only against the troops already held, so two orders for one slot
        // could pass singly and exceed the share together.
        if (orders.DistinctBy(order => order.SlotId).Count() < orders.Length) throw new Refusal("army.slot", "A place in the army takes one order at a time.");
        foreach (var order in orders)
        {
            CheckOffered(hero, order.UnitId);
            CheckSlot(hero, order.SlotId, order.UnitId);
            var held = hero.Troops.Find(t => t.SlotId == order.SlotId)?.Count ?? 0;
            // With a share of 300 and a subordination of 10, a slot holding 20 takes 10 more but
            // not 11. The sum is made in long, so a huge count cannot wrap round and pass.
            if (order.Count < 1 || (held + (long)order.Count) * units.Get(order.UnitId).Subordination > share)
                throw new Refusal("army.leadership", "The hero cannot lead so many.");
        }
        // Take throws when the gold is short, so it must come before the troops are added.
        ledger.Take(hero, "gold", orders.Sum(o => (long)o.Count * units.Get(o.UnitId).Price), "hire");
        // The client waits for this event even when there was nothing to hire.
        ledger.ChangeTroops(hero, orders);
    }

    private void FillReserve(Call call)
    {
        var hero = call.Hero;
        // The factor is a percentage of one slot's quarter, hence 4 * 100: leadership 1200 and
        // factor 50 give 150 for each slot that holds the unit. A unit with no troop in the army
        // has no room at all.
        var share = skills.Of(hero)["leadership"] * skills.Of(hero)["reserve-leadership-factor"] / 400;
        var orders = call.Body.Numbers("units").ToDictionary(u => u.Key, u => (int)u.Value);
        foreach (var (id, count) in orders)
        {
            CheckOffered(hero, id);
            var held = hero.Reserve.GetValueOrDefault(id);
            if (count < 0 || (held + (long)count) * units.Get(id).Subordination > share * hero.Troops.Count(t => t.UnitId == id))
                throw new Refusal("army.leadership", "The reserve has no room for so many.");
        }
        ledger.ChangeReserve(hero, orders);
    }

    private void ThinReserve(Call call)
    {
        var orders = call.Body.Numbers("units").ToDictionary(u => u.Key, u => -(int)u.Value);
        // The counts are already negated, so a value above zero means that the client sent a
        // negative one.
        if (orders.Any(o => o.Value > 0 || call.Hero.Reserve.GetValueOrDefault(o.Key) + o.Value < 0)) throw NotSoMany();
        ledger.ChangeReserve(call.Hero, orders);
    }

    private void Retire(Call call)
    {
        var slots = call.Body.List("slotIds").Select(s => s.Value).ToHashSet();
        var leaving = call.Hero.Troops.FindAll(t => slots.Contains($"{t.SlotId}"));
        // Slot numbers that match no troop are ignored, but at least one troop must go and one
        // must stay.
        if (leaving.Count == 0 || leaving.Count == call.Hero.Troops.Count)
            throw new Refusal("army.last", "Somebody has to stay with the hero.");
        ledger.ChangeTroops(call.Hero, [.. leaving.Select(t => t with { Count = -t.Count })]);
    }

    private void Split(Call call)
    {
        var hero = call.Hero;
        var source = hero.Troops.Find(t => t.SlotId == call.Body.Int("sourceId")) ?? throw NotSoMany();
        var count = call.Body.Int("count");
        if (count < 1 || count >= source.Count) throw NotSoMany();
        // The cast to int? tells "none free" (null) from slot 0, which a plain FirstOrDefault
        // would return in both cases.
        var free = FreeSlots(hero).Cast<int?>().FirstOrDefault()
            ?? throw new Refusal("army.slot", "No place in the army is free.");
        // Splitting 30 off 100 sends -30 for the old slot and +30 for the new one, so the army's
        // total stays the same.
        ledger.ChangeTroops(hero, [source with { Count = -count }, new(free, source.UnitId, count)]);
    }

    private void CheckOffered(Hero hero, string unit)
    {
        // No such place, or one without troops for hire, gives null, which is refused like a
        // missing unit.
        if (locations.Of(hero).Thing(hero.CityId)?.Units?.Contains(unit) != true)
            throw new Refusal("unit.unknown", "Such troops are not for hire here.");
        if (skills.Of(hero).GetValueOrDefault(unit) < 1)
            throw new Refusal("talent.locked", "The hero has not learned to lead these troops.");
    }

    private void CheckSlot(Hero hero, int slot, string unit)
    {
        // A slot that holds the same unit passes, since hiring may add to it.
        if (slot < 0 || slot >= Size(hero) || hero.Troops.Exists(t => t.SlotId == slot && t.UnitId != unit))
            throw new Refusal("army.slot", "This place in the army is taken or closed.");
    }

    /// <summary>
    /// The skill grows with the highest occupied slot: a troop in slot 6 makes it at least 7, so
    /// slots 4 and 5 count as open, too.
    /// </summary>
    private int Size(Hero hero) => (int)Math.Min(10, skills.Of(hero)["army-size"]);

    private static Refusal NotSoMany() => new("army.count", "There are not that many.");
}
