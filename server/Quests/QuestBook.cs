using System.Text.Json.Nodes;

namespace Practice.Quests;

/// <summary>The stories of one hero.</summary>
internal sealed class QuestBook
{
    public List<Tale> Running { get; init; } = [];

    /// <summary>When each of the others ended.</summary>
    public Dictionary<string, long> Told { get; init; } = [];
}

/// <summary>How far a story has come.</summary>
internal sealed class Tale
{
    public required string StoryId { get; init; }

    public string Chapter { get; set; } = "";

    /// <summary>How many of the chapter's texts were said.</summary>
    public int Said { get; set; }

    /// <summary>How often each of the chapter's deeds was done.</summary>
    public int[] Done { get; set; } = [];

    /// <summary>Where the deed leads that was done first; the story goes on when all was read.</summary>
    public string? Next { get; set; }

    /// <summary>When the time for the deeds is over; 0 for no limit.</summary>
    public long Deadline { get; set; }

    public string[] Marks { get; set; } = [];

    public Promise[] Promises { get; set; } = [];

    /// <summary>All that was told, as clients read it.</summary>
    public List<JsonObject> Journal { get; init; } = [];

    /// <summary>What was said last and not yet read or answered.</summary>
    public JsonObject? Unread => Journal.LastOrDefault() is { } last && last["markedAsRead"]?.GetValue<bool>() == false ? last : null;
}
