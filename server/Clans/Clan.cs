namespace Practice.Clans;

/// <summary>Heroes who stand together, by the ids that they keep for ever.</summary>
internal sealed class Clan
{
    public const int Capacity = 30;

    /// <summary>How many others each member may greet in a day.</summary>
    public const int MaxGreetings = 3;

    public required string Id { get; init; }

    public required string Title { get; init; }

    public string Description { get; set; } = "";

    public long Created { get; init; } = Clock.Now;

    /// <summary>Who asks to join is taken in at once.</summary>
    public bool IsAutoAccept { get; set; }

    /// <summary>Role by hero, in the order in which they joined.</summary>
    public OrderedDictionary<string, string> Members { get; init; } = [];

    /// <summary>Heroes who have asked to join.</summary>
    public List<string> Requests { get; init; } = [];

    public List<Greeting> Greetings { get; init; } = [];

    /// <summary>What its members have done together, by which clans are rated; and as many as it was the time before.</summary>
    public int TasksCompleted { get; set; }

    public int FormerTasksCompleted { get; init; }

    /// <summary>"storage" and "eliteStorage".</summary>
    public Dictionary<string, Vault> Storages { get; init; } = [];

    public List<ClanTask> Tasks { get; init; } = [];

    public Chronicle Past { get; init; } = new();
}

/// <param name="Received">Its gift was taken.</param>
internal sealed record Greeting(string From, string To, long Time, bool Received = false);
