using System.Text.Json.Nodes;

namespace Practice.Clans;

/// <summary>What members may read of their clan's past: the messages as they were sent, the oldest first.</summary>
internal sealed class Chronicle
{
    private const int Length = 50;

    /// <summary>Clients have a line for each of these. Of two messages about one happening only one stands here, or it would be read twice.</summary>
    private static readonly HashSet<string> Remembered =
    [
        "ClanEvents.RequestAddedLog", "ClanEvents.RequestAcceptedEx", "ClanEvents.RequestRejectedEx", "ClanEvents.MemberRemovedEx",
        "ClanEvents.MemberUpdatedEx", "ClanEvents.IsAutoAcceptUpdated", "ClanEvents.SiegeUpdated",
        "ClanEvents.ThingsAdded", "ClanEvents.ThingsAddedEx", "ClanEvents.ThingRemovedEx", "ClanEvents.ThingMovedFromEliteToRegularStorageEx",
        "ClanEvents.ResourcesUpdated.v1", "ClanEvents.ResourcesUpdatedEx", "ClanEvents.ResourcesMovedFromEliteToRegularStorage",
        "CityEvents.ResourcesUpdated",
    ];

    public List<Happening> Log { get; init; } = [];

    public void Write(JsonObject message)
    {
        if (!Remembered.Contains($"{message["$type"]}")) return;
        Log.Add(new(Clock.Now, message));
        if (Log.Count > Length) Log.RemoveAt(0);
    }

    /// <param name="Tm">When it was.</param>
    internal sealed record Happening(long Tm, JsonObject Event);
}
