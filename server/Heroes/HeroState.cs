/*
 * Answers what a client asks about a hero, in two views. Whole is built from Inside and goes to
 * the hero's own player, Profile is built from Outside and goes to anyone signed in. Both read the
 * hero, its owner in Store and the skills worked out at that moment, so nothing has to be kept in
 * step when Ledger changes a hero.
 */
using Practice.Catalogues;
using Practice.Doors;
using Practice.Saves;

namespace Practice.Heroes;

/// <summary>All that one hero has and is: to its player everything, to others its outside.</summary>
internal sealed class HeroState : IFeature
{
    private readonly Skills _skills;
    private readonly Things _things;
    private readonly Units _units;
    private readonly Store _store;

    public HeroState(Skills skills, Things things, Units units, Store store)
    {
        (_skills, _things, _units, _store) = (skills, things, units, store);
        // Inside and Outside are instance methods, which a property initializer could not refer
        // to, so both views are made in the constructor.
        Whole = new(Inside);
        Profile = new(Outside);
    }

    /// <summary>For the hero's own player.</summary>
    public Parts<Hero> Whole { get; }

    /// <summary>For anybody.</summary>
    public Parts<Hero> Profile { get; }

    public void Open(Entrance entrance)
    {
        entrance.Get($"{Entrance.Hero}/state", call =>
        {
            // Asking for the state counts as activity of the hero; looking at a profile does not.
            call.Hero.LastActivity = Clock.Now;
            return Whole.Of(call.Hero);
        });
        // Anybody signed in may look at anybody, so these ids are not the caller's own.
        entrance.Get("/users/{otherUser}/heroes/{otherHero}/profile", call => Profile.Of(_store.FindHero(call.Route("otherUser"), call.Route("otherHero"))));
    }

    /// <summary>
    /// The names of these members are what the client reads, so renaming one changes the answer.
    /// Resources spent down to zero keep their entry in the hero and are left out here. Troops are
    /// sorted because Ledger puts a changed troop at the end of its list.
    /// </summary>
    private object Inside(Hero hero) => new
    {
        userId = _store.OwnerOf(hero).Id,
        heroId = hero.Id,
        regionId = "en",
        hero.Name,
        hero.RaceId,
        hero.ClassId,
        hero.Level,
        hero.Mana,
        hero.ShieldDuration,
        lowerLevelBound = Ledger.Bound(hero.Level),
        upperLevelBound = Ledger.Bound(hero.Level + 1),
        hero.Experience,
        resources = hero.Resources.Where(r => r.Value != 0).Select(r => new { id = r.Key, count = r.Value }),
        skills = _skills.Of(hero),
        hero.Talents,
        troops = hero.Troops.OrderBy(t => t.SlotId),
        reserve = hero.Reserve.Select(r => new { unitId = r.Key, count = r.Value }),
        subordination = _units.Subordination(hero.Troops),
        bag = hero.Things.Where(t => !t.IsWorn).Select(_things.Shown),
        equipment = hero.Things.Where(t => t.IsWorn).Select(_things.Shown),
    };

    /// <summary>
    /// Keeps back what only the player should see, such as resources, troops, reserve and bag. A
    /// new member here becomes visible to other players.
    /// </summary>
    private object Outside(Hero hero) => new
    {
        userId = _store.OwnerOf(hero).Id,
        heroId = hero.Id,
        hero.RaceId,
        hero.ClassId,
        hero.Name,
        hero.Level,
        skills = _skills.Of(hero),
        equipment = hero.Things.Where(t => t.IsWorn).Select(_things.Shown),
    };
}
