using System.Collections;
using Engine.Loop;
using Engine.Widgets;
using Microsoft.Xna.Framework.Input;

namespace Quillmere.Shell;

/// <summary>Something that lies over the whole screen, whatever scene is beneath, and fades when it goes.</summary>
internal sealed class Curtain : IDisposable
{
    private readonly GameLoop _loop;
    private readonly Screen _screen;
    private readonly ScreenLayer _layer;
    private readonly Ghost _ghost;
    private Routine? _fade;
    private IDisposable? _keys;

    public Curtain(Screen screen, GameLoop loop, ScreenLayer layer, Widget widget)
    {
        (_loop, _screen, _layer) = (loop, screen, layer);
        // Its ground takes all clicks, so that nobody presses what cannot be seen.
        _ghost = new Ghost(Ui.Layers(new GameButton(_ => null) { IsGround = true }.Fill(), widget.Fill()).Fill()).Fill().Hidden();
        screen.Layer(layer).Widgets.Add(Widget);
    }

    /// <summary>A fade has come to its end.</summary>
    public event Action? Faded;
    /// <summary>A key was pressed while it covers everything; nobody beneath hears of it.</summary>
    public event Action<Keys>? Pressed;

    public Widget Widget => _ghost;
    public bool IsShown => Widget.Visible;

    /// <summary>Shows it in full, also in the middle of a fade.</summary>
    public void Show()
    {
        _fade?.Stop();
        (Widget.Opacity, Widget.Visible, _ghost.IsSolid) = (1, true, true);
        _screen.Desktop.FocusedKeyboardWidget = null;
        _keys ??= _screen.Keyboard.Listen(key =>
        {
            Pressed?.Invoke(key);
            return true;
        }, _layer);
    }

    public void Hide()
    {
        _fade?.Stop();
        Widget.Visible = false;
        ReleaseKeys();
    }

    public void Dispose() => Hide();

    public Routine FadeOut(float seconds)
    {
        _fade?.Stop();
        _ghost.IsSolid = false; // what appears can be used at once
        ReleaseKeys();
        return _fade = _loop.Routines.Run(Fading(seconds));
    }

    private void ReleaseKeys()
    {
        _keys?.Dispose();
        _keys = null;
    }

    private IEnumerator Fading(float seconds)
    {
        // It may be called away once more while it goes.
        var (start, from) = (_loop.Now, Widget.Opacity);
        for (float done; (done = (float)(_loop.Now - start) / seconds) < 1;)
        {
            Widget.Opacity = from * (1 - done * done);
            yield return null;
        }
        Widget.Visible = false;
        Faded?.Invoke();
    }
}
