/*
 * Shows the followed quest's objective on the hud and keeps it up to date. Once the content is
 * ready, Initialize subscribes to changes of the task and of the followed quest; these, and each
 * enabling, lead to Refresh. Refresh decides whether the button is visible, writes the text and,
 * for a task with a timer, starts CountDown, which rewrites it every second. At most one countdown
 * runs, held in _timerInterval.
 */
using System.Collections;
using ContentManagers;
using Engine.Loop;
using Engine.Widgets;
using Player;
using Tasks;
using static Engine.Widgets.Ui;

namespace UI.Quests;

/// <summary>What to do next for the quest that the player follows, beneath the name of the place; a click opens the journal at it.</summary>
public sealed class QuestButton() : View(ScreenLayer.Hud)
{
    private const int Widest = 300, BelowName = 54;

    private readonly RichLabel _textActiveQuest = new(TextStyle.Body with { Size = 15 }) { MaxWidth = Widest };
    private IHeroQuests _heroQuests = null!;
    private IHeroStateHolder _heroState = null!;
    private Routine? _timerInterval;

    private void Initialize(IHeroQuests heroQuests, IHeroStateHolder heroState, IContentAwaiter contentAwaiter)
    {
        (_heroQuests, _heroState) = (heroQuests, heroState);
        contentAwaiter.Ready(() =>
        {
            // The content may become ready after this view is gone; subscribing then would tie
            // handlers to a dead view.
            if (!IsAlive) return;
            While(() => heroQuests.QuestStateChanged += QuestStateChanged, () => heroQuests.QuestStateChanged -= QuestStateChanged);
            While(() => heroQuests.OnActiveQuestChanged += OnActiveQuestChanged, () => heroQuests.OnActiveQuestChanged -= OnActiveQuestChanged);
            Refresh();
        });
    }

    protected override Widget Build()
    {
        var button = new GameButton(_ => Skin.Veil) { Content = _textActiveQuest, Padding = new(12, 5) }.Named("hud.quest")
            .Tip(() => Tooltip(_textActiveQuest.Text)).At(Spot.TopRight, right: 16);
        button.Top = BelowName;
        button.Click += () => UIManager.GetComponent<TakenQuestsDialog>()?.OpenQuest(_heroQuests.ActiveQuestId);
        return button;
    }

    protected override void OnEnable() => Refresh();

    private void OnActiveQuestChanged(string _) => Refresh();

    private void QuestStateChanged(QuestStateChangedEventArgs change)
    {
        if (change is TaskChangedEventArgs && change.questId == _heroQuests.ActiveQuestId) Refresh();
    }

    private void Refresh()
    {
        // Stopped before anything else, even when no quest follows: an old countdown would go on
        // writing its own quest's text into the shared label.
        _timerInterval?.Stop();
        var quest = _heroQuests.HasQuest(_heroQuests.ActiveQuestId) ? _heroQuests.GetQuest(_heroQuests.ActiveQuestId) : null;
        Widget.Visible = IsActive && quest != null;
        if (quest == null) return;
        ShowText(quest);
        if (quest.State.task?.Timer is { } timer) _timerInterval = Run(CountDown(quest, timer));
    }

    private IEnumerator CountDown(Quest quest, TimerTask timer)
    {
        // If 2500 are left and each wait takes off 1000, the text is renewed at 1500 and at 500,
        // and then the loop ends with that last text standing.
        while (timer.EvaluateTimeLeft() >= 1000)
        {
            yield return new Wait(1);
            ShowText(quest);
        }
    }

    /// <summary>Without an objective the last thing that was said has to do. All of it stands in one line.</summary>
    private void ShowText(Quest quest)
    {
        // An empty task text counts as none. Split gives at least one piece, so the last one can
        // be taken even from an empty journal text.
        var text = quest.State.task?.GetText() is { Length: > 0 } task ? task : quest.GetJournalText(_heroState.Identity).TrimExt().Split('\n')[^1];
        _textActiveQuest.Text = text.ReplaceLineEndings(" ");
    }
}
