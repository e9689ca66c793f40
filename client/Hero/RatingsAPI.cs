/*
 * Fetches the rating tables from the server and turns the JSON answers into small records. The
 * public methods supply an address, an empty value and a reader, directly or through
 * RequestHeroes, and Request runs them. Callers must expect onSuccess after a failure too,
 * following onFail, with an empty array or zeros.
 */
using System.Text.Json.Nodes;
using Utils.WebRequest;

namespace QMNet;

public readonly record struct RaceRating(string raceId, long dominance);

public readonly record struct FactionRating(
    int position, string userId, string heroId, string username, string raceId, string prevRankId, string rankId, long dominance);

/// <summary>How strong a race is, and its heroes who made it so.</summary>
public readonly record struct RaceDominanceInfo(long TotalDominance, FactionRating[] Members);

public readonly record struct RatingPosition(
    int position, string heroName, string heroRace, string userId, string heroId, int heroLevel, int battles, int victories);

/// <summary>
/// Unlike the hero tables, the position here is not sent by the server but counted on reading.
/// </summary>
public readonly record struct ClanRatingPosition(int position, string clanId, string name, int members, int level, int prevTasks, int tasks);

/// <summary>One hero's places in the tables.</summary>
public readonly record struct PlayerPosition(int pvpPos, int lvlPos, int pvpCount, int pvpWinCount, long dominance);

/// <summary>The game's tables. A failure is told first; then the table comes all the same, empty.</summary>
public static class RatingsAPI
{
    public static void UpdateRacesRating(Action<RaceRating[]> onSuccess, Action<string> onFail) =>
        Request(ServerUrl.Http($"statistics/dominance/races"), [],
            answer => [.. answer.Items("races").Select(race => new RaceRating(race.Text("raceId"), race.Long("dominance")))], onSuccess, onFail);

    /// <summary>
    /// After a failure the caller gets a total of 0 and an empty member list, not null, so it can
    /// go through Members without a check.
    /// </summary>
    public static void GetFactionRating(string raceId, Action<RaceDominanceInfo> onSuccess, Action<string> onFail) =>
        Request(ServerUrl.Http($"statistics/dominance/races/{raceId}"), new(0, []),
            answer => new(answer.Long("dominanceTotal"), [.. answer.Items("members").Select(hero => new FactionRating(
                hero.Int("position"), hero.Text("userId"), hero.Text("heroId"), hero.Text("name"), hero.Text("raceId"),
                hero.Text("prevRankId"), hero.Text("rankId"), hero.Long("dominance")))]), onSuccess, onFail);

    /// <summary>
    /// The place is the clan's index in the answer plus one, so the first is 1. It relies on the
    /// server's order, and sorting or filtering before the Select would change the numbers.
    /// </summary>
    public static void UpdateClansTasks(Action<ClanRatingPosition[]> onSuccess, Action<string> onFail) =>
        Request(ServerUrl.Http($"statistics/clans/tasks"), [],
            answer => [.. answer.Items("clans").Select((clan, i) => new ClanRatingPosition(
                i + 1, clan.Text("clanId"), clan.Text("title"), clan.Int("memberCount"), clan.Int("level"),
                clan.Int("prevTaskCompleted"), clan.Int("tasksCompleted")))], onSuccess, onFail);

    /// <summary>
    /// The three hero tables share one format and differ by the last part of the path.
    /// </summary>
    public static void UpdatePVP(Action<RatingPosition[]> onSuccess, Action<string> onFail) => RequestHeroes("pvp", onSuccess, onFail);
    public static void UpdateWins(Action<RatingPosition[]> onSuccess, Action<string> onFail) => RequestHeroes("pvpwin", onSuccess, onFail);
    public static void UpdateLVL(Action<RatingPosition[]> onSuccess, Action<string> onFail) => RequestHeroes("level", onSuccess, onFail);

    /// <summary>
    /// Four of the numbers lie in the nested ratings object, but dominance stands at the top of the
    /// answer. The default struct used after a failure has 0 throughout, which a caller cannot tell
    /// from real zeros by the value alone.
    /// </summary>
    public static void PlayerRating(string userId, string heroId, Action<PlayerPosition> onSuccess, Action<string> onFail) =>
        Request(ServerUrl.Http($"statistics/users/{userId}/heroes/{heroId}"), default,
            answer =>
            {
                var ratings = answer.Child("ratings");
                return new(
                    ratings.Int("pvpPosition"), ratings.Int("lvlPosition"), ratings.Int("pvpCount"), ratings.Int("pvpWinCount"),
                    answer.Long("dominance"));
            }, onSuccess, onFail);

    /// <summary>
    /// Battles and victories are filled from pvpCount and pvpWinCount in whichever table is asked
    /// for, the level table included.
    /// </summary>
    private static void RequestHeroes(string table, Action<RatingPosition[]> onSuccess, Action<string> onFail) =>
        Request(ServerUrl.Http($"statistics/rating/{table}?{ServerUrl.Me}"), [],
            answer => [.. answer.Items("members").Select(hero => new RatingPosition(
                hero.Int("position"), hero.Text("name"), hero.Text("raceId"), hero.Text("userId"), hero.Text("heroId"),
                hero.Int("level"), hero.Int("pvpCount"), hero.Int("pvpWinCount")))], onSuccess, onFail);

    /// <summary>
    /// The reader runs on a good answer alone; on an error the given empty value takes its place.
    /// </summary>
    private static void Request<T>(string url, T empty, Func<JsonNode, T> read, Action<T> onSuccess, Action<string> onFail) where T : notnull =>
        WebRequest.Get(url).Run(read, onSuccess, error =>
        {
            // The error goes out before the empty value, so a caller that shows the message and
            // then draws the table does both in that order.
            onFail(error);
            onSuccess(empty);
        });
}
