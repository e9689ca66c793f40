/*
 * Holds the items of a quest's journal, each read from the server's JSON. Quest.Refresh calls
 * Create for an id that it does not hold yet and Update for one that it does, and in both cases
 * Quest.Apply then acts on the node by its class. The classes mostly carry data: what they do to
 * rewards, marks or completion happens in Quest and QuestState. Text nodes look up their words
 * only when asked, then keep the result until the next Update.
 */
using System.Text.Json.Nodes;
using Player;
using QMNet;

namespace Tasks;

/// <summary>One item of a quest's journal; kinds that this client does not know are kept without effect.</summary>
public class QuestNode(string questId, JsonNode? json)
{
    public string questId { get; } = questId;
    public string journalId { get; } = json.Text("journalItemId");
    public bool markedAsRead { get; set; } = json.Bool("markedAsRead");

    /// <summary>
    /// The class is chosen once, when the item first comes. A repeat goes to Update on the same
    /// object, so an item cannot change its kind.
    /// </summary>
    public static QuestNode Create(string questId, JsonNode? json) => json.Text("$type") switch
    {
        "Quests.BeginNode" => new BeginNode(questId, json),
        "Quests.EndNode" => new EndNode(questId, json),
        "Quests.TextNode" => new TextNode(questId, json),
        "Quests.QuestionNode" => new QuestionNode(questId, json),
        "Quests.BadgesNode" => new BadgesNode(questId, json),
        "Quests.MiniMapCursorsNode" => new MiniMapCursorsNode(questId, json),
        "Quests.StrategicMapCursorsNode" => new StrategicMapCursorsNode(questId, json),
        _ => new QuestNode(questId, json),
    };

    /// <summary>
    /// Quest.GetJournalText drops empty texts, so a node without words leaves no blank lines in the
    /// journal.
    /// </summary>
    public virtual string GetText(Identity identity) => "";
    /// <summary>
    /// Renews the read flag alone. What a constructor has read, such as badges and cursors, stays
    /// as it first came, and Quest.Refresh applies it once more.
    /// </summary>
    public virtual void Update(JsonNode? json) => markedAsRead = json.Bool("markedAsRead");

    /// <summary>
    /// Builds a new dictionary on each call, so the node that keeps it may write to it.
    /// </summary>
    private protected static Dictionary<string, string> ReadParameters(JsonNode? json) =>
        json.Fields("parameters").ToDictionary(p => p.Key, p => p.Value.Text());
}

public sealed class BeginNode(string questId, JsonNode? json) : QuestNode(questId, json)
{
    public bool shouldAutoActivate { get; } = json.Bool("shouldAutoActivate");
    public string portraitId { get; } = json.Text("portraitId");
}

public sealed class EndNode(string questId, JsonNode? json) : QuestNode(questId, json)
{
    /// <summary>In game time.</summary>
    public double EndTime { get; } = Project.Current.Loop.Now + json.Long("completeTimeout") / 1000.0;
    /// <summary>
    /// EndTime is fixed when the node is made, and Update does not move it. A completeTimeout of
    /// 5000 gives 5 at first and 0 from then on once 5 seconds have passed.
    /// </summary>
    public double TimeLeft => Math.Max(0, EndTime - Project.Current.Loop.Now);
}

/// <summary>The rewards that the quest promises; see <see cref="QuestBadge.TryCreateRewardBadge"/>.</summary>
public sealed class BadgesNode(string questId, JsonNode? json) : QuestNode(questId, json)
{
    public IReadOnlyList<JsonNode?> Badges { get; } = json.Items("badges");
    /// <summary>
    /// Shared by all badges of the node: a badge holds only names, and their values are looked up
    /// here.
    /// </summary>
    public JsonNode? Parameters { get; } = json.Child("parameters");
}

/// <summary>Something that a person of the story says.</summary>
public class TextNode(string questId, JsonNode? json) : QuestNode(questId, json)
{
    /// <summary>
    /// The filled text, or null when it must be built anew. The identity given to GetText counts
    /// only while this is null.
    /// </summary>
    private string? _cachedText;

    public string textId { get; protected init; } = json.Text("text");
    public string portraitId { get; protected init; } = json.Text("portraitId");
    /// <summary>
    /// Update must change this dictionary in place: the answers of a QuestionNode hold the same
    /// object and would miss new values if it were replaced.
    /// </summary>
    public Dictionary<string, string> parameters { get; } = ReadParameters(json);

    private string TextKey => $"quest.{questId}.{textId}";

    public override string GetText(Identity identity) => _cachedText ??=
        QuestInfoTranslator.GetInfoWithParameters(identity, I18N.Instance.GetServerString(TextKey), parameters);

    public override void Update(JsonNode? json)
    {
        base.Update(json);
        // Merges and does not replace: a name that the repeat lacks keeps its old value. With a=1,
        // b=2 held and b=3 coming, the result is a=1, b=3.
        foreach (var (name, value) in ReadParameters(json)) parameters[name] = value;
        _cachedText = null;
    }
}

public class QuestionNode : TextNode
{
    public QuestionNode(string questId, JsonNode? json) : base(questId, json) =>
        answers = [.. json.Items("answers").Select(a => new QuestionNodeAnswer(a.Text("id"), $"quest.{questId}.{a.Text("text")}", parameters))];

    public IReadOnlyList<QuestionNodeAnswer> answers { get; protected init; }
}

/// <summary>A question that the client itself puts into a conversation.</summary>
public sealed class GeneralQuestionNode : QuestionNode
{
    /// <summary>
    /// The base constructors run first with an empty quest id and no JSON; the values set here then
    /// overwrite what they left.
    /// </summary>
    public GeneralQuestionNode(IReadOnlyList<QuestionNodeAnswer> answers, string textId) : base("", null) =>
        (this.answers, this.textId, portraitId) = (answers, textId, "ded");

    /// <summary>
    /// The textId goes to Say as it stands, without the quest prefix, the filling of placeholders
    /// or the cache of TextNode.
    /// </summary>
    public override string GetText(Identity identity) => Say(textId);
}

/// <param name="parameters">Those of the question, so that what comes for it later reaches its answers too.</param>
public sealed record QuestionNodeAnswer(string id, string textId, IReadOnlyDictionary<string, string> parameters)
{
    /// <summary>
    /// One key serves as both id and text key. With no parameters, a placeholder's name that is not
    /// a known word is shown as itself.
    /// </summary>
    public QuestionNodeAnswer(string key) : this(key, key, new Dictionary<string, string>()) { }

    /// <summary>
    /// Filled anew on each call, so a parameter changed by the question's Update shows at once.
    /// </summary>
    public string GetText(Identity identity) => QuestInfoTranslator.GetInfoWithParameters(identity, I18N.Instance.GetServerOrClientString(textId), parameters);
}

/// <summary>Marks that the quest puts on a map or takes away.</summary>
public abstract class CursorsNode(string questId, JsonNode? json) : QuestNode(questId, json)
{
    public readonly record struct Cursor(string id, string idQuest, int x, int y, bool isRemoved, string locationId);

    /// <summary>
    /// The quest id is joined to the mark's id, so "m1" of quest "q7" becomes "m1q7" and equal ids
    /// of two quests stay apart. A removal is built the same way and so finds its mark.
    /// </summary>
    public IReadOnlyList<Cursor> Cursors { get; } =
    [
        .. json.Items("cursors").Select(c => new Cursor(c.Text("id") + questId, questId, c.Int("x"), c.Int("y"), c.Bool("isRemoved"), c.Text("locationId"))),
    ];
}

/// <summary>
/// Adds nothing but its type, by which Quest.Apply picks the map to change.
/// </summary>
public sealed class MiniMapCursorsNode(string questId, JsonNode? json) : CursorsNode(questId, json);
public sealed class StrategicMapCursorsNode(string questId, JsonNode? json) : CursorsNode(questId, json);
