using System.Text.Json.Nodes;
using QMNet;

namespace Player;

using Tasks; // here, since the framework has a Task of its own

public delegate void ClanTaskEvent(string taskId);

/// <summary>The tasks of the hero's clan, filled in and taken away by the <see cref="ClanTasksConnector"/>.</summary>
public interface IClanTasks
{
    void UpdateTask(string id, JsonNode? json);
    void RemoveTask(string id);
    /// <summary>What a task of an unknown kind asks for, nobody could read: it is left out.</summary>
    void AddTask(ClanTask newTask);
    IEnumerable<ClanTask> TaskList { get; }
    bool HasQuest(string id);
    ClanTask GetTask(string id);
    event ClanTaskEvent? TaskUpdate;
    event ClanTaskEvent? TaskRemove;
    event ClanTaskEvent? TaskAdd;
}

public sealed class ClanTasks : IClanTasks
{
    private readonly OrderedDictionary<string, ClanTask> _quests = [];

    public event ClanTaskEvent? TaskUpdate;
    public event ClanTaskEvent? TaskRemove;
    public event ClanTaskEvent? TaskAdd;

    public IEnumerable<ClanTask> TaskList => _quests.Values;
    public bool HasQuest(string id) => _quests.ContainsKey(id);
    public ClanTask GetTask(string id) => _quests[id];

    public void UpdateTask(string id, JsonNode? json)
    {
        if (!_quests.TryGetValue(id, out var task)) return;
        task.UpdateStatus(json);
        TaskUpdate?.Invoke(id);
    }

    public void RemoveTask(string id)
    {
        if (_quests.Remove(id)) TaskRemove?.Invoke(id);
    }

    /// <inheritdoc/>
    public void AddTask(ClanTask newTask)
    {
        if (newTask.IsKnown && _quests.TryAdd(newTask.id, newTask)) TaskAdd?.Invoke(newTask.id);
    }
}

/// <summary>Has nothing to offer: the holder tells of every change itself.</summary>
public interface IClanTasksController;

public sealed class ClanTasksController : IClanTasksController
{
    public ClanTasksController(IEventManager em, IClanTasks clanTasks, INotifier notifier)
    {
        em.AddPersistentHandler("ClanEvents.ClanTaskUpdated", m =>
        {
            var task = ClanTaskFactory.ConstructTask(m.Child("clanTask"));
            if (task is { isCompleted: true, IsKnown: true }) notifier.Notify($"{task.caption}. {Say("quests.completed.caption")}");
            clanTasks.UpdateTask(task.id, m.Child("clanTask"));
        });
        em.AddPersistentHandler("ClanEvents.ClanTaskRemoved", m => clanTasks.RemoveTask(m.Child("clanTask").Text("id")));
        em.AddPersistentHandler("ClanEvents.ClanTaskAdded", m => clanTasks.AddTask(ClanTaskFactory.ConstructTask(m.Child("clanTask"))));
    }
}
