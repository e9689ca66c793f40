using Practice.Clans;
using Practice.Doors;

namespace Practice.Ratings;

/// <summary>The clans by what they have done together.</summary>
internal sealed class ClanRatings(ClanRoll roll) : IFeature
{
    public void Open(Entrance entrance) => entrance.Get("/statistics/clans/tasks", _ => new
    {
        // Whose last member was deleted is gone, as clients see it.
        clans =
            from clan in roll.All
            where clan.Members.Keys.Any(hero => roll.Find(hero) != null)
            orderby clan.TasksCompleted descending, clan.Members.Count descending
            select new
            {
                clanId = clan.Id,
                clan.Title,
                memberCount = clan.Members.Count,
                level = 1,
                prevTaskCompleted = clan.FormerTasksCompleted,
                clan.TasksCompleted,
            },
    });
}
