using Player;

namespace UI.Clans;

/// <summary>Opens clans for everybody: the hero's own as its members see it, and others as they look from outside.</summary>
public sealed class ClanDispatcher : UIComponent
{
    private IHeroStateHolder _heroState = null!;
    private IClanController _clanController = null!;
    private Orders _questions = null!;

    /// <summary>What the hero can do about clans: look after its own, if it has one.</summary>
    public void OpenClanDialog()
    {
        if (_heroState.Clan.ClanInfo.IsInClan) UIManager.Push("clan_info_tab");
    }

    /// <summary>Any clan. It opens when the server has told of it.</summary>
    public void ShowInfoWindow(string clanId)
    {
        if (_heroState.Clan is { ClanInfo.IsInClan: true } own && own.IsMemberOf(clanId))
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

    private void Initialize(IHeroStateHolder heroState, IClanController clanController, IWarningMessage warningMessage)
    {
        (_heroState, _clanController) = (heroState, clanController);
        _questions = new(error => warningMessage.Show(SayFailure(error)));
        _questions.Changed += () => OuterToggler.Cover(_questions.IsWaiting);
    }
}
