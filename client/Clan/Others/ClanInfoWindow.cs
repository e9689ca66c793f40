using Engine.Painting;
using Engine.Widgets;
using Player;

namespace UI.Clans;

/// <summary>A clan as it looks from outside. A hero without one can ask it to join.</summary>
public sealed class ClanInfoWindow : UIDialog
{
    private IHeroStateHolder _heroState = null!;
    private IClanController _clanController = null!;
    private IWarningMessage _warningMessage = null!;
    private INotifier _notifier = null!;
    private PictureTable _pictures = null!;
    private WindowFrame? _frame;
    /// <summary>An order was given, and what comes of it is still to be told.</summary>
    private bool _isAwaiting;

    /// <summary>Another clan is shown.</summary>
    internal event Action? Shown;
    /// <summary>The hero stands differently to it.</summary>
    internal event Action? Changed;
    /// <summary>The player wants to know more of this hero.</summary>
    public event Action<ShortHeroProfile>? ProfileSelected;

    public ClanGeneralData Clan { get; private set; } = new(null);
    /// <summary>The hero has asked this clan, and can take that back.</summary>
    public bool IsAsked => _heroState.Clan.ClanInfo is { IsRequest: true, ClanId: var id } && id == Clan.Info.ClanId;
    public bool CanAsk => !_heroState.Clan.ClanInfo.IsInClan && !_isAwaiting;

    protected internal override WindowFrame Frame => _frame ??= ClanInfoLayout.Make(this, _pictures);

    /// <param name="clan">Without members it exists no longer.</param>
    public void Show(ClanGeneralData clan)
    {
        if (clan.MembersData.Count == 0)
        {
            _warningMessage.Show(Say("clan.not-exists"));
            return;
        }
        (Clan, _isAwaiting) = (clan, false);
        Shown?.Invoke();
        Changed?.Invoke();
        PushWindow();
    }

    /// <summary>Asks to join, or no longer.</summary>
    internal void Request()
    {
        if (!CanAsk || !Order(refused => IsAsked ? _clanController.RejectMyClanRequest(refused) : _clanController.SendClanRequest(Clan.Info.ClanId, refused))) return;
        _isAwaiting = true;
        Changed?.Invoke();
    }

    internal void OpenProfile(ClanMemberData hero) => ProfileSelected?.Invoke(new(hero.UserId, hero.HeroId, hero.Username));

    protected override void Refuse(string error)
    {
        base.Refuse(error);
        EndAwaiting();
    }

    private void ClanUpdateHandler()
    {
        // Nobody else tells the hero that it was turned down. With a broken line it may be so before it was heard that it has asked.
        var (before, now) = (_heroState.Clan.PrevClanInfo, _heroState.Clan.ClanInfo);
        var isRefused = _isAwaiting ? before.ClanId == "" && !Busy.IsBusy : before.IsRequest;
        if (isRefused && now.ClanId == "") _notifier.Notify(Say("clan.refused"));
        EndAwaiting();
    }

    private void EndAwaiting()
    {
        _isAwaiting = false;
        Changed?.Invoke();
    }

    private void Initialize(IHeroStateHolder heroState, IStateController state, IClanController clanController, IWarningMessage warningMessage, INotifier notifier, PictureTable pictures)
    {
        (_heroState, _clanController, _warningMessage, _notifier, _pictures) = (heroState, clanController, warningMessage, notifier, pictures);
        state.OnClanUpdated += ClanUpdateHandler;
    }
}
