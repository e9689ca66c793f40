using System.Text.Json.Nodes;
using Tasks;

namespace UI.Clans;

/// <summary>The hero's own clan as the server last told of it. It stays after the hero has left, until another one is loaded.</summary>
public sealed class UserClanData
{
    private const long CreationPrice = 799;

    private ClanGeneralData _data = new(null);

    public bool IsLoaded { get; private set; }
    public ClanSimpleInfoData Info { get => _data.Info; set => _data.Info = value; }

    public void Init(JsonNode json) => (_data, IsLoaded) = (new(json), true);

    public IReadOnlyList<ClanMemberData> GetMembers() => _data.MembersData;
    public IReadOnlyList<ClanRequestData> GetRequests() => _data.RequestsData;
    public IReadOnlyList<ClanTask> GetTasks() => _data.Tasks;

    public void AddMember(ClanMemberData member)
    {
        Put(_data.MembersData, member, m => m.HeroId == member.HeroId);
        CountMembers();
    }

    public void RemoveMember(string heroId)
    {
        _data.MembersData.RemoveAll(m => m.HeroId == heroId);
        CountMembers();
    }

    /// <summary>Changes nobody who is not in the list.</summary>
    public void UpdateMember(ClanMemberData member)
    {
        if (_data.MembersData.FindIndex(m => m.HeroId == member.HeroId) is >= 0 and var place) _data.MembersData[place] = member;
    }

    public void AddRequest(ClanRequestData request) => Put(_data.RequestsData, request, r => r.HeroId == request.HeroId);
    public void RemoveRequest(string heroId) => _data.RequestsData.RemoveAll(r => r.HeroId == heroId);

    public void AcceptRequest(ClanRequestData request)
    {
        RemoveRequest(request.HeroId);
        AddMember(new(request, nameof(ClanRoles.regular)));
    }

    /// <summary>How many members that hero may still greet today. Greetings count also after their gift was taken.</summary>
    public int GetAvailableGreetings(string heroId) => Math.Max(0, Info.MaxGreetings - _data.Greetings.Count(g => g.From == heroId));
    /// <summary>How many gifts wait for that hero.</summary>
    public int GetGreetingsFor(string heroId) => _data.Greetings.Count(g => g.To == heroId && g.IsValid);
    public bool HasGreetingFor(string from, string to) => _data.Greetings.Exists(g => (g.From, g.To) == (from, to));
    public void UpdateGreeting(Greeting greeting) => Put(_data.Greetings, greeting, g => (g.From, g.To) == (greeting.From, greeting.To));
    public void RemoveGreeting(Greeting greeting) => _data.Greetings.RemoveAll(g => (g.From, g.To) == (greeting.From, greeting.To));

    /// <summary>Who has greeted that hero since the last gifts were taken, as far as they are still members.</summary>
    public IEnumerable<string> GetGreetedHeroesNames(string targetHeroId) =>
        from greeting in _data.Greetings
        where greeting.To == targetHeroId && greeting.IsValid
        let name = _data.MembersData.Find(m => m.HeroId == greeting.From).Username
        where !string.IsNullOrEmpty(name)
        select name;

    /// <summary>In crystals.</summary>
    public long GetClanCreationPrice() => CreationPrice;

    private void CountMembers() => Info = Info with { MembersCount = _data.MembersData.Count };

    /// <summary>In the place of the one that it replaces, or at the end.</summary>
    private static void Put<T>(List<T> list, T item, Predicate<T> isSame)
    {
        if (list.FindIndex(isSame) is >= 0 and var place) list[place] = item;
        else list.Add(item);
    }
}
