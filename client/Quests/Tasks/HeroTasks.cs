using System.Text.Json.Nodes;
using QMNet;

namespace Player;

using Tasks; // here, since the framework has a Task of its own

public interface IHeroTasks
{
    IEnumerable<Task> DailyQuests { get; }
    void UpdateTask(string id, JsonNode? json);
    /// <summary>The task stays in the list until the next day begins.</summary>
    void RemoveTask(string id, JsonNode? json);
    /// <summary>What a task of an unknown kind asks for, nobody could read: it is left out.</summary>
    void AddTask(Task newTask);
    /// <summary>When the next day begins, in UTC.</summary>
    DateTime ResetTime { get; }
    void UpdateResetTime(DateTime resetTime);
    /// <summary>Takes them in as they stand in the hero's state.</summary>
    void Read();
}

public sealed class HeroTasks : IHeroTasks
{
    private readonly OrderedDictionary<string, Task> _dailyQuests = [];

    public HeroTasks() => Read();

    public IEnumerable<Task> DailyQuests => _dailyQuests.Values;
    public DateTime ResetTime { get; private set; }

    public void Read()
    {
        _dailyQuests.Clear();
        // Anything but a list means that this hero has no tasks at all.
        if (HeroAPI.PlayerJSON is JsonObject hero && hero.ContainsKey("tasks") && hero["tasks"] is not JsonArray) return;
        foreach (var task in HeroAPI.PlayerJSON.Items("tasks")) AddTask(TaskFactory.ConstructTask(task));
        ResetTime = TimeUtils.FromUnix(HeroAPI.PlayerJSON.Long("dailyTasksResetTime"));
    }

    public void UpdateTask(string id, JsonNode? json) => _dailyQuests.GetValueOrDefault(id)?.UpdateStatus(json);
    public void RemoveTask(string id, JsonNode? json) => _dailyQuests.GetValueOrDefault(id)?.SetRemoved(json);
    public void AddTask(Task newTask)
    {
        if (newTask.IsKnown) _dailyQuests.TryAdd(newTask.id, newTask);
    }

    public void UpdateResetTime(DateTime resetTime)
    {
        ResetTime = resetTime;
        foreach (var task in DailyQuests.Where(t => t.wasRemoved).ToArray()) _dailyQuests.Remove(task.id);
    }
}

public delegate void TasksEvent();

public interface ITasksController
{
    event TasksEvent? OnTaskUpdated;
    event TasksEvent? OnTaskRemoved;
    event TasksEvent? OnTaskAdded;
    /// <summary>All of them may be others now.</summary>
    event TasksEvent? OnTasksReseted;
}

public sealed class TasksController : ITasksController, ICatchUp
{
    private readonly IHeroTasks _heroTasks;

    public TasksController(IEventManager em, IHeroTasks heroTasks, INotifier notifier)
    {
        _heroTasks = heroTasks;
        em.AddPersistentHandler("HeroEvents.TaskUpdated", m =>
        {
            var task = TaskFactory.ConstructTask(m.Child("task"));
            if (task.IsKnown && task.status <= task.requires) notifier.Notify($"{task.caption}. {task.status}/{task.requires}");
            heroTasks.UpdateTask(task.id, m.Child("task"));
            OnTaskUpdated?.Invoke();
        });
        em.AddPersistentHandler("HeroEvents.TaskRemoved", m =>
        {
            heroTasks.RemoveTask(m.Child("task").Text("id"), m.Child("task"));
            OnTaskRemoved?.Invoke();
        });
        em.AddPersistentHandler("HeroEvents.TaskAdded", m =>
        {
            heroTasks.AddTask(TaskFactory.ConstructTask(m.Child("task")));
            OnTaskAdded?.Invoke();
        });
        em.AddPersistentHandler("HeroEvents.TasksReseted", m =>
        {
            heroTasks.UpdateResetTime(TimeUtils.FromUnix(m.Long("nextResetTime")));
            OnTasksReseted?.Invoke();
        });
    }

    public event TasksEvent? OnTaskUpdated;
    public event TasksEvent? OnTaskRemoved;
    public event TasksEvent? OnTaskAdded;
    public event TasksEvent? OnTasksReseted;

    public void CatchUp(Action<bool> done)
    {
        _heroTasks.Read();
        OnTasksReseted?.Invoke();
        done(true);
    }
}
