using System.Text.Json.Nodes;
using QMNet;

namespace Tasks;

/// <summary>A task that a clan works on together, stage after stage.</summary>
public sealed class ClanTask : Task
{
    private const int UsualStages = 12;

    internal ClanTask(JsonNode? json, TaskKind? kind) : base(json, kind)
    {
        groupId = json.Text("groupId");
        stage = json.Int("stage") + 1;
        total = json.Int("total") is var stages and not 0 ? stages : UsualStages;
        startTime = json.Long("startTime");
        timeLimit = json.Long("timeLimit");
        contributors = ReadContributors(json);
    }

    public string groupId { get; }
    /// <summary>Counted from 1.</summary>
    public int stage { get; }
    public int total { get; }
    /// <summary>In milliseconds since 1970, and the milliseconds that the clan has from then on.</summary>
    public long startTime { get; }
    public long timeLimit { get; }
    /// <summary>What each member has done for it, by hero.</summary>
    public IReadOnlyDictionary<string, int> contributors { get; private set; }

    public override void UpdateStatus(JsonNode? json)
    {
        base.UpdateStatus(json);
        contributors = ReadContributors(json);
    }

    public override string GetDetailsAsText() => Say("quests.clan.detailed").Fill(caption, stage, total, info);

    private static Dictionary<string, int> ReadContributors(JsonNode? json) => json.Fields("contributors").ToDictionary(c => c.Key, c => c.Value.Int());
}

public static class ClanTaskFactory
{
    public static ClanTask ConstructTask(JsonNode? json) => new(json, TaskKind.Clan.GetValueOrDefault(json.Text("$type")));
}
