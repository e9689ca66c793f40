using System.Collections;
using Engine.Loop;
using Engine.Widgets;
using Player;
using QMNet;
using QMNet.Analytics;
using QMResources;
using StrategicalMap;
using UI;
using static ResourceHolderFormat;

namespace Quillmere.Battle;

/// <summary>Both armies with their losses, and what the hero has lost. For crystals the fallen come back.</summary>
public sealed class BattleResultStatistics : BattleWindow
{
    private readonly Orders _orders;
    private BattleModel battleModel = null!;
    private IWarningMessage warningMessage = null!;
    private Dictionary<string, int> _reserve = null!;
    private IHeroStateHolder heroState = null!;
    private WindowFrame? _frame;
    private Attacks _attacks = null!;
    private Routine? _closing;
    private float _showtime;

    public BattleResultStatistics() => _orders = new(error => Project.Get<INotifier>().Notify(SayFailure(error)));

    public event Action? OnDialogClose;

    internal BattleResult Result { get; private set; } = null!;
    internal StatisticsInfo Info { get; private set; } = null!;
    /// <summary>Who has fled, fought for honour or is still learning gets nobody back.</summary>
    internal bool CanResurrect { get; private set; }
    internal IEnumerable<ResourceValueTuple> LostResources =>
        from resource in Result.resources where resource.Level < 0 && resource.Id != "luck" select new ResourceValueTuple(resource.Id, -resource.Level);
    internal Busy Busy => _orders.Busy;
    internal BattlerUnits Units { get; private set; } = null!;
    internal ItemRenderer Renderer { get; private set; } = null!;

    protected override WindowFrame Frame => _frame ??= BattleResultLayout.Statistics(this);
    protected override bool ClosesBeside => false;

    private void Initialize(BattleModel model, IWarningMessage warnings, IHeroArmy army, IHeroStateHolder state, BattlerUnits units, ItemRenderer renderer,
        Attacks attacks) =>
        (battleModel, warningMessage, _reserve, heroState, Units, Renderer, _attacks) = (model, warnings, new(army.GetReserveContents()), state, units, renderer, attacks);

    /// <summary>Reckons at once, and shows nothing yet.</summary>
    public void Init(BattleResult battleResult, bool isFlee)
    {
        (Result, Info) = (battleResult, new(battleResult.playerCasualties, _reserve));
        CanResurrect = !isFlee && !battleResult.isDuel && !heroState.Identity.IsSuperHero;
    }

    /// <param name="showtime">After so many seconds it closes by itself.</param>
    public void ShowStatistics(float showtime)
    {
        Show();
        _showtime = showtime;
        _closing = Run(Wait());
    }

    /// <summary>Where it is about to close by itself, its time begins anew.</summary>
    public void Prolong()
    {
        if (_closing == null || !IsShowing) return;
        _closing.Stop();
        _closing = Run(Wait());
    }

    public override void Hide()
    {
        if (!IsShowing) return;
        base.Hide();
        _orders.BeginVisit();
        OnDialogClose?.Invoke();
    }

    protected override void Accept() => Hide();

    internal void AskToResurrect()
    {
        // Who thinks about it is not to be hurried on.
        _closing?.Stop();
        _closing = null;
        if (UserAPI.crystals < PremiumAPI.ArmyRetrieveCost)
        {
            warningMessage.Show(Say("battler.warning.gotobank"), Say("rewardscreen.warning.bank"), Say("cancel"), () => UIManager.Push("bank"));
            return;
        }
        warningMessage.Show(
            Say("battler.result.resurrect").Fill(PremiumAPI.ArmyRetrieveCost, ResourceHolder.Counted("crystal", PremiumAPI.ArmyRetrieveCost),
                PriceFormat(Info.Lost), PriceFormat(Info.Restored)),
            Say("battler.result.button-resurrect"), Say("cancel"), Resurrect);
    }

    private void Resurrect() => _orders.Order((taken, refused) => HeroAPI.SendHeroData(" ", "reset-lost-troops", _ =>
    {
        Purchases.Tell("reset-lost-troops", PremiumAPI.ArmyRetrieveCost);
        taken();
    }, refused), Hide);

    /// <summary>An answer that comes later must not lead anybody out of where he is by then.</summary>
    protected override void OnDisable() => _orders.BeginVisit();

    /// <summary>The level at which the creatures fought; those that the battle does not know any more count as beginners.</summary>
    internal int LevelOf(string unitId, bool isPlayers)
    {
        var troops = isPlayers ? battleModel.GetPlayerTroops() : battleModel.GetOpponentTroops();
        return troops.FirstOrDefault(t => t.Model.Parms.typeId == unitId)?.Model.Parms.level ?? 1;
    }

    private IEnumerator Wait()
    {
        yield return new Wait(_showtime);
        if (_attacks.Offer == null) Hide(); // whoever is attacked has something else to decide
    }
}
