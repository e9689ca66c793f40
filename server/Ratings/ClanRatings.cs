using Practice.Clans;
using Practice.Doors;

namespace Practice.Ratings;

/// <summary>The clans by what they have done together.</summary>
internal sealed class ClanRatings(ClanRoll roll) : IFeature
{
    public void Open(Entrance entrance) => entrance.Get("/statistics/clans/tasks", _ => new
    {
        // Whose last member was deleted is gone, as clients see it.
        clans = roll.All.Where(clan => clan.Members.Keys.Any(hero => roll.Find(hero) != null)).OrderByDescending(clan => clan.TasksCompleted).ThenByDescending(clan => clan.Members.Count).Select(clan => new
        {
            clanId = clan.Id,
            clan.Title,
            memberCount = clan.Members.Count,
            level = 1,
            prevTaskCompleted = clan.FormerTasksCompleted,
            clan.TasksCompleted,
        }),
    });
}
