using System.Collections;
using Engine.Loop;
using Engine.Scenes;
using Player;
using QM.SceneManagement;
using QMStore;
using StrategicalMap;
using UI;

namespace Quillmere.Battle;

/// <summary>
/// The end of a battle: once all of it was seen a splash, then the losses, then the gains, and back to the map. A countdown
/// leads there in any case.
/// </summary>
/// <param name="isStill">Everything that has happened has been shown.</param>
public sealed class BattleResultDialog(Func<bool> isStill) : Component
{
    private const float LongestWait = 10, Pause = .5f, StatisticsShowtime = 15, TotalTimeout = 45, FarewellTimeout = 10;

    private BattleResultSplash resultSplash = null!;
    private BattleResultStatistics statistics = null!;
    private BattleResultTimer battleResultTimer = null!;
    private BattleController _controller = null!;
    private IHeroStateHolder heroState = null!;
    private BattleExit _exit = null!;
    private Attacks _attacks = null!;
    private StateStore _store = null!;
    private IScenesManager scenesManager = null!;
    private ILoader _loader = null!;
    private BattleResult battleResult = null!;
    /// <summary>The player's own flight, whatever the server calls it.</summary>
    private bool isFlee;
    private bool _isShown, _hasLeft;

    /// <summary>Now the outcome takes the place of the battle's screen.</summary>
    public event Action? Shown;

    private bool IsVictory => battleResult is { IsLoss: false, IsRetreat: false, IsDraw: false };
    private bool HasLoot => !battleResult.Gains.IsEmpty;

    public void ShowResult(BattleResult result)
    {
        battleResult = result;
        isFlee = _controller.IsRetreating && !IsVictory;
        statistics.Init(result, isFlee);
        Run(WaitAndShow());
    }

    protected override void OnCreate()
    {
        statistics = Object.Add("statistics").Add<BattleResultStatistics>();
        (resultSplash, battleResultTimer) = (Object.Add("splash", active: false).Add<BattleResultSplash>(), Object.Add("countdown", active: false).Add<BattleResultTimer>());
        resultSplash.OnEnd += () => statistics.ShowStatistics(HasLoot ? StatisticsShowtime : TotalTimeout);
        statistics.OnDialogClose += () =>
        {
            if (HasLoot && UIManager.GetComponent<RewardScreen>() is { } rewards) rewards.Render(battleResult.Gains, CloseBattler);
            else CloseBattler();
        };
        // Somebody who is attacked meanwhile answers that first.
        battleResultTimer.OnTimeout += () => { if (_attacks.Offer == null) CloseBattler(); };
        While(() => _attacks.OfferChanged += GiveTimeAgain, () => _attacks.OfferChanged -= GiveTimeAgain);
    }

    /// <summary>The next battle has taken the screen before the player could see what this one has brought: he is told after that one.</summary>
    protected override void OnDestroy()
    {
        if (_exit.IsOvertaken && !_hasLeft && battleResult is { Gains: { IsEmpty: false } gains }) _store.Dispatch(new AddQuestRewards(gains));
    }

    private void Initialize(
        BattleController controller, IHeroStateHolder state, BattleExit exit, Attacks attacks, IStore store, IScenesManager scenes, ILoader loader) =>
        (_controller, heroState, _exit, _attacks, _store, scenesManager, _loader) = (controller, state, exit, attacks, store.GlobalStore, scenes, loader);

    private IEnumerator WaitAndShow()
    {
        var loop = Object.Scene.Host.Loop;
        for (var began = loop.Now; loop.Now - began <= LongestWait && !isStill();) yield return null;
        yield return new Wait(Pause);
        if (_isShown) yield break; // the outcome was told twice
        _isShown = true;
        Shown?.Invoke();
        UIManager.Interrupt(); // who still was in the bank would not see how it ended
        battleResultTimer.Init(TotalTimeout);
        resultSplash.ShowSplash(battleResult.IsLoss || battleResult.IsRetreat || isFlee, battleResult.status);
    }

    /// <summary>While the player thought about an attack he could read nothing.</summary>
    private void GiveTimeAgain()
    {
        if (_attacks.Offer != null || !_isShown || _hasLeft) return;
        battleResultTimer.Init(TotalTimeout);
        statistics.Prolong();
    }

    /// <summary>Whoever is late must not load the map under the hero, or close the next battle.</summary>
    private void CloseBattler()
    {
        if (_hasLeft || _exit.IsOvertaken) return;
        _hasLeft = true;
        UIManager.Interrupt(); // the countdown has ended over the gains, or over the bank
        _exit.CloseLine();
        if (battleResult.IsLoss && heroState.Identity.IsSuperHero)
        {
            _loader.Enable();
            Run(AwaitFarewell());
            return;
        }
        _exit.LeadToMap(wakesElsewhere: !IsVictory);
    }

    /// <summary>The server says that the tutorial is over, and another scene takes this one's place. If it is not heard, a defeat ends it all the same.</summary>
    private IEnumerator AwaitFarewell()
    {
        yield return new Wait(FarewellTimeout);
        scenesManager.LoadPostTutor(false);
    }
}
