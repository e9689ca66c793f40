using System.Text.Json.Nodes;
using Containers;
using Engine.Settings;
using QMNet;
using Tasks;

namespace Player;

public delegate void QuestEvent(string questId);

/// <summary>The quests that the hero has taken, and the one of them that the player follows.</summary>
public interface IHeroQuests
{
    /// <summary>Grows with all that the server tells of quests: what was asked before such news may be older than they are.</summary>
    int NewsCount { get; }
    void UpdateQuestTask(JsonNode? json);
    void ClearQuestTask(JsonNode? json);
    IEnumerable<Quest> QuestList { get; }
    IEnumerable<string> GetQuestNpcIds(string questId);
    /// <summary>What people of the stories said last and the player has not read.</summary>
    IEnumerable<TextNode> GetDisplayableNodes();
    /// <summary>A quest is about to go; its people can still be asked for.</summary>
    event QuestEvent? QuestNpcUpdated;
    event Action? QuestsChanged;
    event Action<QuestStateChangedEventArgs>? QuestStateChanged;
    event QuestEvent? QuestChange;
    event QuestEvent? QuestRemove;
    event QuestEvent? QuestAdd;
    bool HasQuest(string questId);
    int GetQuestsCount();
    Quest GetQuest(string questId);
    /// <summary>Takes in one item of a quest's journal, also of a quest not heard of before.</summary>
    void UpdateQuests(string id, JsonNode? json);
    void ClearQuests();
    /// <summary>Takes in a whole quest, in place of one of the same id.</summary>
    void AddQuest(JsonNode? json);
    void RemoveQuest(string id);
    /// <summary>Makes good what was not heard: these are all quests of the hero as they are now.</summary>
    void CatchUp(IReadOnlyList<JsonNode?> quests);
    /// <summary>Empty when the player follows none.</summary>
    string ActiveQuestId { get; }
    event QuestEvent? OnActiveQuestChanged;
    void SetActiveQuest(string questId);
}

public sealed class HeroQuests(IHeroStateHolder heroState, IStuffFactory stuffFactory, StoredSettings settings) : IHeroQuests
{
    private readonly string _activeQuestKey = $"ActiveQuest_{HeroAPI.HeroId}";
    private readonly OrderedDictionary<string, Quest> _playerQuests = [];

    public event QuestEvent? QuestNpcUpdated;
    public event Action? QuestsChanged;
    public event Action<QuestStateChangedEventArgs>? QuestStateChanged;
    public event QuestEvent? QuestChange;
    public event QuestEvent? QuestRemove;
    public event QuestEvent? QuestAdd;
    public event QuestEvent? OnActiveQuestChanged;

    public int NewsCount { get; private set; }
    public IEnumerable<Quest> QuestList => _playerQuests.Values;
    public string ActiveQuestId { get; private set; } = settings.GetString($"ActiveQuest_{HeroAPI.HeroId}");

    public bool HasQuest(string questId) => _playerQuests.ContainsKey(questId);
    public int GetQuestsCount() => _playerQuests.Count;
    public Quest GetQuest(string questId) => _playerQuests[questId];
    public IEnumerable<string> GetQuestNpcIds(string questId) => _playerQuests.GetValueOrDefault(questId)?.npcIds ?? [];
    public IEnumerable<TextNode> GetDisplayableNodes() => QuestList.Select(q => q.LastNode).OfType<TextNode>().Where(n => !n.markedAsRead);

    public void SetActiveQuest(string questId)
    {
        settings.Set(_activeQuestKey, questId);
        ActiveQuestId = questId;
        OnActiveQuestChanged?.Invoke(questId);
    }

    public void AddQuest(JsonNode? json)
    {
        var id = json.Text("id");
        if (_playerQuests.Remove(id, out var old))
        {
            old.State.ForgetListeners();
            QuestRemove?.Invoke(id);
        }
        var quest = Enter(new(id, json, heroState.Identity, stuffFactory, fromNode: false));
        if (!quest.IsCompleted) QuestAdd?.Invoke(id);
        JournalChanged(quest);
    }

    public void UpdateQuests(string id, JsonNode? json)
    {
        NewsCount++;
        var isNew = !_playerQuests.TryGetValue(id, out var quest);
        if (quest != null)
        {
            quest.Refresh(json);
            QuestChange?.Invoke(id);
        }
        else
        {
            quest = Enter(new(id, json, heroState.Identity, stuffFactory, fromNode: true));
            if (!quest.IsCompleted) QuestAdd?.Invoke(id);
        }
        JournalChanged(quest);
        if (isNew) Begin(id);
    }

    public void RemoveQuest(string id)
    {
        if (!HasQuest(id)) return;
        if (id == ActiveQuestId) SetActiveQuest("");
        QuestNpcUpdated?.Invoke(id);
        _playerQuests.Remove(id);
        QuestRemove?.Invoke(id);
    }

    public void CatchUp(IReadOnlyList<JsonNode?> quests)
    {
        foreach (var gone in _playerQuests.Keys.Except(quests.Select(quest => quest.Text("id"))).ToArray())
        {
            RemoveQuest(gone);
            QuestsChanged?.Invoke();
        }
        var isFollowing = ActiveQuestId == "" || HasQuest(ActiveQuestId); // else what the player follows is only not here yet
        foreach (var json in quests)
        {
            var (id, items) = (json.Text("id"), json.Items("journal"));
            if (!_playerQuests.TryGetValue(id, out var quest))
            {
                AddQuest(json);
                if (isFollowing) Begin(id);
                continue;
            }
            if (!quest.GoesOnAs(items.Select(item => item.Text("journalItemId"))))
            {
                AddQuest(json);
                continue;
            }
            foreach (var item in items.Reverse().TakeWhile(item => !quest.HasItem(item.Text("journalItemId"))).Reverse().ToArray()) UpdateQuests(id, item);
            var task = QuestBadge.TryCreateProcessBadge(id, json.Child("task"));
            if (HasQuest(id) && task.GetDetailedText() != (quest.State.task?.GetDetailedText() ?? "")) SetTask(quest, task);
        }
    }

    public void UpdateQuestTask(JsonNode? json) => SetTask(json, QuestBadge.TryCreateProcessBadge(json.Text("questId"), json.Child("task")));
    public void ClearQuestTask(JsonNode? json) => SetTask(json, new EmptyQuestTask());

    public void ClearQuests()
    {
        foreach (var quest in QuestList) quest.State.ForgetListeners();
        _playerQuests.Clear();
        QuestStateChanged = null;
    }

    /// <summary>Most quests are followed from the moment they are taken.</summary>
    private void Begin(string id)
    {
        if (HasQuest(id) && GetQuest(id).shouldAutoActivate) SetActiveQuest(id);
    }

    private Quest Enter(Quest quest)
    {
        _playerQuests[quest.Id] = quest;
        quest.State.QuestStateChanged += change => QuestStateChanged?.Invoke(change with { questId = quest.Id });
        return quest;
    }

    private void JournalChanged(Quest quest)
    {
        if (quest.IsCompleted) RemoveQuest(quest.Id);
        QuestsChanged?.Invoke();
        if (quest.Id == ActiveQuestId) OnActiveQuestChanged?.Invoke(quest.Id);
    }

    private void SetTask(JsonNode? json, QuestTask task)
    {
        NewsCount++;
        if (_playerQuests.TryGetValue(json.Text("questId"), out var quest)) SetTask(quest, task);
    }

    private void SetTask(Quest quest, QuestTask task)
    {
        quest.State.SetTask(task);
        QuestChange?.Invoke(quest.Id);
    }
}
