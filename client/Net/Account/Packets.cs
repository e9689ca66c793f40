/*
 * Bodies of requests about the account, each filled by its constructor through chained AddField
 * calls. The quoted names are what is sent, so renaming a parameter changes nothing for the
 * server, but renaming a field does.
 */
namespace QMNet.Packets.User;

public sealed class AddHero : Packet
{
    public AddHero(string name, string raceId, string classId) => AddField("name", name).AddField("raceId", raceId).AddField("classId", classId);
}

public sealed class DeleteHero : Packet
{
    public DeleteHero(string heroId) => AddField("heroId", heroId);
}

public sealed class BuyPremium : Packet
{
    public BuyPremium(string id) => AddField("premiumId", id);
}

/// <summary>A token of another service that is to be known with the account.</summary>
public sealed class FirebaseToken : Packet
{
    public FirebaseToken(string token) => AddField("token", token);
}

public sealed class VkToken : Packet
{
    public VkToken(string token) => AddField("token", token);
}

public sealed class ParseToken : Packet
{
    /// <summary>
    /// Unlike the other two token packets, this one sends an id along with the token.
    /// </summary>
    public ParseToken(string userId, string userToken) => AddField("providerUserId", userId).AddField("providerUserToken", userToken);
}
