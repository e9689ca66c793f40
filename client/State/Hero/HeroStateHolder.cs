using System.Text.Json.Nodes;
using QMNet;

namespace Player;

/// <summary>Who the played hero is, how far it has come, where it stands and to which clan it belongs.</summary>
public interface IHeroStateHolder
{
    Stats Stats { get; set; }
    /// <summary>Empty until the server has told where the hero is.</summary>
    Location Location { get; set; }
    Identity Identity { get; set; }
    Clan Clan { get; set; }
}

public sealed class HeroStateHolder : IHeroStateHolder
{
    public HeroStateHolder()
    {
        var hero = HeroAPI.PlayerJSON;
        Stats = new()
        {
            RankId = hero.Text("rankId"),
            Level = hero.Int("level"),
            ManaValue = hero.Int("mana"),
            ShieldDuration = hero.Long("shieldDuration"),
            ExperienceLower = hero.Long("lowerLevelBound"),
            ExperienceUpper = hero.Long("upperLevelBound"),
            Experience = hero.Long("experience"),
        };
        Identity = new(hero.Text("regionId"), hero.Text("name"), hero.Text("raceId"), hero.Text("classId"), hero.Text("userId"), hero.Text("heroId"));
        Clan.ClanInfo = new(hero.Child("clan"));
    }

    public Stats Stats { get; set; }
    public Location Location { get; set; } = new();
    public Identity Identity { get; set; }
    public Clan Clan { get; set; } = new();
}

public sealed record Stats
{
    public string RankId { get; init; } = "";
    public int Level { get; init; }
    public int ManaValue { get; init; }
    /// <summary>Milliseconds for which nobody may attack the hero on the map.</summary>
    public long ShieldDuration { get; init; }
    /// <summary>The experience with which the level began and with which it ends.</summary>
    public long ExperienceLower { get; init; }
    public long ExperienceUpper { get; init; }
    public long Experience { get; init; }
}

public sealed record Identity(string RegionId, string Nickname, string Race, string ClassId, string UserId, string HeroId)
{
    /// <summary>The hero that every account plays the tutorial with.</summary>
    public bool IsSuperHero => Race == "super-hero";
    public bool IsPlayer(string userId) => userId == UserId;
    public bool IsPlayersHero(string heroId) => heroId == HeroId;
}

/// <param name="CityId">Empty outside of cities.</param>
public sealed record Location(string LocationId = "", string CityId = "")
{
    public bool IsInCity => !string.IsNullOrEmpty(CityId);
}

/// <summary>The clan that the hero belongs to, or has asked to take it in.</summary>
public sealed record PlayerClanInfo(string ClanId = "", string RoleId = PlayerClanInfo.NoRole)
{
    private const string NoRole = "none";

    public PlayerClanInfo(JsonNode? clan) : this(clan.Text("clanId"), clan.Text("clanId") == "" || clan.Text("roleId") == "" ? NoRole : clan.Text("roleId")) { }

    public bool IsInClan => RoleId != NoRole;
    public bool IsAdmin => RoleId == "admin";
    public bool IsRequest => ClanId != "" && !IsInClan;
}

public sealed class Clan
{
    public PlayerClanInfo ClanInfo
    {
        get;
        set => (PrevClanInfo, field) = (field, value);
    } = new();

    /// <summary>As it was before the last change.</summary>
    public PlayerClanInfo PrevClanInfo { get; set; } = new();

    /// <summary>True also while the clan has not answered the hero's request.</summary>
    public bool IsMemberOf(string clanId) => ClanInfo.ClanId == clanId;
}
