using System.Text.Json.Nodes;
using QMNet;

namespace Chat;

/// <summary>One line of a chat.</summary>
/// <param name="Created">In the player's own time.</param>
public readonly record struct MessageData(string Text, string UserId, string HeroId, string HeroName, DateTime Created)
{
    public MessageData(JsonNode? message) : this(
        message.Text("text"), message.Text("userId"), message.Text("heroId"), message.Text("name"), TimeUtils.FromUnixToLocal(message.Long("created"))) { }
}

/// <summary>Somebody with whom the hero exchanges letters.</summary>
/// <param name="LastUpdateTime">Of the last letter, in milliseconds since 1970.</param>
public readonly record struct ChatContact(long LastUpdateTime, ShortHeroProfile HeroProfile)
{
    public ChatContact(JsonNode? chat) : this(chat.Long("updated"), new(chat.Child("hero"))) { }
}
