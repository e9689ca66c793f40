using System.Globalization;
using Engine.Widgets;
using Player;
using QMNet.Analytics;

namespace UI.Clans;

/// <summary>A hero without a clan founds one, for crystals.</summary>
public sealed class ClanCreationDialog : UIDialog
{
    private const int titleMinLength = 3;
    internal const int titleMaxLength = 20;

    private IHeroStateHolder _heroState = null!;
    private IHeroResources _heroResources = null!;
    private IClanController _clanController = null!;
    private IWarningMessage _warningMessage = null!;
    private WindowFrame? _frame;

    /// <summary>The player has come, or has more crystals or less.</summary>
    internal event Action? Changed;

    /// <summary>The hero has a clan, so what was written for one is done with.</summary>
    internal event Action? Settled;

    public long Price { get; private set; }
    public bool CanPay => _heroResources.HasEnoughResource("crystal", Price);

    protected internal override WindowFrame Frame => _frame ??= ClanCreationLayout.Make(this);

    /// <summary>A number is no title: it could be taken for the id of a clan.</summary>
    public static bool IsTitle(string title) => title.Trim() is { Length: >= titleMinLength and <= titleMaxLength } name
        && !(name.Any(char.IsDigit) && float.TryParse(name, NumberStyles.Float | NumberStyles.AllowThousands, CultureInfo.InvariantCulture, out _));

    internal void Create(string title, string description)
    {
        if (!IsTitle(title)) return;
        if (!CanPay)
        {
            _warningMessage.Show(Say("clan.creation-crystal-error"));
            return;
        }
        Order((taken, refused) => _clanController.CreateClan(title.Trim(), description.Trim(), () =>
        {
            Purchases.Tell("create-clan", Price, title.Trim());
            taken();
        }, refused), () =>
        {
            UIManager.Close();
            UIManager.Push("clan");
        });
    }

    protected internal override void Open() => Changed?.Invoke();

    /// <summary>Only the answer was lost when the hero has a clan by now.</summary>
    protected override void Refuse(string error)
    {
        if (!_heroState.Clan.ClanInfo.IsInClan) base.Refuse(error);
    }

    private void Initialize(IHeroStateHolder heroState, IHeroResources heroResources, IStateController state,
        IClanController clanController, UserClanData clanData, IWarningMessage warningMessage, IMiscController misc)
    {
        (_heroState, _heroResources, _clanController, _warningMessage) = (heroState, heroResources, clanController, warningMessage);
        Price = clanData.GetClanCreationPrice();
        misc.OnCrystalUpdated += () => Changed?.Invoke();
        state.OnClanUpdated += () => { if (_heroState.Clan.ClanInfo.IsInClan) Settled?.Invoke(); };
    }
}
