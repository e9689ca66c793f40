using System.Collections;
using System.Globalization;
using Containers;
using ContentManagers;
using Engine.Loop;
using Engine.Painting;
using Engine.Settings;
using Engine.Widgets;
using Player;
using QMAudio;
using QMNet;

namespace UI.Quests;

using Task = Tasks.Task;

/// <summary>The board with the tasks of the day. Once a day it comes by itself, if there is something to do.</summary>
public sealed class DailyQuestsMenu : UIDialog
{
    private const int DAILY_TASKS_LIMIT = 8;
    private const string DAILY_SHOWN = "daily.show.";
    /// <summary>Seconds. So little is left of no time; and so long the board sleeps at most while nobody looks.</summary>
    private const double Moment = .1, LongestNap = 60;
    /// <summary>Seconds. The server's clock is known only roughly, and who asks before its midnight gets nothing new.</summary>
    private const float Lateness = 3;

    private IHeroTasks _heroTasks = null!;
    private IHeroStateHolder _heroState = null!;
    private StoredSettings _settings = null!;
    private IStuffFactory _stuffFactory = null!;
    private PictureTable _pictures = null!;
    private WindowFrame? _frame;
    private Routine? _timer;
    private bool _isWatched;

    /// <summary>Other tasks, or other news of them.</summary>
    internal event Action? Changed;
    internal event Action? SecondPassed;

    /// <summary>Where the server has no more tasks, there are some that are done.</summary>
    internal IEnumerable<Task> Tasks => _heroTasks.DailyQuests.Concat(Enumerable.Range(0, DAILY_TASKS_LIMIT).Select(_ => new Task()))
        .Take(Math.Max(DAILY_TASKS_LIMIT, _heroTasks.DailyQuests.Count()));

    internal string TimeText => TimeLeft > Moment
        ? $"{Say("quests.timeleft")} {TimeUtils.PrettyPrintSeconds(TimeLeft)}"
        : Say("quests.daily.tasks-updating");

    protected internal override WindowFrame Frame => _frame ??= DailyQuestsLayout.Make(this);

    private double TimeLeft => Math.Max(0, (_heroTasks.ResetTime - ServerClock.UtcNow).TotalSeconds);
    private string ShownKey => DAILY_SHOWN + _heroState.Identity.HeroId;

    /// <summary>Of the unit or resource that it is about, or of its kind.</summary>
    internal Figure PictureOf(Task task) => _pictures[_stuffFactory.GetTaskImage(task.ImageId).ToString()];

    /// <summary>The reward and the end of the task are pushed.</summary>
    internal void SendRewardRequest(string id) =>
        Order((taken, refused) => TasksAPI.RequestRewards(id, _ => taken(), refused), () => Sounds.Play(Sounds.Coin));

    protected internal override void Open()
    {
        _isWatched = true;
        if (TimeLeft <= Moment) RequestTasks();
        Restart();
    }

    protected internal override void Close() => _isWatched = false;

    private void Initialize(IHeroTasks heroTasks, ITasksController controller, IHeroStateHolder heroState, StoredSettings settings, IStuffFactory stuffFactory,
        PictureTable pictures, IContentAwaiter contentAwaiter, Doors doors)
    {
        (_heroTasks, _heroState, _settings, _stuffFactory, _pictures) = (heroTasks, heroState, settings, stuffFactory, pictures);
        doors.Add("tasks", PushWindow, News);
        contentAwaiter.Ready(() =>
        {
            if (!IsAlive) return;
            controller.OnTaskAdded += TasksUpdated;
            controller.OnTaskUpdated += TasksUpdated;
            controller.OnTaskRemoved += TasksUpdated;
            controller.OnTasksReseted += ResetTimerUpdated;
            RequestTasks();
            ResetTimerUpdated();
        });
    }

    private void RequestTasks() => TasksAPI.RequestTasks(error => { if (IsAlive) Refuse(error); });

    private void TasksUpdated()
    {
        News.Count = _heroTasks.DailyQuests.Count(task => task.IsRewardAvailable);
        Changed?.Invoke();
        if (IsDue) UIManager.GetComponent<Occasions>()?.Await(this, isModest: true, ShowDialogIfNeeded);
    }

    private void ResetTimerUpdated()
    {
        TasksUpdated();
        Restart();
    }

    private bool IsDue =>
        _heroTasks.DailyQuests.Any(task => task.IsRewardAvailable || !task.isCompleted && !task.wasRemoved)
        && (!DateTime.TryParse(_settings.GetString(ShownKey), CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var shown) || shown < DateTime.Today);

    private void ShowDialogIfNeeded()
    {
        if (!IsDue) return;
        _settings.Set(ShownKey, DateTime.Today.ToString("o", CultureInfo.InvariantCulture));
        PushWindow();
    }

    private void Restart()
    {
        _timer?.Stop();
        _timer = Run(Count());
    }

    /// <summary>
    /// Every second while somebody looks. When the day is over the next one is asked for, once: until the server names another
    /// end it has not begun, and a server that names one in the past would be asked for ever.
    /// </summary>
    private IEnumerator Count()
    {
        var isToday = TimeLeft > Moment;
        SecondPassed?.Invoke();
        while (TimeLeft > Moment)
        {
            yield return new Wait((float)Math.Clamp(TimeLeft, Moment, _isWatched ? 1 : LongestNap));
            SecondPassed?.Invoke();
        }
        if (!isToday) yield break;
        yield return new Wait(Lateness);
        RequestTasks();
    }
}
