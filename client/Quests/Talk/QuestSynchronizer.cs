using System.Collections;
using Engine.Loop;
using Player;
using Tasks;

namespace UI.Quests;

/// <summary>
/// Lets one quest finish what it has to say before another begins: after the player has read or answered, its next words get
/// some time to come.
/// </summary>
/// <param name="checkAction">Somebody else may speak now.</param>
public sealed class QuestSynchronizer(IHeroQuests heroQuests, GameLoop loop, Action checkAction)
{
    private const float WaitTimeout = 3;

    private TextNode? _lastNode;
    private Routine? _waiting;

    /// <summary>What is to be said next; null while nobody has anything to say, or somebody else has the word.</summary>
    public TextNode? Next
    {
        get
        {
            if (_lastNode != null && !heroQuests.HasQuest(_lastNode.questId)) _lastNode = null;
            return heroQuests.GetDisplayableNodes().FirstOrDefault(node => _lastNode == null || node.questId == _lastNode.questId);
        }
    }

    public void NotifyNodeUpdate(TextNode node)
    {
        _lastNode = node;
        StopWaiting();
    }

    public void StartWaiting()
    {
        StopWaiting();
        _waiting = loop.Routines.Run(QuestDelayedCheckRoutine());
    }

    public void StopWaiting() => _waiting?.Stop();

    private IEnumerator QuestDelayedCheckRoutine()
    {
        yield return new Wait(WaitTimeout);
        // What is still the same was not heard by the server: all may speak again, this one too.
        if (Next is not { } next || next == _lastNode) _lastNode = null;
        checkAction();
    }
}
