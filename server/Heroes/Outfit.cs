/*
 * Handles putting on, taking off and dropping things. Find picks the thing from those in the right
 * state, and Ledger makes the change.
 */
using Practice.Catalogues;
using Practice.Doors;
using Practice.Saves;

namespace Practice.Heroes;

/// <summary>Orders about things the hero carries.</summary>
internal sealed class Outfit(Ledger ledger, Things things) : IFeature
{
    public void Open(Entrance entrance)
    {
        entrance.Post($"{Entrance.Hero}/put-on", call => PutOn(call.Hero, Find(call, false)));
        entrance.Post($"{Entrance.Hero}/take-off", call => ledger.Wear(call.Hero, Find(call, true), false));
        entrance.Post($"{Entrance.Hero}/drop-thing", call => ledger.DropThing(call.Hero, Find(call, null)));
    }

    private void PutOn(Hero hero, Thing thing)
    {
        // Things without a slot, which can only be carried, stop here.
        var slot = things.Get(thing.TagId).Slot ?? throw new Refusal("thing.slot", "This cannot be worn.");
        if (hero.Level < thing.Level)
            throw new Refusal("hero.level", "The hero is too young for this.", 400, thing.Level);
        // The client forgets a worn thing that is only covered, so the old one comes off first.
        if (hero.Things.Find(t => t.IsWorn && things.Get(t.TagId).Slot == slot) is { } worn) ledger.Wear(hero, worn, false);
        ledger.Wear(hero, thing, true);
    }

    /// <summary>
    /// Null means worn or not: the flag is then compared with itself, so all things stay in the
    /// search. Otherwise only things in the wanted state are searched, so putting on looks past
    /// what is already worn.
    /// </summary>
    private static Thing Find(Call call, bool? worn) => Thing.Find(call.Hero.Things.Where(t => t.IsWorn == (worn ?? t.IsWorn)), call.Body.Text("thingId"));
}
