using System.Collections;
using Engine.Loop;
using Engine.Widgets;

namespace Quillmere.Shell;

/// <summary>Something that lies over the whole screen, whatever scene is beneath, and fades when it goes.</summary>
internal sealed class Curtain
{
    private readonly GameLoop _loop;
    /// <summary>Takes all clicks, so that nobody presses what cannot be seen.</summary>
    private readonly Widget _ground = new GameButton(_ => null) { IsGround = true }.Fill();
    private Routine? _fade;

    public Curtain(Screen screen, GameLoop loop, ScreenLayer layer, Widget widget)
    {
        (_loop, Widget) = (loop, Ui.Layers(_ground, widget.Fill()).Fill().Hidden());
        screen.Layer(layer).Widgets.Add(Widget);
    }

    /// <summary>A fade has come to its end.</summary>
    public event Action? Faded;

    public Widget Widget { get; }
    public bool IsShown => Widget.Visible;

    /// <summary>Shows it in full, also in the middle of a fade.</summary>
    public void Show()
    {
        _fade?.Stop();
        (Widget.Opacity, Widget.Visible, _ground.Visible) = (1, true, true);
    }

    public void Hide()
    {
        _fade?.Stop();
        Widget.Visible = false;
    }

    public Routine FadeOut(float seconds)
    {
        _fade?.Stop();
        _ground.Visible = false; // what appears can be used at once
        return _fade = _loop.Routines.Run(Fading(seconds));
    }

    private IEnumerator Fading(float seconds)
    {
        var start = _loop.Now;
        for (float done; (done = (float)(_loop.Now - start) / seconds) < 1;)
        {
            Widget.Opacity = 1 - done * done;
            yield return null;
        }
        Widget.Visible = false;
        Faded?.Invoke();
    }
}
