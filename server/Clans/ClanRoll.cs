using Practice.Doors;
using Practice.Heroes;
using Practice.Lines;
using Practice.Saves;

namespace Practice.Clans;

/// <summary>The only writer of who belongs to which clan. Each change is told to the members as it is made, and to whom it concerns.</summary>
internal sealed class ClanRoll : IService
{
    private const string Leader = "admin";

    private readonly Store _store;
    private readonly EventBus _bus;
    private readonly People _people;
    private readonly ClanPlan _plan = World.Read<ClanPlan>("clans.json");
    private readonly Register _register;

    public ClanRoll(Store store, EventBus bus, People people)
    {
        (_store, _bus, _people, _register) = (store, bus, people, store.Shared.Of<Register>("clans"));
        foreach (var plan in _plan.Clans.Where(plan => _register.Founded.Add(plan.Id) && _register.All.TrueForAll(clan => clan.Id != plan.Id))) _register.All.Add(plan.Found(people));
        foreach (var clan in _register.All.ToArray()) ForgetDeleted(clan);
    }

    /// <summary>A hero wants to join, and nobody has decided yet.</summary>
    public event Action<Clan, Hero>? Asked;

    public IReadOnlyList<ClanRole> Roles => _plan.Roles;

    public IReadOnlyList<Clan> All => _register.All;

    /// <summary>Null when there is no such clan, or no more.</summary>
    public Clan? FindClan(string id) => _register.All.Find(clan => clan.Id == id);

    public Clan Get(string id) => FindClan(id) ?? throw new Refusal("clan.unknown", "There is no such clan.", 404);

    /// <summary>The clans of "clans.json", also when players have disbanded them.</summary>
    public void Found() =>
        _register.All.AddRange(_plan.Clans.Where(plan => _register.All.TrueForAll(clan => clan.Id != plan.Id)).Select(plan => plan.Found(_people)));

    /// <summary>Its founder leads it.</summary>
    public void Found(string title, string description, Hero founder)
    {
        Withdraw(founder);
        Clan clan = new() { Id = Store.NewId("clan"), Title = title, Description = description };
        clan.Members.Add(founder.Id, Leader);
        _register.All.Add(clan);
        TellHero(founder);
        _store.Touch();
    }

    /// <summary>From which level on the people of this clan take in heroes by themselves; null when they wait for a player to decide.</summary>
    public int? TakesFrom(Clan clan) => Array.Find(_plan.Clans, plan => plan.Id == clan.Id)?.TakesFrom;

    /// <summary>The clan that the hero is in, or has asked to take it in.</summary>
    public Clan? Of(Hero hero) => _register.All.Find(clan => clan.Members.ContainsKey(hero.Id) || clan.Requests.Contains(hero.Id));

    /// <summary>The clan that has taken the hero in.</summary>
    public Clan? HomeOf(Hero hero) => _register.All.Find(clan => clan.Members.ContainsKey(hero.Id));

    /// <summary>A hero whom a player plays, whether he is here or not.</summary>
    public bool IsPlayers(string hero) => _store.FindHero(hero) is { } found && !_store.OwnerOf(found).IsScripted;

    /// <summary>As clients read it: without a role it is only asked for.</summary>
    public object Shown(Hero hero) => Of(hero) is { } clan
        ? new { clanId = clan.Id, roleId = clan.Members.GetValueOrDefault(hero.Id) ?? "" }
        : new { clanId = "", roleId = "" };

    public bool May(Clan clan, Hero hero, string privilege) =>
        clan.Members.TryGetValue(hero.Id, out var role) && Roles.Any(r => r.RoleId == role && r.Privileges.Contains(privilege));

    public void Check(Clan clan, Hero hero, string privilege)
    {
        if (!May(clan, hero, privilege)) throw new Refusal("clan.role", "The clan does not let this hero do that.", 403);
    }

    /// <summary>Members have to leave their clan before they turn to another.</summary>
    public void CheckFree(Hero hero)
    {
        if (HomeOf(hero) != null) throw new Refusal("clan.taken", "This hero has a clan already.");
    }

    /// <summary>Asks to join; a clan that takes in everybody answers at once.</summary>
    public void Ask(Clan clan, Hero hero)
    {
        CheckFree(hero);
        CheckRoom(clan);
        Withdraw(hero);
        if (clan.IsAutoAccept)
        {
            TakeIn(clan, hero);
            return;
        }
        clan.Requests.Add(hero.Id);
        Tell(clan, "RequestAddedLog", Card(hero, hero));
        TellHero(hero);
        Asked?.Invoke(clan, hero);
    }

    public void TakeIn(Clan clan, Hero hero, Hero? by = null, string role = "regular")
    {
        CheckRoom(clan);
        clan.Requests.Remove(hero.Id);
        clan.Members.Add(hero.Id, role);
        // The one tells who it is, the other who has decided it.
        Tell(clan, "RequestAcceptedExEx", Card(hero));
        Tell(clan, "RequestAcceptedEx", Named(hero, by));
        TellHero(hero);
    }

    public void Reject(Clan clan, Hero hero, Hero by)
    {
        if (!clan.Requests.Remove(hero.Id)) throw new Refusal("clan.request", "This hero does not ask to join any more.");
        Tell(clan, "RequestRejectedEx", Named(hero, by));
        TellHero(hero);
    }

    public void Remove(Clan clan, Hero hero, Hero by)
    {
        if (!clan.Members.ContainsKey(hero.Id)) throw new Refusal("clan.member", "This hero is not in the clan any more.");
        if (clan.Members.Count == 1)
        {
            Disband(clan);
            return;
        }
        if (HeirOf(clan, hero.Id) is { } heir) SetRole(clan, _store.FindHero(heir)!, Leader, hero);
        clan.Members.Remove(hero.Id);
        Tell(clan, "MemberRemovedEx", Named(hero, by));
        TellHero(hero);
    }

    /// <summary>The hero belongs to no clan any more, whether it was in one or only asked.</summary>
    public void Part(Hero hero)
    {
        if (HomeOf(hero) is { } clan) Remove(clan, hero, hero);
        else Withdraw(hero);
    }

    public void SetRole(Clan clan, Hero hero, string role, Hero by)
    {
        if (!clan.Members.ContainsKey(hero.Id)) throw new Refusal("clan.member", "This hero is not in the clan any more.");
        if (Roles.All(r => r.RoleId != role)) throw new Refusal("clan.role.unknown", "There is no such role.");
        clan.Members[hero.Id] = role;
        Tell(clan, "MemberUpdatedEx", Named(hero, by, role));
        TellHero(hero);
    }

    public void Disband(Clan clan)
    {
        _register.All.Remove(clan);
        _store.Touch();
        foreach (var id in clan.Members.Keys.Concat(clan.Requests))
            if (_store.FindHero(id) is { } hero) TellHero(hero);
    }

    /// <summary>To all members who are here, and to the others when they read of the clan's past.</summary>
    /// <param name="group">"CityEvents" for what the clan does in the hall of a city.</param>
    public void Tell(Clan clan, string type, object fields, string group = "ClanEvents")
    {
        var message = Json.Named($"{group}.{type}", fields);
        clan.Past.Write(message);
        var text = message.ToJsonString(Json.Options);
        foreach (var line in _bus.Lines.Where(line => clan.Members.ContainsKey(line.Hero.Id)).ToArray()) line.Send(text);
        _store.Touch();
    }

    /// <summary>As lists of heroes and the events about them show one.</summary>
    public object Card(Hero hero, Hero? by = null) => new
    {
        userId = _store.OwnerOf(hero).Id, heroId = hero.Id, hero.Name, hero.Level, hero.RaceId, hero.ClassId,
        heroName = by == null ? null : hero.Name, actorHeroName = by?.Name, actorUserId = by == null ? null : _store.OwnerOf(by).Id,
    };

    /// <param name="by">Without anybody it was the clan's own rule.</param>
    private object Named(Hero hero, Hero? by, string? role = null) => new
    {
        userId = _store.OwnerOf(hero).Id, heroId = hero.Id, heroName = hero.Name, roleId = role,
        actorUserId = by == null ? null : _store.OwnerOf(by).Id, actorHeroName = by?.Name,
    };

    /// <summary>Who leads the clan when this member does no more: the highest of the others. Null where somebody else does.</summary>
    private string? HeirOf(Clan clan, string leaver)
    {
        var others = clan.Members.Where(member => member.Key != leaver).ToArray();
        return Array.Exists(others, member => member.Value == Leader) ? null : others.MaxBy(member => Roles.FirstOrDefault(role => role.RoleId == member.Value)?.Level).Key;
    }

    /// <summary>Heroes who were deleted used to stay in their clans.</summary>
    private void ForgetDeleted(Clan clan)
    {
        clan.Requests.RemoveAll(hero => _store.FindHero(hero) == null);
        foreach (var gone in clan.Members.Keys.Where(hero => _store.FindHero(hero) == null).ToArray()) clan.Members.Remove(gone);
        if (clan.Members.Count == 0) _register.All.Remove(clan);
        else if (HeirOf(clan, "") is { } heir) clan.Members[heir] = Leader;
    }

    private static void CheckRoom(Clan clan)
    {
        if (clan.Members.Count >= Clan.Capacity) throw new Refusal("clan.full", "This clan has no room.");
    }

    /// <summary>A hero asks one clan at a time. It hears itself only of what comes next.</summary>
    private void Withdraw(Hero hero)
    {
        if (Of(hero) is not { } asked) return;
        asked.Requests.Remove(hero.Id);
        Tell(asked, "RequestRejectedEx", Named(hero, hero));
    }

    private void TellHero(Hero hero) => _bus.Send(hero, "HeroEvents.ClanUpdated", new { clan = Shown(hero) });

    private sealed class Register
    {
        /// <summary>Clans of "clans.json" that this world has, or has had.</summary>
        public HashSet<string> Founded { get; init; } = [];

        public List<Clan> All { get; init; } = [];
    }
}
