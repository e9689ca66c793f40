using System.Collections;
using Engine.Loop;
using Engine.Widgets;

namespace StartedScreen;

/// <summary>Darkness over the stage, under the interface, while the stage is built anew.</summary>
public sealed class InterfaceSwitch() : View(ScreenLayer.Scene)
{
    private const float TransitionTime = .6f;
    private Routine? _fade;
    /// <summary>Keeps the second half of a double click from the buttons that have just appeared.</summary>
    private readonly Widget _guard = new GameButton(_ => null) { IsGround = true }.Fill().Hidden();

    protected override void OnCreate()
    {
        base.OnCreate();
        Screen.Layer(ScreenLayer.Hud).Widgets.Add(_guard);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Screen.Layer(ScreenLayer.Hud).Widgets.Remove(_guard);
    }

    protected override Widget Build() => new Drawn(Skin.Plain(0), 0, 0) { Width = null, Height = null, Opacity = 0 }.Fill();

    /// <summary>True covers the stage, false uncovers it. The newer of two takes the place of the older.</summary>
    public void Switch(bool isEnable)
    {
        _fade?.Stop();
        _fade = Run(Fade(isEnable ? 0 : 1, isEnable ? 1 : 0));
    }

    private IEnumerator Fade(float from, float to)
    {
        var loop = Object.Scene.Host.Loop;
        var begin = loop.Now;
        _guard.Visible = Pressable.MayDouble;
        for (float done = 0; done < 1;)
        {
            done = Math.Min(1, (float)(loop.Now - begin) / (TransitionTime / 2));
            Widget.Opacity = from + (to - from) * done;
            yield return null;
        }
        _guard.Visible = false;
    }
}
