using System.Text.Json.Nodes;
using QMNet;

namespace UI.Clans;

public delegate void OnVoidHandler();
public delegate void OnStringHandler(string value);
public delegate void OnClanMemberDataHandler(ClanMemberData member);
public delegate void OnClanRequestDataHandler(ClanRequestData request);
public delegate void OnSiegeUpdateHandler(SiegeAPI.SiegeUpdateInfo siege);
public delegate void GreetingEvent(Greeting greeting);
public delegate void ClanInfoHandler(ClanGeneralData clan);

/// <summary>The server knows them by these very names.</summary>
public enum ClanRoles { none, regular, vice, admin }

/// <summary>What stands over the lists of a clan.</summary>
/// <param name="CreationDate">In milliseconds since 1970.</param>
public readonly record struct ClanSimpleInfoData(
    string ClanId, string Title, string Description, int Level, int MembersCount, int Capacity, long CreationDate, int MaxGreetings, bool IsAutoAccept);

public readonly record struct ClanMemberData(string UserId, string HeroId, string Username, int Level, string Race, string ClassId, string RoleId)
{
    public ClanMemberData(ClanRequestData hero, string roleId)
        : this(hero.UserId, hero.HeroId, hero.Username, hero.Level, hero.Race, hero.ClassId, roleId) { }
}

/// <summary>A hero who asks to join.</summary>
public readonly record struct ClanRequestData(string UserId, string HeroId, string Username, int Level, string Race, string ClassId)
{
    public ClanRequestData(JsonNode? hero)
        : this(hero.Text("userId"), hero.Text("heroId"), hero.Text("name"), hero.Int("level"), hero.Text("raceId"), hero.Text("classId")) { }
}

/// <summary>One member has greeted another.</summary>
/// <param name="IsValid">Its gift still waits to be taken.</param>
public readonly record struct Greeting(string From, string To, bool IsValid)
{
    public Greeting(JsonNode? json) : this(json.Text("from"), json.Text("to"), !json.Bool("received")) { }
}

/// <summary>Whose profile is to be opened.</summary>
public readonly record struct HeroData(string UserId, string HeroId, string Name);
