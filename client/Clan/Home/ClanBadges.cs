using Player;

namespace UI.Clans;

/// <summary>Counts something of the clan anew whenever the clan changes; for heroes without one there is nothing to count.</summary>
public abstract class ClanBadge : Badge
{
    private readonly IUserClanDataEmitter _clan;

    protected ClanBadge(IUserClanDataEmitter clan, IHeroStateHolder heroState) : base(BadgePulse.WhenItGrows)
    {
        (_clan, HeroState) = (clan, heroState);
        clan.OnLoad += Recount;
        clan.OnExit += Recount;
    }

    protected IHeroStateHolder HeroState { get; }
    protected abstract int Counted { get; }
    protected void Recount() => Count = _clan.IsCurrent ? Math.Max(0, Counted) : 0;
}

/// <summary>Heroes who ask to join, for those who can answer them.</summary>
public sealed class ClanTabBadgeController : ClanBadge
{
    private readonly UserClanData _clanData;
    private readonly IClanAccessChecker _access;

    public ClanTabBadgeController(IHeroStateHolder heroState, IUserClanDataEmitter clan, UserClanData clanData, IClanAccessChecker access, IClanPrivilegesList privileges)
        : base(clan, heroState)
    {
        (_clanData, _access) = (clanData, access);
        privileges.OnLoad += Recount;
        clan.OnRequestAdd += _ => Recount();
        clan.OnRequestAccept += _ => Recount();
        clan.OnRequestReject += _ => Recount();
    }

    protected override int Counted => _access.CanSeeRequests() ? _clanData.GetRequests().Count : 0;
}

/// <summary>Greetings whose gifts wait for the hero.</summary>
public sealed class ClanTakeGreetingBadge : ClanBadge
{
    private readonly UserClanData _clanData;

    public ClanTakeGreetingBadge(IHeroStateHolder heroState, IUserClanDataEmitter clan, UserClanData clanData) : base(clan, heroState)
    {
        _clanData = clanData;
        clan.OnGreetingUpdated += _ => Recount();
        clan.OnGreetingRemoved += _ => Recount();
    }

    protected override int Counted => _clanData.GetGreetingsFor(HeroState.Identity.HeroId);
}

/// <summary>Members whom the hero can still greet today.</summary>
public sealed class ClanGreetBadge : ClanBadge
{
    private readonly UserClanData _clanData;

    public ClanGreetBadge(IHeroStateHolder heroState, IUserClanDataEmitter clan, UserClanData clanData) : base(clan, heroState)
    {
        _clanData = clanData;
        clan.OnRequestAccept += _ => Recount();
        clan.OnMemberRemove += _ => Recount();
        clan.OnGreetingUpdated += _ => Recount();
        clan.OnGreetingRemoved += _ => Recount();
    }

    protected override int Counted => GetPossibleGreetCount();

    /// <summary>In a small clan there are fewer others than greetings.</summary>
    private int GetPossibleGreetCount()
    {
        var available = _clanData.GetAvailableGreetings(HeroState.Identity.HeroId);
        return Math.Min(available + _clanData.GetMembers().Count - _clanData.Info.MaxGreetings - 1, available);
    }
}
