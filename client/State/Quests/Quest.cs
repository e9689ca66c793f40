using System.Text.Json.Nodes;
using Containers;
using Player;
using QMNet;

namespace Tasks;

/// <summary>
/// A story that the server tells. It comes whole once, then item by item; an item that comes again updates the first one.
/// Nothing is decided here.
/// </summary>
public sealed class Quest
{
    private readonly OrderedDictionary<string, QuestNode> _questJournal = [];
    private readonly Identity _identity;
    private readonly IStuffFactory _stuffFactory;
    private string? _journalText, _name;

    /// <param name="fromNode">The JSON is one journal item of a quest not heard of before, not a whole quest.</param>
    public Quest(string questId, JsonNode? json, Identity identity, IStuffFactory stuffFactory, bool fromNode)
    {
        (Id, _identity, _stuffFactory) = (questId, identity, stuffFactory);
        npcIds = [.. json.Items("npcIds").Select(n => n.Text())];
        if (fromNode)
        {
            Refresh(json);
            return;
        }
        IsCompleted = json.Bool("isCompleted");
        foreach (var item in json.Items("journal")) Refresh(item);
        State.SetTask(QuestBadge.TryCreateProcessBadge(Id, json.Child("task")));
    }

    public string Id { get; }
    public bool IsCompleted { get; private set; }
    public IReadOnlyList<string> npcIds { get; }
    /// <summary>Begins as the quest that the player follows.</summary>
    public bool shouldAutoActivate { get; private set; }
    public QuestState State { get; } = new();
    /// <summary>The item that came last as a new one.</summary>
    public QuestNode? LastNode { get; private set; }

    /// <summary>The id, until the server's texts have a name for it.</summary>
    public string Name
    {
        get
        {
            var key = $"quest.{Id}.name";
            if (string.IsNullOrEmpty(_name)) _name = I18N.Instance.GetServerString(key);
            return _name == "" ? Id : _name;
        }
    }

    public bool HasItem(string journalItemId) => _questJournal.ContainsKey(journalItemId);

    /// <summary>
    /// Whether that journal only goes on where this one ends. If not, the quest has begun anew, or something is missing in
    /// between: added now it would count as the newest.
    /// </summary>
    public bool GoesOnAs(IEnumerable<string> journalItemIds) =>
        journalItemIds.SkipWhile(id => !HasItem(id)).Take(_questJournal.Count).SequenceEqual(_questJournal.Keys);

    /// <summary>Takes in one item of the journal.</summary>
    public void Refresh(JsonNode? json)
    {
        var key = json.Text("journalItemId");
        if (_questJournal.TryGetValue(key, out var node)) node.Update(json);
        else _questJournal.Add(key, LastNode = node = QuestNode.Create(Id, json));
        _journalText = null;
        Apply(key, node);
    }

    public string GetJournalText(Identity identity) => _journalText ??=
        string.Concat(_questJournal.Values.Select(n => n.GetText(identity)).Where(t => t != "").Select(t => $"{t}\n\n"));

    /// <summary>The quest's whole page in the journal.</summary>
    public string AllJournalText() =>
        $"<br><size=30><b><#2d1603><sprite index=39>{Name}</color></b></size><br><br>{GetJournalText(_identity)}{State.task?.GetDetailedText()}";

    private void Apply(string key, QuestNode node)
    {
        switch (node)
        {
            case BadgesNode badges:
                foreach (var badge in badges.Badges) State.UpdateStateWith(badge, badges.Parameters, _stuffFactory);
                break;
            case TextNode text: State.lastPortraitId = text.portraitId; break;
            case MiniMapCursorsNode cursors: State.UpdateMiniMapCursors(cursors); break;
            case StrategicMapCursorsNode cursors: State.UpdateStrategicMapCursors(cursors); break;
            case EndNode:
                IsCompleted = true;
                State.ClearCursorPositions();
                break;
            case BeginNode begin:
                _questJournal.Clear();
                _questJournal.Add(key, begin);
                LastNode = begin; // what was told before it is gone and cannot be told again
                State.Clear();
                (IsCompleted, shouldAutoActivate, State.lastPortraitId) = (false, begin.shouldAutoActivate, begin.portraitId);
                break;
        }
    }
}
