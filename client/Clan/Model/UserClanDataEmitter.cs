/*
 * Keeps UserClanData in step with the server in two ways: a load fetches the whole clan and
 * replaces what is held, and pushed events change it piece by piece. Loads start in the
 * constructor, when the hero's clan state changes, through Refresh and CatchUp, and from Take when
 * an answer may be stale. Handlers that change the data do so before they raise their event, so a
 * listener finds it changed already. The shared Loading object ties both ways together: it tells
 * overtaken answers apart and notes events that arrive during a load.
 */
using System.Text.Json.Nodes;
using Player;
using QMNet;

namespace UI.Clans;

/// <summary>
/// Loads the hero's clan and keeps it as the server has it. What happens to the hero itself, from being taken in to being sent
/// away, is told to the hero: then all is loaded anew, for others see other things.
/// </summary>
public sealed class UserClanDataEmitter : IUserClanDataEmitter, ICatchUp
{
    private readonly IHeroStateHolder _heroState;
    private readonly INotifier _notifier;
    private readonly IEventManager _network;
    private readonly UserClanData _clanData;
    private readonly Loading _loading = new();
    private bool _isListening;

    public UserClanDataEmitter(IHeroStateHolder heroState, INotifier notifier, IEventManager network, UserClanData clanData, IStateController stateController)
    {
        (_heroState, _notifier, _network, _clanData) = (heroState, notifier, network, clanData);
        Load();
        stateController.OnClanUpdated += CheckRole;
    }

    public event OnVoidHandler? OnLoad, OnLoadFailed, OnExit;
    public event OnStringHandler? OnTitleUpdate, OnDescriptionUpdate, OnRequestReject, OnRequestAccept, OnMemberRemove;
    public event OnSiegeUpdateHandler? OnSiegeUpdate;
    public event OnClanRequestDataHandler? OnRequestAdd;
    public event OnClanMemberDataHandler? OnMemberUpdate;
    public event GreetingEvent? OnGreetingUpdated, OnGreetingRemoved;
    public event Action<bool>? OnAutoAcceptUpdated;

    private PlayerClanInfo Own => _heroState.Clan.ClanInfo;
    public bool IsLoaded => _clanData.IsLoaded;
    public string Error { get; private set; } = "";
    /// <summary>
    /// False after the hero has left or moved, although the former clan is still held and IsLoaded
    /// stays true.
    /// </summary>
    public bool IsCurrent => IsLoaded && Own.IsInClan && Own.ClanId == _clanData.Info.ClanId;

    public void Refresh()
    {
        if ((!IsCurrent || Error != "") && !_loading.IsUnderWay) Load();
    }

    public void CatchUp(Action<bool> done) => Load(done);

    private void CheckRole()
    {
        var before = _heroState.Clan.PrevClanInfo;
        // An update that leaves the clan state as it was costs no load. Any difference while in a
        // clan, a new role too, fetches everything.
        if (Own == before) return;
        if (Own.IsInClan) Load();
        else if (before.IsInClan) OnExit?.Invoke();
    }

    private void Load(Action<bool>? done = null)
    {
        if (!Own.IsInClan)
        {
            // Without a clan there is nothing to fetch, so the caller is told at once.
            done?.Invoke(true);
            return;
        }
        // Comes before the request, so that an event pushed while the answer is on its way is
        // heard and marks the load as outdated.
        Listen();
        var isNewest = _loading.Begin();
        Error = "";
        ClanAPI.RequestClanInfo(Own.ClanId, answer =>
        {
            // If a second load began meanwhile, the first one's number 1 no longer equals the
            // newest, 2, and its answer is not taken in.
            if (isNewest()) Take(answer);
            done?.Invoke(true); // also without an answer: the player is told, and whoever looks asks again
        }, error =>
        {
            if (!isNewest()) return;
            Error = SayFailure(error);
            _notifier.Notify(Error);
            OnLoadFailed?.Invoke();
        });
    }

    private void Take(JsonNode? answer)
    {
        // Ends the load before the null check, so that an empty answer does not leave it under
        // way, and before the Load below, whose Begin clears the outdated mark.
        var isWhole = _loading.End();
        if (answer == null) return;
        _clanData.Init(answer);
        OnLoad?.Invoke();
        // The answer is shown first and fetched again afterwards. If a member was removed during
        // the load, the list may still hold that member until the second answer.
        if (!isWhole) Load();
    }

    /// <summary>From the first load on, and only once: the handlers stay.</summary>
    private void Listen()
    {
        if (_isListening) return;
        _isListening = true;
        On("TitleUpdated", m =>
        {
            _clanData.Info = _clanData.Info with { Title = m.Text("title") };
            OnTitleUpdate?.Invoke(_clanData.Info.Title);
        });
        On("DescriptionUpdated", m =>
        {
            _clanData.Info = _clanData.Info with { Description = m.Text("description") };
            OnDescriptionUpdate?.Invoke(_clanData.Info.Description);
        });
        On("IsAutoAcceptUpdated", m =>
        {
            _clanData.Info = _clanData.Info with { IsAutoAccept = m.Bool("value") };
            OnAutoAcceptUpdated?.Invoke(_clanData.Info.IsAutoAccept);
        });
        // Nothing is stored for a siege; the news is just passed on.
        On("SiegeUpdated", m => OnSiegeUpdate?.Invoke(new(m)));
        // Both names lead to one handler. A request that arrives twice replaces itself in the
        // list, since UserClanData looks for the hero's id first.
        On("RequestAddedExEx", AddRequest);
        On("RequestAddedLog", AddRequest);
        On("RequestAcceptedExEx", AcceptRequest);
        On("RequestRejected", RejectRequest);
        On("RequestRejectedEx", RejectRequest);
        On("MemberUpdated", UpdateMember);
        On("MemberUpdatedEx", UpdateMember);
        On("MemberRemoved", RemoveMember);
        On("MemberRemovedEx", RemoveMember);
        On("GreetingUpdated", m =>
        {
            var greeting = new Greeting(m.Child("greeting"));
            _clanData.UpdateGreeting(greeting);
            OnGreetingUpdated?.Invoke(greeting);
        });
        On("GreetingRemoved", m =>
        {
            var greeting = new Greeting(m.Child("greeting"));
            _clanData.RemoveGreeting(greeting);
            OnGreetingRemoved?.Invoke(greeting);
        });
        // Others follow the tasks; but an answer that is on its way may not know of these.
        foreach (var change in (string[])["Added", "Updated", "Removed"]) On($"ClanTask{change}", _ => { });
    }

    /// <summary>What comes before there is a clan to change will be in the first answer.</summary>
    private void On(string name, PacketHandler apply) => _network.AddClanHandler($"ClanEvents.{name}", message =>
    {
        // Stands before the check, so an event that is dropped because nothing is loaded yet still
        // causes another fetch.
        _loading.Hear();
        if (IsLoaded) apply(message);
    });

    private void AddRequest(JsonNode message)
    {
        var request = new ClanRequestData(message);
        _clanData.AddRequest(request);
        OnRequestAdd?.Invoke(request);
    }

    private void AcceptRequest(JsonNode message)
    {
        var request = new ClanRequestData(message);
        // The player's own entry comes through OnClanUpdated, which loads the whole clan.
        if (_heroState.Identity.IsPlayersHero(request.HeroId)) return;
        _clanData.AcceptRequest(request);
        OnRequestAccept?.Invoke(request.HeroId);
    }

    private void RejectRequest(JsonNode message)
    {
        _clanData.RemoveRequest(message.Text("heroId"));
        OnRequestReject?.Invoke(message.Text("heroId"));
    }

    private void UpdateMember(JsonNode message)
    {
        var id = message.Text("heroId");
        // The message is read for the id and the role; name, level and the rest come from the
        // member already held. The id is set again because an unknown hero yields a default
        // record, which UpdateMember then does not store.
        var member = _clanData.GetMembers().FirstOrDefault(m => m.HeroId == id) with { HeroId = id, RoleId = message.Text("roleId") };
        _clanData.UpdateMember(member);
        OnMemberUpdate?.Invoke(member);
    }

    private void RemoveMember(JsonNode message)
    {
        // This also renews the member count, so listeners see list and count agree.
        _clanData.RemoveMember(message.Text("heroId"));
        OnMemberRemove?.Invoke(message.Text("heroId"));
    }
}
