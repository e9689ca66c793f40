/*
 * Holds what the clan's first page shows and does: the rows of members and requests, the
 * description, automatic acceptance, greetings and badges. Initialize creates the parts and must
 * run before anything else is used. ClanTabConnector calls the handlers as the clan changes; they
 * alter the list and mostly raise Changed, on which what stands around the list can be renewed.
 * ClanMainDialog calls Enter and Leave as the player comes and goes.
 */
using Engine.Painting;
using Player;
using QMStore;

namespace UI.Clans;

/// <summary>The first thing that members see of their clan: what it is, and who belongs to it.</summary>
public sealed class ClanTabContent : UIComponent
{
    /// <summary>
    /// Null until Initialize has run, like the other members that begin with null!.
    /// </summary>
    private IClanAccessChecker _access = null!;
    private IUserClanDataEmitter _clan = null!;
    private IClanContentAwaiter _content = null!;
    private PictureTable _pictures = null!;
    private ConfirmDialog _confirmDialog = null!;

    /// <summary>The player wants to know more of this hero.</summary>
    public event Action<ShortHeroProfile>? ProfileSelected;
    /// <summary>Whatever stands around the list may be different.</summary>
    internal event Action? Changed;
    /// <summary>The player looks at something else.</summary>
    internal event Action? Left;

    public UserClanData ClanData { get; private set; } = null!;
    public ClanItemsList MembersList { get; } = new();
    public ClanMemberOrders Orders { get; private set; } = null!;
    public ClanInfo Info { get; private set; } = null!;
    public ClanAutoAcceptController AutoAccept { get; private set; } = null!;
    public ClanGreetings Greetings { get; private set; } = null!;
    public ClanTabBadgeController RequestBadge { get; private set; } = null!;
    public ClanGreetBadge GreetBadge { get; private set; } = null!;
    public ClanTakeGreetingBadge TakeGreetingsBadge { get; private set; } = null!;
    /// <summary>All three.</summary>
    internal Badge News { get; } = new(BadgePulse.WhenItGrows);

    /// <summary>False while nothing is known of the clan that the hero is in now.</summary>
    public bool IsReady => _content.IsInitialized() && _clan.IsCurrent;
    /// <summary>Why not; empty while it may still come.</summary>
    public string Error => IsReady ? "" : _clan.Error != "" ? _clan.Error : _content.Error;
    /// <summary>
    /// Decides both whether requests get rows at all and whether the list can be narrowed to them.
    /// </summary>
    public bool CanFilter => _access.CanSeeRequests();

    /// <summary>Those who wait are counted only for whom they concern.</summary>
    public string MembersCount
    {
        get
        {
            // With 12 members and 3 requests the text is filled with 12 and "(+3)"; without
            // requests, or without the right to accept them, the second part is empty.
            var requests = _access.CanAcceptRequests() ? ClanData.GetRequests().Count : 0;
            return Say("clan.memberscount").Fill(ClanData.GetMembers().Count, requests > 0 ? $"(+{requests})" : "");
        }
    }

    /// <summary>All of it may be different.</summary>
    public void UpdateAllAccessableContent()
    {
        // While the clan is not ready the old rows stay in the list, and IsReady tells that they
        // do not count. Members come before requests, as the list keeps the order in which it is
        // filled.
        if (IsReady)
            MembersList.Fill([.. ClanData.GetMembers().Select(Orders.Make), .. CanFilter ? ClanData.GetRequests().Select(Orders.Make) : []]);
        Info.Update();
        AutoAccept.Update();
        Refresh();
    }

    internal Widget Make() => new ClanTabLayout(this, (ClanMainDialog)Parent!, _pictures).Root;

    /// <summary>What could not be had on the last visit is asked for again.</summary>
    internal void Enter()
    {
        _content.Refresh();
        Refresh();
    }

    internal void Leave()
    {
        _confirmDialog.Close();
        // Unlike CancelEdit this keeps a draft that the server did not take, so it is there again
        // on the next visit.
        Info.StopEdit();
        // Filter also drops the selection, so the page opens next time with all rows and none
        // chosen.
        MembersList.Filter(ClanItemType.None);
        Left?.Invoke();
        GreetBadge.SetActive(false);
        TakeGreetingsBadge.SetActive(false);
        Refresh();
    }

    internal void Refresh() => Changed?.Invoke();

    internal void OpenProfile()
    {
        // With no row chosen nothing happens.
        if (MembersList.SelectedItem?.HeroData is { } hero) ProfileSelected?.Invoke(new(hero.UserId, hero.HeroId, hero.Name));
    }

    internal void RequestAcceptionHandler(string heroId)
    {
        // Removed first, since AddItem would otherwise put the member in the place of the request.
        // As it is, the new row goes to the end and any selection is dropped.
        MembersList.Remove(heroId);
        // The clan data must already hold the new member when this is called: First throws if it
        // does not.
        MembersList.AddItem(Orders.Make(ClanData.GetMembers().First(member => member.HeroId == heroId)));
        Refresh();
    }

    internal void RequestAdditionHandler(ClanRequestData request)
    {
        // A second request of the same hero replaces its row, as AddItem goes by the hero's id.
        if (CanFilter) MembersList.AddItem(Orders.Make(request));
        Refresh();
    }

    internal void RemoveHandler(string heroId)
    {
        MembersList.Remove(heroId);
        Refresh();
    }

    internal void MemberUpdateHandler(ClanMemberData member)
    {
        // The row is changed in place, so it keeps its position and stays chosen if it was. It
        // raises its own Changed, and a hero without a row is passed over.
        if (MembersList.GetMember(member.HeroId) is { } row) Orders.Update(row, member);
    }

    private void Initialize(IHeroStateHolder heroState, IClanAccessChecker access, UserClanData clanData, IClanController clanController, IWarningMessage warningMessage,
        IStore store, IUserClanDataEmitter clan, IClanContentAwaiter content, PictureTable pictures,
        ClanTabBadgeController requestBadge, ClanGreetBadge greetBadge, ClanTakeGreetingBadge takeGreetingsBadge)
    {
        (_access, ClanData, _clan, _content, _pictures) = (access, clanData, clan, content, pictures);
        // The parts share this one window, so all their orders pass through the same Give, which
        // takes one at a time.
        var dialog = Object.Get<ClanMainDialog>()!;
        _confirmDialog = Object.Get<ConfirmDialog>()!;
        Orders = new(heroState, clanData, clanController, access, warningMessage, dialog, _confirmDialog);
        Greetings = new(heroState, clanData, clanController, warningMessage, store, dialog, _confirmDialog);
        (Info, AutoAccept) = (new(clanData, clanController, access, dialog), new(clanData, clanController, access, dialog));
        (RequestBadge, GreetBadge, TakeGreetingsBadge) = (requestBadge, greetBadge, takeGreetingsBadge);
        // ClanMainDialog puts this common badge on the page's tab.
        foreach (var badge in (Badge[])[requestBadge, greetBadge, takeGreetingsBadge]) News.AddChild(badge);
    }
}
