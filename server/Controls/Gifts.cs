/*
 * Adds commands that hand a hero gold, resources, crystals, experience, levels, mana, things or a
 * shield. Each reads its arguments from the Order and leaves the change to the ledger; saving is
 * done by Commands afterwards.
 */
using Practice.Catalogues;
using Practice.Doors;
using Practice.Heroes;
using Practice.Saves;

namespace Practice.Controls;

/// <summary>Commands that make something happen to a hero which would otherwise have to be earned.</summary>
internal sealed class Gifts(Commands commands, Ledger ledger, Things things, Catalogues.Resources resources, Store store) : IFeature
{
    public void Open(Entrance entrance)
    {
        commands.Add("gold", "N", o => Give(o.Hero, "gold", o.Number(0)));
        commands.Add("resource", "ID N", o => Give(o.Hero, o.Word(0), o.Number(1)));
        commands.Add("crystals", "N", o => ledger.GiveCrystals(store.OwnerOf(o.Hero), o.Number(0), "practice"));
        commands.Add("experience", "N", o => ledger.AddExperience(o.Hero, Math.Max(0, o.Number(0))));
        // The number is added to the present level, and is at least 1: a hero of level 5 given
        // "level 2" is raised to 7, and "level" alone means one more.
        commands.Add("level", "[LEVELS]", o => ledger.RaiseTo(o.Hero, o.Hero.Level + Math.Max(1, o.Number(0, 1))));
        commands.Add("mana", "N", o => ledger.SetMana(o.Hero, o.Number(0)));
        commands.Add("thing", "TAG [LEVEL]", o => ledger.AddThings(o.Hero, Things.Make(things.Get(o.Word(0)).Id, Math.Max(1, o.Number(1, 1)))));
        // Multiplied as a long, since 3,000,000 seconds in milliseconds would no longer fit an
        // int.
        commands.Add("shield", "SECONDS", o => ledger.Shield(o.Hero, o.Number(0) * 1000L));
    }

    private void Give(Hero hero, string id, int count)
    {
        // Ids missing from the catalogue are refused before the ledger is touched.
        if (!Array.Exists(resources.All, r => r.Id == id))
            throw new Refusal("practice.command", $"There is no resource \"{id}\".");
        ledger.Pay(hero, id, count, "practice");
    }
}
