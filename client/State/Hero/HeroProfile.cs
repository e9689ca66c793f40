/*
 * Turns the server's answer about a hero into a typed, read-only profile and asks for that answer
 * by user and hero id. An answer that is no JSON object becomes null instead of a profile. The
 * struct is filled wholly when it is constructed and holds no link to later changes of the hero.
 */
using System.Text.Json.Nodes;
using Containers;
using Utils.WebRequest;

namespace QMNet;

/// <summary>What everybody may see of a hero.</summary>
public readonly struct HeroProfile(JsonNode? hero, Func<JsonNode?, Equipment> parseThing)
{
    public readonly string userId = hero.Text("userId"), heroId = hero.Text("heroId"), name = hero.Text("name");
    public readonly string raceId = hero.Text("raceId"), classId = hero.Text("classId"), rankId = hero.Text("rankId");
    public readonly int level = hero.Int("level");
    /// <summary>Empty for those without a place in a clan; an application alone gives none.</summary>
    public readonly string clanId = hero.Child("clan").Text("roleId") == "" ? "" : hero.Child("clan").Text("clanId");
    /// <summary>
    /// Kept as it came, also when empty; clanId follows it, so a clan with an empty role leaves
    /// both empty.
    /// </summary>
    public readonly string clanRoleId = hero.Child("clan").Text("roleId");
    public readonly IReadOnlyDictionary<string, long> skills = hero.Fields("skills").ToDictionary(skill => skill.Key, skill => skill.Value.Long());
    /// <summary>
    /// The caller's parser makes the things, which spares the struct from knowing the stuff
    /// factory.
    /// </summary>
    public readonly Equipment[] equipment = [.. hero.Items("equipment").Select(parseThing)];
}

public static partial class HeroAPI
{
    /// <summary>Another player's hero.</summary>
    public static void RequestProfile(string userId, string heroId, Action<HeroProfile>? onSuccess, Action<string>? onFail, IStuffFactory stuffFactory) =>
        WebRequest.Get(ServerUrl.Http($"users/{userId}/heroes/{heroId}/profile")).Run(
            answer => answer is JsonObject ? new HeroProfile(answer, thing => Equipment.ParseFromJson(thing, stuffFactory)) : (HeroProfile?)null,
            profile => onSuccess?.Invoke(profile!.Value), onFail);
}
