using System.Text.Json.Nodes;
using ContentManagers;
using Player;
using QMNet;

namespace UI.Clans;

/// <summary>Fetches what the server remembers of the hero's clan, and adds what is pushed from then on.</summary>
public sealed class ClanLogController : ICatchUp
{
    private readonly IHeroStateHolder _heroState;
    private readonly IClanPrivilegesList _clanPrivileges;
    private readonly IContentAwaiter _content;
    private readonly INotifier _notifier;
    private readonly ClanLogData _clanLogData = new();
    private readonly Loading _loading = new();

    public ClanLogController(IHeroStateHolder heroState, IStateController state, IClanPrivilegesList clanPrivileges, IContentAwaiter content,
        INotifier notifier, IEventManager eventManager)
    {
        (_heroState, _clanPrivileges, _content, _notifier) = (heroState, clanPrivileges, content, notifier);
        _clanLogData.OnUpdate += () => View.Render(_clanLogData);
        foreach (var name in ClanLogData.EventNames) eventManager.AddClanHandler(name, Hear);
        state.OnClanUpdated += () =>
        {
            // Another role may know other things.
            if (heroState.Clan.PrevClanInfo == heroState.Clan.ClanInfo) return;
            Clear();
            Load();
        };
        // The lines are made of the rights and of the server's texts.
        clanPrivileges.OnLoad += Load;
        clanPrivileges.OnLoadFailed += Load;
        content.Ready(Load);
    }

    public ClanLogView View { get; } = new();

    private PlayerClanInfo Own => _heroState.Clan.ClanInfo;
    private bool CanRead => Own.IsInClan && _clanPrivileges.IsLoaded && _content.IsInitialized();

    /// <summary>Asks again for what could not be had.</summary>
    public void Refresh()
    {
        _clanPrivileges.Refresh();
        if (View.Error != "" && !_loading.IsUnderWay) Load();
    }

    /// <summary>Nobody has to wait for it.</summary>
    public void CatchUp(Action<bool> done)
    {
        Load();
        done(true);
    }

    private void Load()
    {
        var isNewest = _loading.Begin();
        View.Await(_clanPrivileges.Error == "", _clanPrivileges.Error);
        if (!CanRead)
        {
            _loading.End();
            return;
        }
        _clanLogData.SetClanPrivileges(_clanPrivileges.GetPrivileges(Own.RoleId));
        ClanAPI.RequestLog(Own.ClanId, answer =>
        {
            if (isNewest()) Take(answer);
        }, error =>
        {
            if (!isNewest()) return;
            View.Await(false, SayFailure(error));
            _notifier.Notify(View.Error);
        });
    }

    private void Take(JsonNode? answer)
    {
        var isWhole = _loading.End();
        if (answer == null) return;
        Clear();
        _clanLogData.ParseLog(answer);
        View.Await(false);
        if (!isWhole) Load();
    }

    /// <summary>Also while the stored log is on its way: should that fail, this is all there is.</summary>
    private void Hear(JsonNode message)
    {
        _loading.Hear();
        if (CanRead) _clanLogData.ParseEntry(message);
    }

    private void Clear()
    {
        _clanLogData.Clear();
        View.Clear();
    }
}
