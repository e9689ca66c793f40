/*
 * Builds the JSON bodies for clan and storage requests. The classes use Packet's parameterless
 * constructor, so only their fields go out, without a "$type" or any trace of the class name. The
 * storage operations share a base class, so that one method can accept any of them.
 */
using System.Text.Json.Nodes;

namespace QMNet.Packets.Clan;

public sealed class Creation : Packet
{
    public Creation(string title, string description) => AddField("title", title).AddField("description", description);
}

/// <summary>Names the member, or who wants to become one.</summary>
public sealed class Request : Packet
{
    public Request(string userId, string heroId) => AddField("userId", userId).AddField("heroId", heroId);
}

public sealed class Description : Packet { public Description(string description) => AddField("description", description); }

public sealed class Role : Packet
{
    public Role(string userId, string heroId, string roleId) => AddField("userId", userId).AddField("heroId", heroId).AddField("roleId", roleId);
}

public sealed class Greet : Packet
{
    public Greet(string targetUserId, string targetHeroId) => AddField("targetUserId", targetUserId).AddField("targetHeroId", targetHeroId);
}

public sealed class UpdateSettings : Packet { public UpdateSettings(bool isAutoAccept) => AddField("isAutoAccept", isAutoAccept); }

/// <summary>Moves something into or out of a storage, be it the hero's, the clan's or a city's.</summary>
public abstract class StorageOp : Packet;

/// <summary>
/// The key alone tells taking, storing and sharing apart, as the value is a thing's id in all
/// three.
/// </summary>
public sealed class TakeThing : StorageOp { public TakeThing(string thingId) => AddField("thingTake", thingId); }
public sealed class StoreThing : StorageOp { public StoreThing(string thingId) => AddField("thingStore", thingId); }
public sealed class ShareThing : StorageOp { public ShareThing(string thingId) => AddField("thingShare", thingId); }

/// <summary>
/// The sign changes how the count is written: 5 goes out bare, but -5 is no unsigned number to
/// PacketText and goes out quoted, as "-5".
/// </summary>
public sealed class UpdateResource : StorageOp
{
    /// <param name="resCount">What comes in; below 0 what goes out.</param>
    public UpdateResource(string resId, long resCount) => AddField("resource", new JsonObject { ["resourceId"] = resId, ["count"] = resCount });
}

public sealed class ShareResource : StorageOp
{
    /// <summary>
    /// The inner object is the same as in UpdateResource; only the outer key, resourceShare instead
    /// of resource, marks it as sharing.
    /// </summary>
    public ShareResource(string resId, long resCount) => AddField("resourceShare", new JsonObject { ["resourceId"] = resId, ["count"] = resCount });
}
