using System.Collections;
using Engine.Loop;
using Engine.Widgets;

namespace Quillmere.Shell;

/// <summary>Something that lies over the whole screen, whatever scene is beneath, and fades when it goes.</summary>
internal sealed class Curtain
{
    private readonly GameLoop _loop;
    private Routine? _fade;

    public Curtain(Screen screen, GameLoop loop, ScreenLayer layer, Widget widget)
    {
        (_loop, Widget) = (loop, widget.Fill().Hidden());
        screen.Layer(layer).Widgets.Add(widget);
    }

    public Widget Widget { get; }
    public bool IsShown => Widget.Visible;

    /// <summary>Shows it in full, also in the middle of a fade.</summary>
    public void Show()
    {
        _fade?.Stop();
        (Widget.Opacity, Widget.Visible) = (1, true);
    }

    public void Hide()
    {
        _fade?.Stop();
        Widget.Visible = false;
    }

    public Routine FadeOut(float seconds)
    {
        _fade?.Stop();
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
        Hide();
    }
}
