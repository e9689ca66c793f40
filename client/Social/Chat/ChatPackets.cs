namespace QMNet.Packets.Chat;

public sealed class SetRegion : Packet
{
    public SetRegion(string regionId) : base("ChatCommand.SetRegion") => AddField("regionId", regionId);
}

/// <summary>The body of a request; the server knows the hero from its address.</summary>
public sealed class ChatMessage : Packet
{
    public ChatMessage(string heroId, string text) : base("Chat.SendMessage") => AddField("text", text);
}
