using Practice.Battle;
using Practice.Catalogues;
using Practice.Doors;
using Practice.Saves;

namespace Practice.Heroes;

/// <summary>All that one hero has and is: to its player everything, to others its outside.</summary>
internal sealed class HeroState(Skills skills, Things things, Army army, Battles battles, Store store) : IFeature
{
    public void Open(Entrance entrance)
    {
        entrance.Get("/users/{user}/heroes/{hero}/state", call =>
        {
            call.Hero.LastActivity = Clock.Now;
            return Whole(call.Account, call.Hero);
        });
        // Anybody signed in may look at anybody, so these ids are not the caller's own.
        entrance.Get("/users/{otherUser}/heroes/{otherHero}/profile", call =>
        {
            var owner = store.Accounts.FirstOrDefault(a => a.Id == call.Route("otherUser"));
            var hero = owner?.Heroes.Find(h => h.Id == call.Route("otherHero")) ?? throw new Refusal("hero.unknown", "There is no such hero.", 404);
            return Outside(owner, hero);
        });
    }

    private object Whole(Account account, Hero hero) => new
    {
        userId = account.Id,
        heroId = hero.Id,
        regionId = "en",
        hero.Name,
        hero.RaceId,
        hero.ClassId,
        rankId = "none",
        hero.Level,
        hero.Mana,
        hero.ShieldDuration,
        lowerLevelBound = Ledger.Bound(hero.Level),
        upperLevelBound = Ledger.Bound(hero.Level + 1),
        hero.Experience,
        clan = new { clanId = "", roleId = "" },
        resources = hero.Resources.Where(r => r.Value != 0).Select(r => new { id = r.Key, count = r.Value }),
        skills = skills.Of(hero),
        hero.Talents,
        troops = hero.Troops.OrderBy(t => t.SlotId),
        reserve = hero.Reserve.Select(r => new { unitId = r.Key, count = r.Value }),
        subordination = army.Subordination(hero),
        bag = hero.Things.Where(t => !t.IsWorn).Select(things.Shown),
        equipment = hero.Things.Where(t => t.IsWorn).Select(things.Shown),
        tasks = Array.Empty<object>(),
        battle = battles.Of(hero) is { Fight: not null } battle ? battle.Invitation(true) : null,
        dailyTasksResetTime = new DateTimeOffset(DateTime.UtcNow.Date.AddDays(1), TimeSpan.Zero).ToUnixTimeSeconds(),
    };

    private object Outside(Account account, Hero hero) => new
    {
        userId = account.Id,
        heroId = hero.Id,
        hero.RaceId,
        hero.ClassId,
        hero.Name,
        hero.Level,
        rankId = "none",
        skills = skills.Of(hero),
        equipment = hero.Things.Where(t => t.IsWorn).Select(things.Shown),
    };
}
