using Containers;
using ContentManagers;
using Engine.Painting;
using Player;
using QMNet;
using Tasks;
using Timer = Utils.Timer;

namespace UI.Clans;

/// <summary>The clan's page in the journal: what all work on together. Heroes without a clan learn there how to come to one.</summary>
public sealed class ClanQuestTab : UIComponent
{
    /// <summary>Seconds.</summary>
    private const float Moment = .1f, Tick = 15;

    private IClanTasks _clanTasks = null!;
    private IHeroStateHolder _heroState = null!;
    private IUserClanDataEmitter _clan = null!;
    private UserClanData _userClanData = null!;
    private IStuffFactory _stuffFactory = null!;
    private IWarningMessage _warningMessage = null!;
    private ItemRenderer _renderer = null!;
    private PictureTable _pictures = null!;
    private ClanTaskBadge _tabNotificationBadge = null!;
    private Timer _timer = null!;
    private Orders _orders = null!;
    private int _clanJoinLevel;
    private string _selected = "";
    private bool _isShown;

    /// <summary>Anything on the page may be different. Whoever does not look hears nothing.</summary>
    internal event Action? Changed;
    /// <summary>Tells what is left, in words; nothing when time is up.</summary>
    internal event Action<string>? TimePassed;

    /// <summary>What is done comes first, for there is something to be had.</summary>
    public IEnumerable<ClanTask> Tasks => !_clan.IsCurrent ? [] : _clanTasks.TaskList
        .OrderByDescending(task => task.isCompleted).ThenBy(task => task.groupId, StringComparer.CurrentCulture).ThenBy(task => task.stage);

    public ClanTask? Selected => Tasks.FirstOrDefault(task => task.id == _selected) ?? Tasks.FirstOrDefault();

    /// <summary>Nothing is known yet of the clan that the hero is in.</summary>
    internal bool IsLoading => IsInClan && !_clan.IsCurrent && _clan.Error == "";
    internal bool CanJoin => !IsInClan && _heroState.Stats.Level >= _clanJoinLevel;
    internal bool IsBusy => _orders.Busy.IsBusy;

    /// <summary>What stands there when there is no task to read.</summary>
    internal string Advice => IsInClan ? _clan.IsCurrent ? Say("quests.taken.have.no.clan.quests") : _clan.Error
        : CanJoin ? Say("quests.clan.join.to.get") : Say("quests.clan.get.level").Fill(_clanJoinLevel);

    private PlayerClanInfo Own => _heroState.Clan.ClanInfo;
    private bool IsInClan => Own.IsInClan;

    internal Figure PictureOf(ClanTask task) => _pictures[_stuffFactory.GetTaskImage(task.ImageId).ToString()];

    internal void OpenQuest(string taskId)
    {
        _selected = taskId;
        Tell();
    }

    /// <summary>Where all clans stand, to choose from.</summary>
    internal void Join() => UIManager.Push("clan_ratings");

    /// <summary>What it brings, and what comes next, is pushed.</summary>
    internal void TakeReward()
    {
        if (Selected is not { isCompleted: true, id: var id }) return;
        if (Own.IsAdmin || Own.RoleId == nameof(ClanRoles.vice)) _orders.Order((taken, refused) => TasksAPI.RequestClanRewards(Own.ClanId, id, _ => taken(), error =>
        {
            if (_clanTasks.HasQuest(id)) refused(error);
            else taken(); // only the answer was lost
        }));
        else _warningMessage.Show(Say("quests.not-enough-permission"));
    }

    protected override void OnStart() => UIManager.GetComponent<TabbedDialog>("quests")!.AddPage(
        new("clan", Say("quests.clan.caption"), () => new ClanQuestLayout(this, _userClanData, _renderer).Root) { News = _tabNotificationBadge, Enter = Enter, Leave = Leave }, this);

    private void Enter()
    {
        _isShown = true;
        _clan.Refresh(); // it may have failed before
        Tell();
    }

    private void Leave()
    {
        _isShown = false;
        _timer.PauseTimer();
        _tabNotificationBadge.SetActive(false); // the player knows
    }

    private void Tell()
    {
        if (_isShown) _selected = Selected?.id ?? _selected; // it stays open, wherever it goes in the list
        Show();
    }

    private void Show()
    {
        if (!_isShown) return;
        Changed?.Invoke();
        SetupTimer();
    }

    /// <summary>The time is that of the task begun last.</summary>
    private void SetupTimer()
    {
        var newest = Tasks.MaxBy(task => task.startTime);
        _timer.StartTimer(TimeUtils.FromUnix(newest == null ? 0 : newest.startTime + newest.timeLimit), RefreshTime, Tick);
        RefreshTime(_timer.GetTimeLeft());
    }

    private void RefreshTime(float timeLeft) =>
        TimePassed?.Invoke(timeLeft > Moment ? Say("quests.clan.timeleft").Fill(TimeUtils.PrettyPrintSecondsAsDays(timeLeft)) : "");

    private void Initialize(IClanTasks clanTasks, IHeroStateHolder heroState, IUserClanDataEmitter clan, UserClanData userClanData, IStateController state, LevelGates gates,
        IStuffFactory stuffFactory, IWarningMessage warningMessage, ItemRenderer renderer, PictureTable pictures, ClanTaskBadge badge)
    {
        (_clanTasks, _heroState, _clan, _userClanData, _clanJoinLevel) = (clanTasks, heroState, clan, userClanData, gates.LevelOf("clans"));
        (_stuffFactory, _warningMessage, _renderer, _pictures, _tabNotificationBadge) = (stuffFactory, warningMessage, renderer, pictures, badge);
        _orders = new(error => { if (IsAlive) warningMessage.Show(SayFailure(error)); });
        _orders.Changed += Tell;
        While(() => _timer = new(), () => _timer.Dispose());
        state.OnClanUpdated += Tell;
        clan.OnLoad += Tell;
        clan.OnLoadFailed += Tell;
        clanTasks.TaskAdd += _ => Show(); // a clan's tasks come one by one: the first to come need not be the first to read
        clanTasks.TaskUpdate += _ => Tell();
        clanTasks.TaskRemove += _ => Tell();
    }
}
