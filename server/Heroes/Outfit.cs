using Practice.Catalogues;
using Practice.Doors;
using Practice.Lines;
using Practice.Saves;

namespace Practice.Heroes;

/// <summary>Orders about things the hero carries.</summary>
internal sealed class Outfit(Ledger ledger, Things things, EventBus bus) : IFeature
{
    public void Open(Entrance entrance)
    {
        const string hero = "/users/{user}/heroes/{hero}";
        entrance.Post($"{hero}/put-on", call => PutOn(call.Hero, Find(call, false)));
        entrance.Post($"{hero}/take-off", call => TakeOff(call.Hero, Find(call, true)));
        entrance.Post($"{hero}/drop-thing", call => Drop(call.Hero, Find(call, null)));
    }

    private object? PutOn(Hero hero, Thing thing)
    {
        var slot = things.Get(thing.TagId).Slot ?? throw new Refusal("thing.slot", "This cannot be worn.");
        if (hero.Level < thing.Level)
            throw new Refusal("hero.level", "The hero is too young for this.", 400, thing.Level);
        // The client forgets a worn thing that is only covered, so the old one comes off first.
        if (hero.Things.Find(t => t.IsWorn && things.Get(t.TagId).Slot == slot) is { } worn) TakeOff(hero, worn);
        thing.IsWorn = true;
        bus.Send(hero, "HeroEvents.ThingPutOn", new { thingId = thing.Id });
        ledger.TellSkills(hero);
        return null;
    }

    private object? TakeOff(Hero hero, Thing thing)
    {
        thing.IsWorn = false;
        bus.Send(hero, "HeroEvents.ThingTakenOff", new { thingId = thing.Id });
        ledger.TellSkills(hero);
        return null;
    }

    private object? Drop(Hero hero, Thing thing)
    {
        hero.Things.Remove(thing);
        bus.Send(hero, "HeroEvents.ThingDropped", new { thingId = thing.Id, reason = "" });
        if (thing.IsWorn) ledger.TellSkills(hero);
        return null;
    }

    private static Thing Find(Call call, bool? worn) =>
        call.Hero.Things.Find(t => t.Id == call.Body.Text("thingId") && t.IsWorn == (worn ?? t.IsWorn)) ?? throw new Refusal("thing.unknown", "The hero does not have this thing.");
}
