using System.Text.Json.Nodes;
using QMNet;

namespace Tasks;

/// <summary>A daily task as the server last told of it. The server counts, decides and pays; here it is shown.</summary>
public class Task
{
    private readonly TaskKind _kind;

    internal Task(JsonNode? json, TaskKind? kind)
    {
        _kind = kind ?? TaskKind.Unknown;
        Json = json;
        id = json.Text("id");
        typeId = json.Text("$type");
        reward = kind == null ? Reward.Completed : RewardFactory.ConstructReward(json.Child("reward"));
        requires = json.Int(_kind.RequiresKey);
        status = _kind.ReadStatus(json);
        isCompleted = json.Bool("isCompleted");
    }

    /// <summary>Fills a row for which the server has no task.</summary>
    public Task() : this(null, null) => (isCompleted, rewardTaken) = (true, true);

    /// <summary>Of a kind that this client can tell of.</summary>
    public bool IsKnown => _kind != TaskKind.Unknown;
    public string id { get; }
    public string typeId { get; }
    public int requires { get; }
    public int status { get; private set; }
    public Reward reward { get; }
    public bool isCompleted { get; private set; }
    /// <summary>Taken away by the server; shown until the next day begins.</summary>
    public bool wasRemoved { get; private set; }
    public bool rewardTaken { get; set; }

    /// <summary>The id whose picture stands for the task: of the unit or resource it is about, or of its kind.</summary>
    public string ImageId => _kind.Image(this) is { Length: > 0 } image ? image : typeId;
    public string caption => I18N.Instance.GetServerOrClientString(_kind.Texts(this).Caption);
    public string info => _kind.Texts(this) is var (_, format, args) ? I18N.Instance.GetServerOrClientString(format).Fill(args) : "";
    public bool IsRewardAvailable => isCompleted && id != "" && !rewardTaken && !wasRemoved;

    /// <summary>What the task was made of, for the fields that only one kind has.</summary>
    internal JsonNode? Json { get; }

    public virtual void UpdateStatus(JsonNode? json)
    {
        isCompleted = json.Bool("isCompleted");
        status = _kind.ReadStatus(json);
    }

    public void SetRemoved(JsonNode? json) => (wasRemoved, rewardTaken, isCompleted) = (true, true, json.Bool("isCompleted"));
    public string GetStatus() => $"{ResourceHolderFormat.PriceFormat(status)} / {ResourceHolderFormat.PriceFormat(requires)}";
    public virtual string GetDetailsAsText() => $"{info}: {GetStatus()}";
}
