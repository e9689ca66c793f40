using System.Text.Json.Nodes;
using Utils.WebRequest;

namespace QMNet;

/// <summary>The door to the hero that is played.</summary>
public static partial class HeroAPI
{
    private static HeroSession Session => Project.Get<HeroSession>();

    public static string HeroId { get => Session.HeroId; set => Session.HeroId = value; }
    public static bool IsSuperHero { get => Session.IsSuperHero; set => Session.IsSuperHero = value; }
    public static string[]? BattleInfo => Session.BattleInfo;
    /// <inheritdoc cref="HeroSession.HasWonLast"/>
    public static bool? HasWonLast { get => Session.HasWonLast; set => Session.HasWonLast = value; }
    /// <summary>The hero as it was when its state was last asked for; what happened since has been pushed, not written here.</summary>
    public static JsonNode? PlayerJSON => Session.PlayerJSON;
    /// <inheritdoc cref="HeroSession.IsOutdated"/>
    public static bool IsOutdated { get => Session.IsOutdated; set => Session.IsOutdated = value; }
    public static string HeroIdWithoutDash => HeroId.Replace("-", "");

    public static void SetHeroId(string heroId, bool isSuperHero) => (HeroId, IsSuperHero, HasWonLast) = (heroId, isSuperHero, null);
    /// <inheritdoc cref="HeroSession.Recall"/>
    public static T Recall<T>() where T : class, new() => Session.Recall<T>();
    public static void ClearBattleInfo() => Session.BattleInfo = null;
    public static void ParsePlayer(string text) => Session.PlayerJSON = Json.TryParse(text);

    public static void RequestProfile(Action? onSuccess, Action<string>? onError) =>
        WebRequest.Get(ServerUrl.Http($"users/{UserAPI.userId}/heroes/{HeroId}/state")).Run(answer => answer as JsonObject, hero =>
        {
            (Session.PlayerJSON, Session.IsOutdated) = (hero, false);
            onSuccess?.Invoke();
        }, error => onError?.Invoke(I18N.Instance.GetFatalError("2006", error)));

    /// <summary>An order of the hero; what comes of it is pushed. The resource is a ready route, its own values encoded.</summary>
    public static void SendHeroData(string data, string resource, Action<string>? onSuccess, Action<string>? onFail) =>
        WebRequest.Post(ServerUrl.Http($"users/{UserAPI.userId}/heroes/{HeroId}/{resource:ready}"), data).Run(onSuccess, onFail);
}
