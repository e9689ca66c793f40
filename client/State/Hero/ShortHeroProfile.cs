using System.Text.Json.Nodes;
using QMNet;

/// <summary>Another player's hero, as far as a line about it needs.</summary>
/// <param name="ClassId">Empty while the hero has no class.</param>
public sealed record ShortHeroProfile(string UserId, string HeroId, string Name, string RaceId, string ClassId, string RankId, int Level)
{
    public ShortHeroProfile(JsonNode? hero) : this(
        hero.Text("userId"), hero.Text("heroId"), hero.Text("name"), hero.Text("raceId"), hero.Text("classId"), hero.Text("rankId"), hero.Int("level")) { }

    /// <summary>All that a chat line tells of its author.</summary>
    public ShortHeroProfile(string userId, string heroId, string heroName) : this(userId, heroId, heroName, "", "", "", 1) { }

    public ShortHeroProfile(HeroProfile hero) : this(hero.userId, hero.heroId, hero.name, hero.raceId, hero.classId, hero.rankId, hero.level) { }

    public string HeroPortraitId => RaceId + ClassId;
}
