/*
 * Sends the two web requests of a duel: a POST that challenges a hero, and a GET that turns the
 * JSON answer into a HeroProfile. No state is kept between calls; each hands its outcome to one of
 * two callbacks, the failure one taking a text.
 */
using Utils.WebRequest;

namespace QMNet;

/// <summary>Challenges another hero, and shows who challenged this one.</summary>
public static class DuelAPI
{
    /// <summary>
    /// Filled by position from an entry of "troops": two strings or numbers swapped here would
    /// still compile and show wrong values.
    /// </summary>
    public readonly record struct HeroTroop(string unitId, int slotId, int count, int level);

    public sealed record HeroProfile(
        string name, string raceId, string classId, int strength, int stamina, int intellect, int resistance, int level, int maxMana, HeroTroop[] troops);

    /// <summary>
    /// The body of the answer is dropped, so onSuccess tells only that the request went through.
    /// </summary>
    public static void RequestDuel(string userId, string heroId, Action onSuccess, Action<string> onFail) =>
        WebRequest.Post(ServerUrl.Http($"users/{userId}/heroes/{heroId}/duel?{ServerUrl.Me}")).Run(_ => onSuccess(), onFail);

    /// <summary>
    /// The ids of the battle and the aggressor and the sign are only passed on in the query;
    /// nothing here checks them.
    /// </summary>
    public static void RequestProfile(
        string userId, string heroId, string battleId, string aggressorId, string sign, Action<HeroProfile> onSuccess, Action<string> onFail) =>
        WebRequest.Get(ServerUrl.Http(
            $"users/{userId}/heroes/{heroId}/duel-profile?{ServerUrl.Me}&battleId={battleId}&aggressorId={aggressorId}&sign={sign}")).Run(
            hero => new HeroProfile(
                hero.Text("name"), hero.Text("raceId"), hero.Text("classId"),
                hero.Int("strength"), hero.Int("stamina"), hero.Int("intellect"), hero.Int("resistance"), hero.Int("level"), hero.Int("maxMana"),
                [.. hero.Items("troops").Select(troop => new HeroTroop(troop.Text("unitId"), troop.Int("slotId"), troop.Int("count"), troop.Int("level")))]),
            onSuccess, onFail);
}
