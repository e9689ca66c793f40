/*
 * Lets a hero buy a talent: the checks come first, then the price is taken, then Ledger adds the
 * talent and sends the new skills.
 */
using Practice.Catalogues;
using Practice.Doors;

namespace Practice.Heroes;

internal sealed class Learning(Talents talents, Ledger ledger) : IFeature
{
    public void Open(Entrance entrance) => entrance.Post($"{Entrance.Hero}/select-talent", call =>
    {
        var hero = call.Hero;
        var talent = talents.Find(hero, call.Body.Text("talent")) ?? throw new Refusal("talent.unknown", "There is no such talent.");
        // A talent without requirements passes, as All is true for an empty list.
        if (hero.Talents.Contains(talent.Id) || !talent.Requirements.All(hero.Talents.Contains))
            throw new Refusal("talent.locked", "This is not the next talent of its kind.");
        if (hero.Level < talent.Level)
            throw new Refusal("hero.level", "The hero is too young for this.", 400, talent.Level);
        // Throws when the hero cannot pay, so it must precede Learn.
        ledger.Take(hero, talent.Price.ResourceId, talent.Price.Count, "talent");
        ledger.Learn(hero, talent.Id);
    });
}
