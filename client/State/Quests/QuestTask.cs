using System.Text.Json.Nodes;
using QMNet;

namespace Tasks;

/// <summary>What the player has to do next for a quest. The server counts; each change comes as a new objective.</summary>
public abstract class QuestTask(string questId, JsonNode? json)
{
    /// <summary>Its coming is an occasion to ask whether to follow this quest.</summary>
    public bool CanMakeQuestActive { get; } = json.Bool("canMakeQuestActive");
    /// <summary>The key of a text written for this very objective; empty when its kind speaks for itself.</summary>
    public string textId { get; } = json.Text("textId") is { Length: > 0 } text ? $"quest.{questId}.{text}" : "";

    /// <summary>The time that it leaves, when it leaves only so much.</summary>
    public TimerTask? Timer => this as TimerTask ?? (this as ParallelTask)?.TimerTask;

    public string GetText() => I18N.Instance.GetServerOrClientString(textId) is { Length: > 0 } written ? written : OwnText();
    public virtual string GetDetailedText() => GetText();

    protected abstract string OwnText();
}

public sealed class EmptyQuestTask() : QuestTask("", null)
{
    protected override string OwnText() => "";
}

/// <summary>Any objective that is no more than its text.</summary>
public sealed class PlainQuestTask(string questId, JsonNode? json, Func<JsonNode?, string> text) : QuestTask(questId, json)
{
    private readonly Func<string> _text = () => text(json);

    protected override string OwnText() => _text();
}

/// <summary>To beat armies of one kind, which the map marks.</summary>
public sealed class KillTemplateProcess(string questId, JsonNode? json) : QuestTask(questId, json)
{
    public string TemplateId { get; } = json.Text("templateId");
    public int Requiers { get; } = json.Int("required");
    public int Value { get; } = json.Int("killed");
    public bool IsCompleted => Value >= Requiers;

    protected override string OwnText() => QuestTaskTexts.Text("quests.badge.kill-template", QuestTaskTexts.Text($"bot.{TemplateId}"), Value, Requiers);
}

/// <summary>To do nothing but be in time; mostly one part of a <see cref="ParallelTask"/>.</summary>
public sealed class TimerTask(string questId, JsonNode? json) : QuestTask(questId, json)
{
    private readonly double _ends = Project.Current.Loop.RealNow + json.Long("timeLeft") / 1000.0;

    /// <summary>In milliseconds.</summary>
    public long timeLimit { get; } = json.Long("timeLimit");

    public long EvaluateTimeLeft() => Math.Max(0, (long)Math.Round((_ends - Project.Current.Loop.RealNow) * 1000));

    protected override string OwnText() => $"{QuestTaskTexts.Text("quests.timeleft")} {TimeUtils.HumanFormatTimeLeft(EvaluateTimeLeft())}";
}

/// <summary>To do any one of several things, perhaps in time.</summary>
public sealed class ParallelTask(string questId, JsonNode? json) : QuestTask(questId, json)
{
    public QuestTask[] tasks { get; } = [.. json.Items("tasks").Select(t => QuestBadge.TryCreateProcessBadge(questId, t))];
    public TimerTask? TimerTask => tasks.OfType<TimerTask>().FirstOrDefault();

    private IEnumerable<QuestTask> Deeds => tasks.Where(t => t is not Tasks.TimerTask);

    public override string GetDetailedText()
    {
        var text = string.Join($"\n{QuestTaskTexts.Text("quests.or")}\n", Deeds.Select(t => t.GetText()));
        return TimerTask is { timeLimit: >= 1000 } timer
            ? $"{text}\n{QuestTaskTexts.Text("quests.timelimitation")} {TimeUtils.HumanFormatTimeLeft(timer.timeLimit)}"
            : text;
    }

    protected override string OwnText()
    {
        var text = Deeds.FirstOrDefault()?.GetText() ?? "";
        return TimerTask?.EvaluateTimeLeft() is { } left and >= 1000 ? $"{text}\r\n({TimeUtils.HumanFormatTimeLeft(left)})" : text;
    }
}
