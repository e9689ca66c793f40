/*
 * Builds the addresses for chats, relations and profiles and starts one web request for each call.
 * Answers come only through callbacks: chat lists, relations and messages are handed on as raw
 * JSON, which ChatInitializer turns into objects, while a short profile is made here. Nothing here
 * touches ChatData, so a caller that wants a change remembered has to see to it elsewhere.
 */
using System.Text.Json.Nodes;
using QMNet.Packets.Chat;
using Utils.WebRequest;

namespace QMNet;

/// <summary>Chats, and whom the hero likes and does not want to hear. What others write is pushed.</summary>
public static class ChatAPI
{
    /// <summary>
    /// Only a refusal is reported, since no success handler is passed.
    /// </summary>
    public static IAsyncOperation SendMessage(string chatId, string text, Action<string> onFail) =>
        WebRequest.Post(ChatUrl(chatId), new ChatMessage(HeroAPI.HeroId, text)).Run(null, onFail);

    public static void RequestChatList(Action<JsonNode> handler, Action<string> onFail) => Ask(ServerUrl.Hero($"chats"), handler, onFail);
    /// <summary>
    /// Despite the name, the answer holds the favorites and the black list. Contacts are made from
    /// the answer to RequestChatList.
    /// </summary>
    public static void RequestContactList(Action<JsonNode> handler, Action<string> onFail) => Ask(ServerUrl.Hero($"relations"), handler, onFail);
    public static void RequestLastMessages(string chatId, Action<JsonNode> handler, Action<string> onFail) => Ask(ChatUrl(chatId), handler, onFail);

    public static void AddHeroToFavorites(string favoriteUserId, string favoriteHeroId, Action handler, Action<string> onFail) =>
        WebRequest.Post(ServerUrl.Hero($"favorites/{favoriteUserId}/{favoriteHeroId}")).Run(_ => handler(), onFail);

    /// <summary>
    /// Removal is a POST to an address ending in "delete", unlike the black list, which uses the
    /// DELETE verb on the address that adds.
    /// </summary>
    public static void RamoveHeroFromFavorites(string favoriteUserId, string favoriteHeroId, Action handler, Action<string> onFail) =>
        WebRequest.Post(ServerUrl.Hero($"favorites/{favoriteUserId}/{favoriteHeroId}/delete")).Run(_ => handler(), onFail);

    public static IAsyncOperation AddHeroToBlacklist(string blockUserId, string blockHeroId, Action<string> onFail) =>
        WebRequest.Post(ServerUrl.Hero($"blacklist/{blockUserId}/{blockHeroId}")).Run(null, onFail);

    public static IAsyncOperation RemoveFromBlacklist(string blockUserId, string blockHeroId, Action<string> onFail) =>
        WebRequest.Delete(ServerUrl.Hero($"blacklist/{blockUserId}/{blockHeroId}")).Run(null, onFail);

    public static void GetShortHeroProfile(string userId, string heroId, Action<ShortHeroProfile> onSuccess, Action<string> onFail) =>
        WebRequest.Get(ServerUrl.Http($"users/{userId}/heroes/{heroId}/profile")).Run(hero => new ShortHeroProfile(hero), onSuccess, onFail);

    /// <summary>Nobody is told when it fails.</summary>
    public static IAsyncOperation MarkAsRead(string chatId) => WebRequest.Post(ServerUrl.Http($"chats/{chatId}/read?{ServerUrl.Me}")).Run(null, null);

    private static string ChatUrl(string chatId) => ServerUrl.Http($"chats/{chatId}?{ServerUrl.Me}");
    /// <summary>
    /// Run takes a converter before the handler; here the answer passes through as it came.
    /// </summary>
    private static void Ask(string url, Action<JsonNode> handler, Action<string> onFail) => WebRequest.Get(url).Run(answer => answer, handler, onFail);
}
