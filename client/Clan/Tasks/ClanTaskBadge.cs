/*
 * Counts the completed tasks of the clan for a badge, and asks for a recount whenever a task is
 * added, updated or removed.
 */
using Player;

namespace UI.Clans;

/// <summary>Tasks whose rewards wait for a leader.</summary>
public sealed class ClanTaskBadge : ClanBadge
{
    private readonly IClanTasks _clanTasks;

    public ClanTaskBadge(IHeroStateHolder heroState, IUserClanDataEmitter clan, IClanTasks clanTasks) : base(clan, heroState)
    {
        _clanTasks = clanTasks;
        clanTasks.TaskAdd += _ => Recount();
        clanTasks.TaskUpdate += _ => Recount();
        clanTasks.TaskRemove += _ => Recount();
    }

    /// <summary>
    /// Worked out from the list at each read, so there is no second count to keep in step.
    /// </summary>
    protected override int Counted => _clanTasks.TaskList.Count(task => task.isCompleted);
}
