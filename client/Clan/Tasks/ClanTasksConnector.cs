using Tasks;
using UI.Clans;

namespace Player;

/// <summary>
/// Sees to it that the tasks are those of the clan that the hero is in. Also what a broken line has swallowed is made good, for
/// then the clan is loaded again.
/// </summary>
public sealed class ClanTasksConnector
{
    private readonly IClanTasks _clanTasks;

    public ClanTasksConnector(IClanTasks clanTasks, UserClanData userClanData, IUserClanDataEmitter clan)
    {
        _clanTasks = clanTasks;
        clan.OnLoad += () => Take(userClanData.GetTasks());
        clan.OnExit += () => Take([]);
    }

    private void Take(IReadOnlyList<ClanTask> tasks)
    {
        foreach (var gone in _clanTasks.TaskList.ExceptBy(tasks.Select(task => task.id), task => task.id).ToArray()) _clanTasks.RemoveTask(gone.id);
        foreach (var task in tasks)
        {
            if (_clanTasks.HasQuest(task.id)) _clanTasks.UpdateTask(task.id, task.Json);
            else _clanTasks.AddTask(task);
        }
    }
}
