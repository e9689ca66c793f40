using System.Collections;
using Engine.Loop;
using Engine.Scenes;
using Player;
using QM.SceneManagement;

namespace QMNet;

/// <summary>
/// What is pushed while the event bus is away is lost. Once the line is back the account and the hero are asked for anew, and
/// whoever shows something of them catches up; where one cannot, also not with a second answer, all of the interface is made anew.
/// </summary>
public sealed class MissedEvents : Component
{
    private EventManager _bus = null!;
    private IBattleNetManager _battle = null!;
    private Func<IEnumerable<ICatchUp>> _features = null!;
    private EventBusConnectionInitializer _entry = null!;
    private Inquiry _asking = null!;
    /// <summary>Counts the breaks: what is asked for after an earlier one proves nothing.</summary>
    private int _break;

    /// <summary>Also on the way into it, and while its outcome is being read.</summary>
    private bool IsInBattle =>
        _battle.IsConnected || _battle.BattleState != null || _entry.IsJoining || Object.Scene.Host.IsLoaded(SceneNames.Battler);

    public void Initialize(EventManager bus, IBattleNetManager battle, Func<IEnumerable<ICatchUp>> features)
    {
        (_bus, _battle, _features) = (bus, battle, features);
        _entry = Object.Get<EventBusConnectionInitializer>()!;
        _asking = new(_entry.Tutorial, GiveUp);
        While(() => bus.Restored += MakeGood, () => bus.Restored -= MakeGood);
    }

    /// <summary>The interface before this one may have ordered something at its end.</summary>
    protected override void OnStart()
    {
        if (HeroAPI.IsOutdated) MakeGood();
    }

    protected override void OnDestroy() => _asking.Stop();

    public void MakeGood()
    {
        _asking.Stop();
        Run(AskWhenQuiet(++_break, null), Pace.Fixed);
    }

    /// <summary>A line that breaks off again at once is not worth a question, and a battle is not disturbed.</summary>
    /// <param name="behind">Who still has to catch up; null for all.</param>
    private IEnumerator AskWhenQuiet(int when, Queue<ICatchUp>? behind)
    {
        // Who could not be answered may have noticed before the line does that the server has gone.
        if (behind != null) yield return new Wait(Reconnection.Steady);
        while (when == _break && (IsInBattle || !_bus.Reconnection.HasHeld)) yield return new Wait(.5f);
        if (when == _break) _asking.Begin(() =>
        {
            // What happened before the battle is made good after it.
            if (IsInBattle || _entry.JoinBattle()) MakeGood();
            else CatchUp(behind ?? new(_features()), when, isLast: behind != null);
        });
    }

    private void CatchUp(Queue<ICatchUp> behind, int when, bool isLast)
    {
        if (behind.TryPeek(out var feature)) feature.CatchUp(isTrue =>
        {
            if (!IsAlive || when != _break) return;
            if (IsInBattle) MakeGood();
            else if (isTrue)
            {
                behind.Dequeue();
                CatchUp(behind, when, isLast);
            }
            else if (isLast) _entry.EnterAnew();
            else Run(AskWhenQuiet(when, behind), Pace.Fixed);
        });
    }

    /// <summary>When the line has gone as well, all begins afresh once it is back, and it is the line's to be given up.</summary>
    private void GiveUp(string cause)
    {
        if (_bus.Reconnection.HasHeld) _entry.GiveUp(cause);
    }
}
