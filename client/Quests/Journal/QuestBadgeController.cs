using Player;

namespace UI.Quests;

/// <summary>Counts all quests of the hero, but draws attention only to those that have come since the journal was last opened.</summary>
public sealed class QuestBadgeController(IHeroQuests heroQuests) : Badge(BadgePulse.WhenItGrows), IDisposable
{
    private readonly HashSet<string> _unreadQuests = [];

    public void Listen()
    {
        heroQuests.QuestAdd += QuestAddHandler;
        heroQuests.QuestRemove += QuestRemoveHandler;
    }

    public void Dispose()
    {
        heroQuests.QuestAdd -= QuestAddHandler;
        heroQuests.QuestRemove -= QuestRemoveHandler;
    }

    public void BadgeButtonPressed()
    {
        _unreadQuests.Clear();
        Calm();
    }

    private void QuestAddHandler(string questId)
    {
        _unreadQuests.Add(questId);
        Count = heroQuests.GetQuestsCount();
    }

    private void QuestRemoveHandler(string questId)
    {
        _unreadQuests.Remove(questId);
        Count = heroQuests.GetQuestsCount();
        if (_unreadQuests.Count == 0) Calm();
    }
}
