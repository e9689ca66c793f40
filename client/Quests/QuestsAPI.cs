using System.Text.Json.Nodes;
using Player;
using Utils.WebRequest;

namespace QMNet;

/// <summary>The hero's quests: what there is, what was taken, and what was said in them.</summary>
public static class QuestsAPI
{
    /// <param name="availableIn">Milliseconds until it can be taken; 0 or less when it can.</param>
    public readonly record struct AvailableQuest(string id, long availableIn);

    public readonly record struct AvailableQuests(List<AvailableQuest> availableNow, List<AvailableQuest> availableInFuture);

    /// <summary>Brings the journal up to date; quests that the answer lacks stay.</summary>
    public static void RefreshTakenQuests(Action? handler, IHeroQuests heroQuests, Action<string> onFail) => RequestTakenQuests(heroQuests, quests =>
    {
        foreach (var quest in quests) heroQuests.AddQuest(quest);
        handler?.Invoke();
    }, onFail);

    /// <summary>
    /// Whole, as <see cref="IHeroQuests.AddQuest"/> reads them. An answer that news have overtaken would undo them, so it is
    /// asked for again.
    /// </summary>
    public static void RequestTakenQuests(IHeroQuests heroQuests, Action<IReadOnlyList<JsonNode?>> onSuccess, Action<string> onFail)
    {
        var known = heroQuests.NewsCount;
        WebRequest.Get(Url($"quests")).Run(answer => answer.Items("quests"), quests =>
        {
            if (known == heroQuests.NewsCount) onSuccess(quests);
            else RequestTakenQuests(heroQuests, onSuccess, onFail);
        }, onFail);
    }

    public static void RequestAvailableQuests(Action<AvailableQuests> onSuccess, Action<string> onFail) =>
        WebRequest.Get(Url($"available-quests")).Run(ParseQuests, onSuccess, onFail);

    public static void RequestAvailableQuestsForNpc(string npcId, Action<AvailableQuests> onSuccess, Action<string> onFail) =>
        WebRequest.Get(Url($"npc-quests/{npcId}")).Run(ParseQuests, onSuccess, onFail);

    public static void AcceptQuest(string id, Action<string> onSuccess, Action<string> onFail) =>
        WebRequest.Post(Url($"quests/{id}")).Run(onSuccess, onFail);

    public static IAsyncOperation GiveAnswer(string questId, string answerId, Action<string> onFail) =>
        Post($"quests/{questId}/give-answer", "answerId", answerId, onFail);

    public static IAsyncOperation MarkAsRead(string questId, string journalItemId, Action<string> onFail) =>
        Post($"quests/{questId}/mark-as-read", "journalItemId", journalItemId, onFail);

    public static IAsyncOperation TakeReward(string questId, bool doubleReward, Action<string> onFail) =>
        Post($"quests/{questId}/take-reward", "doubleReward", doubleReward ? "True" : "False", onFail);

    private static AvailableQuests ParseQuests(JsonNode answer)
    {
        var quests = answer.Items("quests")
            .Select(quest => new AvailableQuest(quest.Text("id"), quest.Long("availableIn")))
            .ToLookup(quest => quest.availableIn <= 0);
        return new([.. quests[true]], [.. quests[false]]);
    }

    private static WebRequest Post(ServerUrl.Path route, string key, string value, Action<string> onFail) =>
        WebRequest.Post(Url(route), PacketText.WriteQuoted((key, value))).Run(null, onFail);

    private static string Url(ServerUrl.Path route) => ServerUrl.Http($"quest/users/{UserAPI.userId}/heroes/{HeroAPI.HeroId}/{route}");
}
