/*
 * Shows the outcome over the whole screen until a click or three seconds end it. ShowSplash fills
 * the button, activates the object and starts the timer; both ways out meet in EndSplash, which
 * hides it and raises OnEnd.
 */
using System.Collections;
using Engine.Loop;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace Quillmere.Battle;

/// <summary>One word in large letters: how it has ended. A click is enough of it.</summary>
public sealed class BattleResultSplash() : View(ScreenLayer.Dialogs)
{
    private const float Showtime = 3;

    private readonly GameButton _closer = new(_ => Skin.Shade);
    private Routine? timerCoroutine;

    public event Action? OnEnd;

    public void ShowSplash(bool isLoss, string status)
    {
        _closer.Content = BattleResultLayout.Splash(isLoss, Say("battler.result.screen." + status));
        Object.SetActive(true);
        timerCoroutine = Run(Wait());
    }

    protected override Widget Build()
    {
        _closer.Click += EndSplash;
        return _closer.Named("battle.splash").Fill();
    }

    private void EndSplash()
    {
        // After a click the timer would otherwise still run out and raise OnEnd a second time.
        timerCoroutine?.Stop();
        Object.SetActive(false);
        OnEnd?.Invoke();
    }

    private IEnumerator Wait()
    {
        yield return new Wait(Showtime);
        EndSplash();
    }
}
