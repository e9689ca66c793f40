using ContentManagers;
using Engine.Loop;
using Engine.Scenes;
using Player;
using QMNet;
using Tasks;

namespace UI.Quests;

/// <summary>Decides who speaks, and tells the server what was read and answered. It sends the next words by itself.</summary>
public sealed class QuestNodeTellerController : Component
{
    private IHeroQuests _heroQuests = null!;
    private INotifier _notifier = null!;
    private QuestSynchronizer _questSynchronizer = null!;
    private QuestNodeTeller _teller = null!;
    private bool _isReady;

    private void Initialize(IHeroQuests heroQuests, IContentAwaiter contentAwaiter, INotifier notifier, GameLoop loop)
    {
        (_heroQuests, _notifier, _teller) = (heroQuests, notifier, Object.Get<QuestNodeTeller>()!);
        _questSynchronizer = new(heroQuests, loop, CheckQuestsNode);
        While(() => { }, _questSynchronizer.StopWaiting);
        contentAwaiter.Ready(() => { if (IsAlive) HookToQuestChanges(); });
    }

    protected override void OnEnable() => CheckQuestsNode();

    private void HookToQuestChanges()
    {
        _isReady = true;
        // An answer that comes late still fills the quests when all of the interface has gone, and nobody must speak then.
        While(() => _heroQuests.QuestsChanged += CheckQuestsNode, () => _heroQuests.QuestsChanged -= CheckQuestsNode);
        While(() => _heroQuests.QuestStateChanged += CheckQuestTask, () => _heroQuests.QuestStateChanged -= CheckQuestTask);
        CheckQuestsNode();
    }

    private void CheckQuestsNode()
    {
        if (!_isReady || _teller.IsShowing || _questSynchronizer.Next is not { } node) return;
        _questSynchronizer.NotifyNodeUpdate(node);
        // Without answers to choose from nobody could get away from a question.
        if (node is QuestionNode { answers.Count: > 0 } question)
            _teller.ShowQuestionNode(question, answer => End(node, failed => QuestsAPI.GiveAnswer(node.questId, answer, failed)));
        else _teller.ShowTextNode(node, () => End(node, failed => QuestsAPI.MarkAsRead(node.questId, node.journalId, failed)));
    }

    /// <summary>What the server has not heard of is said again, after a while.</summary>
    private void End(TextNode node, Action<Action<string>> tell)
    {
        _teller.CloseTeller();
        Mark(node, isRead: true);
        tell(error =>
        {
            _notifier.Notify(SayFailure(error));
            Mark(node, isRead: false);
            if (IsAlive && !_teller.IsShowing) _questSynchronizer.StartWaiting();
        });
        CheckQuestsNode();
        if (!_teller.IsShowing) _questSynchronizer.StartWaiting();
    }

    /// <summary>While it was read the whole quest may have been fetched anew, and these words with it.</summary>
    private void Mark(TextNode node, bool isRead)
    {
        node.markedAsRead = isRead;
        if (!_heroQuests.HasQuest(node.questId)) return;
        if (_heroQuests.GetQuest(node.questId).LastNode is { } last && last.journalId == node.journalId) last.markedAsRead = isRead;
    }

    /// <summary>Something new to do for a quest that the player does not follow is an occasion to ask.</summary>
    private void CheckQuestTask(QuestStateChangedEventArgs change)
    {
        if (_teller.IsShowing || change.questId == _heroQuests.ActiveQuestId || change is not TaskChangedEventArgs { task.CanMakeQuestActive: true }) return;
        _teller.ShowMakeQuestActiveDialog(isWanted =>
        {
            _teller.CloseTeller();
            if (isWanted && _heroQuests.HasQuest(change.questId)) _heroQuests.SetActiveQuest(change.questId);
            // What came meanwhile has waited for this answer, whichever it is.
            CheckQuestsNode();
        });
    }
}
