namespace Practice.Clans;

/// <summary>One stage of what a clan works on.</summary>
/// <param name="Work">A line of "clantasks.json".</param>
internal sealed record ClanTask(string Id, string Work, int Stage, int Goal, long Started)
{
    /// <summary>What each hero has done for it.</summary>
    public Dictionary<string, int> Contributors { get; init; } = [];

    /// <summary>0 until then.</summary>
    public long Finished { get; set; }

    public int Done => Contributors.Values.Sum();

    public bool IsDone => Done >= Goal;
}
