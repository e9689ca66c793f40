/*
 * Answers with the state of one hero. Identity, name, race, class and level come from the saved
 * account and hero; apart from the reset time, the rest is fixed.
 */
using Practice.Doors;
using Practice.Saves;

namespace Practice.Accounts;

/// <summary>All that one hero has and is, as its player sees it.</summary>
sealed class HeroState : IFeature
{
    public void Open(Entrance entrance) => entrance.Get("/users/{user}/heroes/{hero}/state", call =>
    {
        // Reading the state counts as activity; the time is kept in milliseconds.
        call.Hero.LastActivity = DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();
        return Shown(call.Account, call.Hero);
    });

    /// <summary>
    /// The daily reset is a point in time, the next midnight in UTC, in seconds since 1970: on 2
    /// January 1970 at 15:00 it is 172800.
    /// </summary>
    static object Shown(Account account, Hero hero) => new
    {
        userId = account.Id,
        heroId = hero.Id,
        regionId = "en",
        hero.Name,
        hero.RaceId,
        hero.ClassId,
        rankId = "none",
        hero.Level,
        mana = 10,
        shieldDuration = 0,
        lowerLevelBound = 0,
        upperLevelBound = 100,
        experience = 0,
        resources = Array.Empty<object>(),
        skills = new { },
        talents = Array.Empty<string>(),
        troops = Array.Empty<object>(),
        reserve = Array.Empty<object>(),
        subordination = 100,
        bag = Array.Empty<object>(),
        equipment = Array.Empty<object>(),
        tasks = Array.Empty<object>(),
        dailyTasksResetTime = DateTimeOffset.UtcNow.Date.AddDays(1).Subtract(DateTime.UnixEpoch).TotalSeconds,
    };
}
