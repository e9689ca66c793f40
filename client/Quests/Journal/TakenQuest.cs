using Player;
using StrategicalMap;
using Tasks;

namespace UI.Quests;

/// <summary>The quests of the journal, of which one is read, and perhaps another one followed.</summary>
public sealed class TakenQuest(IHeroQuests heroQuests) : IDisposable
{
    private string _selected = "";
    private bool _isShown;

    /// <summary>Other quests are there, or another one is read or followed. Whoever does not look hears nothing.</summary>
    public event Action? Changed;
    /// <summary>This one has gone on.</summary>
    public event Action<Quest>? QuestChanged;
    public event Action? SecondPassed;

    /// <summary>The newest first.</summary>
    public IEnumerable<Quest> All => heroQuests.QuestList.Reverse();
    public Quest? Selected => heroQuests.HasQuest(_selected) ? heroQuests.GetQuest(_selected) : null;

    public bool IsActive(Quest quest) => quest.Id == heroQuests.ActiveQuestId;

    /// <summary>What is not there cannot be opened.</summary>
    public void OpenQuest(string questId)
    {
        if (!heroQuests.HasQuest(questId)) return;
        _selected = questId;
        Tell();
    }

    public void Follow(bool isActive) => heroQuests.SetActiveQuest(isActive ? _selected : "");

    /// <summary>The chart, with the first mark of the followed quest in its middle.</summary>
    public void OpenMiniMap()
    {
        if (UIManager.GetComponent<MiniMap>() is not { } minimap) return;
        var active = heroQuests.ActiveQuestId;
        if (!heroQuests.HasQuest(active) || heroQuests.GetQuest(active).State.miniMapCursors.Values.ToArray() is not [var mark, ..]) minimap.OpenCurrentMap();
        else
        {
            minimap.OpenSpecificMap(mark.locationId); // it may lie in another land
            minimap.CenterMapTo(mark.x, mark.y);
        }
    }

    public void Show()
    {
        _isShown = true;
        if (Selected == null) _selected = All.FirstOrDefault()?.Id ?? "";
        Tell();
    }

    public void Hide() => _isShown = false;
    public void Tick() => SecondPassed?.Invoke();

    public void Listen()
    {
        heroQuests.QuestAdd += OpenQuest;
        heroQuests.QuestRemove += RemoveQuest;
        heroQuests.QuestChange += ChangeQuest;
        heroQuests.OnActiveQuestChanged += SetActiveQuest;
    }

    public void Dispose()
    {
        heroQuests.QuestAdd -= OpenQuest;
        heroQuests.QuestRemove -= RemoveQuest;
        heroQuests.QuestChange -= ChangeQuest;
        heroQuests.OnActiveQuestChanged -= SetActiveQuest;
    }

    private void RemoveQuest(string questId)
    {
        if (questId == _selected) _selected = All.FirstOrDefault()?.Id ?? "";
        Tell();
    }

    private void ChangeQuest(string questId)
    {
        if (_isShown) QuestChanged?.Invoke(heroQuests.GetQuest(questId));
    }

    private void SetActiveQuest(string _) => Tell();

    private void Tell()
    {
        if (_isShown) Changed?.Invoke();
    }
}
