using Player;
using Utils.WebRequest;

namespace UI.Clans;

/// <summary>The window of the hero's clan. Only members have a button for it.</summary>
public sealed class ClanMainDialog : TabbedDialog
{
    private IClanPrivilegesList _privileges = null!;
    private IUserClanDataEmitter _clan = null!;
    private IClanStorageEmitter _storages = null!;
    private bool _isOpen;

    protected override string Title => Say("clan.title");

    protected internal override void Open()
    {
        _isOpen = true;
        // One failure at the beginning must not close the clan for the whole visit.
        _privileges.Refresh();
        _clan.Refresh();
        _storages.Refresh();
        base.Open();
    }

    protected internal override void Close()
    {
        _isOpen = false;
        base.Close();
    }

    /// <summary>For the orders of its pages, one at a time. Refusals are told by whom they are given to.</summary>
    internal bool Give(Func<IAsyncOperation> order) => Order((done, _) => order().OnComplete(done));

    /// <summary>The hero is no member any more: what it has opened here concerns it no longer.</summary>
    internal void GiveUp()
    {
        if (_isOpen) UIManager.Close();
    }

    private void Initialize(Doors doors, IHeroStateHolder heroState, IStateController state, IClanPrivilegesList privileges, IUserClanDataEmitter clan, IClanStorageEmitter storages)
    {
        (_privileges, _clan, _storages) = (privileges, clan, storages);
        var home = Object.Get<ClanTabContent>()!;
        AddPage(new("home", Say("clan.members"), home.Make) { News = home.News, Leave = home.Leave }, home);
        var door = doors.Add("clan", () => UIManager.Push("clan_info_tab"), News);
        Offer();
        While(() => state.OnClanUpdated += Offer, () => state.OnClanUpdated -= Offer);

        void Offer() => door.IsOffered = heroState.Clan.ClanInfo.IsInClan;
    }
}
