using System.Text.Json.Nodes;

namespace QMNet.Packets.Clan;

/// <summary>Moves something into or out of a storage, be it the hero's, the clan's or a city's.</summary>
public abstract class StorageOp : Packet;

public sealed class TakeThing : StorageOp { public TakeThing(string thingId) => AddField("thingTake", thingId); }
public sealed class StoreThing : StorageOp { public StoreThing(string thingId) => AddField("thingStore", thingId); }

public sealed class UpdateResource : StorageOp
{
    /// <param name="resCount">What comes in; below 0 what goes out.</param>
    public UpdateResource(string resId, long resCount) => AddField("resource", new JsonObject { ["resourceId"] = resId, ["count"] = resCount });
}
