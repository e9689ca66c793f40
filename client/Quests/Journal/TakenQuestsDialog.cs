using Player;
using StrategicalMap;

namespace UI.Quests;

/// <summary>The journal: what the hero was told and has to do. Other kinds of tasks have pages of their own beside it.</summary>
public sealed class TakenQuestsDialog : TabbedDialog, IQuestJournal
{
    private QuestTabsManager _personalTab = null!;
    private QuestBadgeController _statsBadge = null!;

    protected override string Title => Say("quests.title");

    public void OpenQuest(string questId)
    {
        _personalTab.Quests.OpenQuest(questId);
        UIManager.TryToPush(_personalTab);
    }

    protected internal override void Open()
    {
        _statsBadge.BadgeButtonPressed();
        base.Open();
    }

    private void Initialize(Doors doors, IHeroQuests heroQuests)
    {
        _personalTab = Object.Get<QuestTabsManager>()!;
        _statsBadge = new(heroQuests);
        _statsBadge.OnCalm += News.Calm;
        While(_statsBadge.Listen, _statsBadge.Dispose);
        AddPage(new("personal", Say("quests.quests"), _personalTab.Make) { News = _statsBadge, Enter = _personalTab.Enter, Leave = _personalTab.Leave }, _personalTab);
        doors.Add("quests", PushWindow, News);
    }
}
