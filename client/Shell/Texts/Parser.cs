/// <summary>
/// The ids of chats: "private:user:hero" with another player, "clan:clan", "region:region". An id without a colon is
/// taken as the kind alone.
/// </summary>
public static class Parser
{
    /// <summary>
    /// User "7" and hero "42" give "private:7:42". The parts are not escaped, so an id that
    /// contains a colon would shift those after it.
    /// </summary>
    public static string GetPrivateChatId(string userId, string heroId) => $"private:{userId}:{heroId}";
    public static string GetClanChatId(string clanId) => $"clan:{clanId}";
    public static string GetRegionChatId(string regionId) => $"region:{regionId}";

    public static string[] ParseColon(string data) => data.Split(':');

    /// <summary>The kind of chat.</summary>
    public static string ParseChatId(string chatId) => ParseColon(chatId)[0];

    public static string ParseChatId(string chatId, out string contactHeroId) => ParseChatId(chatId, out _, out contactHeroId);

    /// <summary>
    /// "private:7:42" returns "private" with "7" and "42"; "clan:5" returns "clan" with "5" and an
    /// empty hero.
    /// </summary>
    public static string ParseChatId(string chatId, out string contactUserId, out string contactHeroId)
    {
        (contactUserId, contactHeroId) = (Part(chatId, 1), Part(chatId, 2));
        return ParseChatId(chatId);
    }

    public static string GetHeroId(string privateChatId) => Part(privateChatId, 2);
    public static string GetRegionId(string chatId) => Part(chatId, 1);
    /// <summary>
    /// Compares only the beginning, so the bare kind "region" counts as well.
    /// </summary>
    public static bool IsRegionChat(string chatId) => chatId.StartsWith("region", StringComparison.Ordinal);
    public static bool IsPrivateChat(string chatId) => chatId.StartsWith("private", StringComparison.Ordinal);

    /// <summary>
    /// A part that is not there reads as empty text, so callers get neither null nor an exception
    /// for a short id.
    /// </summary>
    private static string Part(string id, int index) => ParseColon(id).ElementAtOrDefault(index) ?? "";
}
