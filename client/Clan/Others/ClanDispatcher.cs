using ContentManagers;
using Player;

namespace UI.Clans;

/// <summary>
/// Opens clans for everybody: the hero's own as its members see it, others as they look from outside, and for heroes without
/// one the way to it. Who has found a clan is congratulated.
/// </summary>
public sealed class ClanDispatcher : UIComponent
{
    private IHeroStateHolder _heroState = null!;
    private IClanController _clanController = null!;
    private Orders _questions = null!;
    private Doors _doors = null!;
    private Door? _door;
    private LevelDependentRestrictor? _gate;

    private PlayerClanInfo Own => _heroState.Clan.ClanInfo;

    /// <summary>While a clan has not answered the hero's request, it may still look for another.</summary>
    public void OpenClanDialog() => UIManager.Push(Own.IsInClan ? "clan_info_tab" : "no_clan_dialog");

    /// <summary>Any clan. It opens when the server has told of it.</summary>
    public void ShowInfoWindow(string clanId)
    {
        if (Own.IsInClan && Own.ClanId == clanId)
        {
            OpenClanDialog();
            return;
        }
        // Whoever was asked for before is no longer wanted.
        _questions.BeginVisit();
        _questions.Ask<ClanGeneralData>((found, failed) => _clanController.RequestClanInfo(clanId, clan => found(clan), failed), UIManager.GetComponent<ClanInfoWindow>()!.Show);
    }

    /// <summary>A battle hides it: then no window may open.</summary>
    protected override void OnDisable() => _questions.BeginVisit();

    protected override void OnStart()
    {
        Object.Get<OkDialog>()!.Interrupted += AwaitCongratulation;
        _door = _doors.Add("clan", OpenClanDialog, UIManager.GetComponent<ClanMainDialog>()!.News);
        Offer();
    }

    private void Initialize(IHeroStateHolder heroState, IStateController state, IClanController clanController, IWarningMessage warningMessage, LevelGates gates, Doors doors)
    {
        (_heroState, _clanController, _gate, _doors) = (heroState, clanController, gates.Find("clans"), doors);
        _questions = new(error => warningMessage.Show(SayFailure(error)));
        _questions.Changed += () => OuterToggler.Cover(_questions.IsWaiting);
        state.OnClanUpdated += ClanUpdateHandler;
        state.OnLevelUpped += Offer;
    }

    /// <summary>Whoever was taken in early keeps the way to his clan. The hero of the tutorial is gone too soon for one.</summary>
    private void Offer() => _door?.IsOffered = Own.IsInClan || !_heroState.Identity.IsSuperHero && _gate?.IsAvailable(_heroState) != false;

    private void ClanUpdateHandler()
    {
        Offer();
        if (!Own.IsInClan || _heroState.Clan.PrevClanInfo.IsInClan) return;
        // Nobody needs to look for a clan any more.
        if (UIManager.GetCurrentDialog() is NoClanDialog or ClanCreationDialog)
        {
            UIManager.Close();
            if (Own.IsAdmin) OpenClanDialog();
        }
        UIManager.Leave(UIManager.GetComponent<NoClanDialog>()!);
        UIManager.Leave(UIManager.GetComponent<ClanCreationDialog>()!);
        AwaitCongratulation();
    }

    private void AwaitCongratulation() => UIManager.GetComponent<Occasions>()?.Await(this, open: Congratulate);

    private void Congratulate()
    {
        if (Own.IsInClan) Object.Get<OkDialog>()!.Show(Say("clan.congrat.header"), Say(Own.IsAdmin ? "clan.admin.congrat" : "clan.congrat"));
    }
}
