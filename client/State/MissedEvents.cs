using System.Collections;
using Engine.Loop;
using Engine.Scenes;
using Player;
using QM.SceneManagement;

namespace QMNet;

/// <summary>
/// What is pushed while the event bus is away is lost. Once the line is back the account and the hero are asked for anew, and
/// whoever shows something of them catches up; where one cannot, all of the interface is made anew.
/// </summary>
public sealed class MissedEvents : Component
{
    private EventManager _bus = null!;
    private IBattleNetManager _battle = null!;
    private IScenesManager _scenes = null!;
    private Func<IEnumerable<ICatchUp>> _features = null!;
    private EventBusConnectionInitializer _entry = null!;
    private Reconnection _asking = null!;
    /// <summary>Counts the breaks: what is asked for after an earlier one proves nothing.</summary>
    private int _break;

    /// <summary>Also while its outcome is being read.</summary>
    private bool IsInBattle => _battle.IsConnected || _battle.BattleState != null;

    public void Initialize(EventManager bus, IBattleNetManager battle, IScenesManager scenes, Func<IEnumerable<ICatchUp>> features)
    {
        (_bus, _battle, _scenes, _features) = (bus, battle, scenes, features);
        _entry = Object.Get<EventBusConnectionInitializer>()!;
        _asking = new(Ask, _entry.GiveUp);
        While(() => bus.Restored += MakeGood, () => bus.Restored -= MakeGood);
    }

    /// <summary>The interface before this one may have ordered something at its end.</summary>
    protected override void OnStart()
    {
        if (HeroAPI.IsOutdated) MakeGood();
    }

    protected override void OnDestroy() => _asking.Stop();

    public void MakeGood() => Run(AwaitQuiet(++_break));

    /// <summary>A line that breaks off again at once is not worth a question, and a battle is not disturbed.</summary>
    private IEnumerator AwaitQuiet(int when)
    {
        while (when == _break && (IsInBattle || !_bus.Reconnection.HasHeld)) yield return new Wait(.5f);
        if (when != _break) yield break;
        _asking.Begin();
        Ask();
    }

    private void Ask()
    {
        var when = _break;
        UserAPI.GetUserState(() => HeroAPI.RequestProfile(Compare, Fail), Fail);

        void Compare()
        {
            if (!IsAlive || when != _break) return;
            _asking.Stop();
            if (!IsInBattle && !_entry.JoinBattle()) CatchUp(new(_features()), when);
        }

        void Fail(string error)
        {
            if (IsAlive && when == _break) _asking.Lost(error);
        }
    }

    private void CatchUp(Queue<ICatchUp> features, int when)
    {
        if (features.TryDequeue(out var feature)) feature.CatchUp(isTrue =>
        {
            if (!IsAlive || when != _break || IsInBattle) return;
            if (isTrue) CatchUp(features, when);
            else _scenes.LoadUI();
        });
    }
}
