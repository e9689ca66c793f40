/*
 * Keeps what a quest currently shows: objective, rewards and marks on two maps. Quest writes to it
 * while it applies journal items, and HeroQuests sets later objectives. New objectives and single
 * mark changes raise QuestStateChanged; rewards and the clearing methods change silently.
 * HeroQuests subscribes only after the Quest is constructed, so it does not hear what the
 * constructor sets.
 */
using System.Text.Json.Nodes;
using Containers;
using QMNet;

namespace Tasks;

/// <summary>
/// A record, so that HeroQuests can copy it using "with" to put in the quest id; the copy keeps its
/// derived type.
/// </summary>
public abstract record QuestStateChangedEventArgs
{
    /// <summary>Known only where the changes of all quests come together.</summary>
    public string questId { get; init; } = "";
}

public sealed record TaskChangedEventArgs(QuestTask task) : QuestStateChangedEventArgs;
public abstract record CursorChangedEventArgs(CursorsNode.Cursor cursor) : QuestStateChangedEventArgs;
public sealed record MiniMapCursorChangedEventArgs(CursorsNode.Cursor cursor) : CursorChangedEventArgs(cursor);
public sealed record StrategicMapCursorChangedEventArgs(CursorsNode.Cursor cursor) : CursorChangedEventArgs(cursor);

/// <summary>Where a quest stands: its objective, its promised rewards and its marks on the maps.</summary>
public sealed class QuestState
{
    /// <summary>
    /// Has no isRemoved, unlike the node's cursor: a removed mark simply leaves the dictionary.
    /// </summary>
    public readonly record struct Cursor(string id, int x, int y, string locationId);

    private readonly OrderedDictionary<string, RewardBadge> _rewards = [];
    private readonly OrderedDictionary<string, Cursor> _miniMapCursors = [], _strategicMapCursors = [];

    public event Action<QuestStateChangedEventArgs>? QuestStateChanged;

    public IReadOnlyDictionary<string, RewardBadge> rewards => _rewards;
    /// <summary>The mark that came first is the first.</summary>
    public IReadOnlyDictionary<string, Cursor> miniMapCursors => _miniMapCursors;
    public IReadOnlyDictionary<string, Cursor> strategicMapCursors => _strategicMapCursors;
    /// <summary>Null from the beginning of a quest until its first objective.</summary>
    public QuestTask? task { get; private set; }
    /// <summary>Who spoke last.</summary>
    public string lastPortraitId { get; set; } = "";

    /// <summary>
    /// The task is stored before the event, so a listener that reads the state sees the new one.
    /// </summary>
    public void SetTask(QuestTask newTask)
    {
        task = newTask;
        QuestStateChanged?.Invoke(new TaskChangedEventArgs(newTask));
    }

    public void UpdateStateWith(JsonNode? badge, JsonNode? nodeParameters, IStuffFactory stuffFactory)
    {
        // An unknown kind gives null and leaves an earlier reward of that id in place.
        if (QuestBadge.TryCreateRewardBadge(badge, nodeParameters, stuffFactory) is { } reward) _rewards[badge.Text("id")] = reward;
    }

    public void UpdateMiniMapCursors(CursorsNode node) =>
        UpdateCursors(node, _miniMapCursors, cursor => new MiniMapCursorChangedEventArgs(cursor));

    public void UpdateStrategicMapCursors(CursorsNode node) =>
        UpdateCursors(node, _strategicMapCursors, cursor => new StrategicMapCursorChangedEventArgs(cursor));

    /// <summary>
    /// Also used alone when a quest ends, where rewards and objective remain.
    /// </summary>
    public void ClearCursorPositions()
    {
        _miniMapCursors.Clear();
        _strategicMapCursors.Clear();
    }

    /// <summary>
    /// Leaves lastPortraitId alone; Quest.Apply sets it right after, from the BeginNode.
    /// </summary>
    public void Clear()
    {
        _rewards.Clear();
        task = null;
        ClearCursorPositions();
    }

    /// <summary>
    /// Called when a quest is replaced or all are cleared, so that a dropped quest reports no more.
    /// </summary>
    internal void ForgetListeners() => QuestStateChanged = null;

    private void UpdateCursors(CursorsNode node, OrderedDictionary<string, Cursor> cursors, Func<CursorsNode.Cursor, QuestStateChangedEventArgs> tell)
    {
        foreach (var cursor in node.Cursors)
        {
            // Marks are taken in order, so the last word on an id wins. A known mark that comes
            // again keeps its place, while one removed and added again goes to the end.
            if (cursor.isRemoved) cursors.Remove(cursor.id);
            else cursors[cursor.id] = new(cursor.id, cursor.x, cursor.y, cursor.locationId);
            // Raised after the change, and also when the removed id was not held.
            QuestStateChanged?.Invoke(tell(cursor));
        }
    }
}
