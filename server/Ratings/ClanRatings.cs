/*
 * Lists the clans with the most completed tasks first; between equals the one with more members
 * leads, so 8 tasks with 5 members stand before 8 with 3, but behind 9 with 1.
 */
using Practice.Clans;
using Practice.Doors;

namespace Practice.Ratings;

/// <summary>The clans by what they have done together.</summary>
internal sealed class ClanRatings(ClanRoll roll) : IFeature
{
    public void Open(Entrance entrance) => entrance.Get("/statistics/clans/tasks", _ => new
    {
        clans =
            from clan in roll.All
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
