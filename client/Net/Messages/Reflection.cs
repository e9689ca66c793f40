/*
 * Builds the messages for the connection to the node of the hero's location. Each class gives
 * Packet a name that starts with "Reflection.", and those with arguments add them as fields. They
 * only hold data: one that is sent while that connection is not open is lost.
 */
namespace QMNet.Packets.Reflection;

public sealed class AcceptBotArmy : Packet
{
    public AcceptBotArmy(string id) : base("Reflection.AcceptBotArmy") => AddField("botId", id);
}

public sealed class Challenge : Packet
{
    public Challenge(string id) : base("Reflection.Challenge") => AddField("opponentId", id);
}

public sealed class EnterCity : Packet
{
    public EnterCity(string id) : base("Reflection.EnterCity") => AddField("cityId", id);
}

/// <summary>Asks for all that stands on the map, the own hero first.</summary>
public sealed class FullUpdate() : Packet("Reflection.FullUpdate");

public sealed class Interact : Packet
{
    /// <summary>
    /// The key is plain "id" here and in Scout, while other messages use botId, opponentId or
    /// cityId; the keys are not interchangeable.
    /// </summary>
    public Interact(string id) : base("Reflection.Interact") => AddField("id", id);
}

public sealed class LeaveCity() : Packet("Reflection.LeaveCity");

public sealed class MoveHero : Packet
{
    /// <summary>
    /// The name is stored before the fields, so MoveHero(5, 6) becomes
    /// {"$type":"Reflection.MoveHero","x":5,"y":6}.
    /// </summary>
    public MoveHero(int x, int y) : base("Reflection.MoveHero") => AddField("x", x).AddField("y", y);
}

public sealed class RefuseBotArmy : Packet
{
    public RefuseBotArmy(string id) : base("Reflection.RefuseBotArmy") => AddField("botId", id);
}

public sealed class RequestHeroes() : Packet("Reflection.RequestHeroes");

public sealed class RequireLocationState() : Packet("Reflection.RequireLocationState");

public sealed class RequireOwnProfile() : Packet("Reflection.RequireOwnProfile");

public sealed class Scout : Packet
{
    public Scout(string id) : base("Reflection.Scout") => AddField("id", id);
}
