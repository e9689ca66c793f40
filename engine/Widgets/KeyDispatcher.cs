using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Input;
using Myra.Graphics2D.UI;

namespace Engine.Widgets;

/// <summary>A widget that Tab leads to and that understands some keys.</summary>
public interface IKeyed
{
    /// <summary>True when the key meant something to it, so that nobody else hears of it.</summary>
    bool OnKey(Keys key);
    bool IsStop => true;
}

/// <summary>
/// Who hears a key: first the widget that has the focus, then the listeners, the last one first, so that the topmost
/// dialog answers Enter and Escape.
/// </summary>
public sealed class KeyDispatcher
{
    /// <summary>Of a widget, in eighths, where one looks whether it is covered.</summary>
    private static readonly (int Across, int Down)[] Spots = [(4, 4), (1, 1), (7, 1), (1, 7), (7, 7)];
    private readonly List<Listener> _listeners = [];
    private readonly GameDesktop _desktop;
    private readonly Input _input;

    internal KeyDispatcher(GameDesktop desktop, Input input)
    {
        (_desktop, _input) = (desktop, input);
        desktop.KeyDownHandler = Hear;
        // A press elsewhere takes the focus away, or hot keys would go on typing.
        desktop.TouchDown += (_, _) =>
        {
            if (desktop.FocusedKeyboardWidget is { IsTouchInside: false }) desktop.FocusedKeyboardWidget = null;
        };
    }

    /// <summary>
    /// Hears keys that were pressed anew until it is disposed; true keeps them from those before it. What lies over dialogs
    /// names its layer, so that one that opens beneath it hears nothing.
    /// </summary>
    public IDisposable Listen(Func<Keys, bool> hear, ScreenLayer layer = ScreenLayer.Dialogs)
    {
        var listener = new Listener(this, hear, layer);
        _listeners.Insert(_listeners.FindLastIndex(l => l.Layer <= layer) + 1, listener);
        return listener;
    }

    /// <summary>Gives the focus to the next widget that can be reached, in the order of the layout.</summary>
    public void MoveFocus(bool back = false)
    {
        var stops = _desktop.All().Where(w => w is IKeyed { IsStop: true } && IsReachable(w)).ToList();
        if (stops.Count == 0) return;
        var at = stops.IndexOf(_desktop.FocusedKeyboardWidget!);
        var next = stops[at < 0 ? back ? stops.Count - 1 : 0 : (at + (back ? stops.Count - 1 : 1)) % stops.Count];
        next.SetKeyboardFocus();
        ScrollView.Around(next)?.Reveal(next);
    }

    /// <summary>For whoever takes the window over from a game that has ended.</summary>
    public void ForgetListeners() => _listeners.Clear();

    /// <summary>
    /// Takes the focus from whoever the player could not click any more: a text in a dialog that has been closed would swallow
    /// the keys, and a button behind a window that has opened would be pressed unseen.
    /// </summary>
    internal void LeaveCovered()
    {
        if (_desktop.FocusedKeyboardWidget is { } focused && !IsInSight(focused)) _desktop.FocusedKeyboardWidget = null;
    }

    internal void PassTab()
    {
        if (_input.TakeTab() is not 0 and var way) MoveFocus(back: way < 0);
    }

    private void Hear(Keys key)
    {
        if (_desktop.ContextMenu != null && key == Keys.Escape)
        {
            _desktop.HideContextMenu();
            return;
        }
        if (Offer(key) || Scroll(key)) return;
        if (!_input.IsFresh(key)) return;
        for (var i = _listeners.Count - 1; i >= 0; i--)
            if (i < _listeners.Count && _listeners[i].Hear(key)) return;
    }

    private bool Offer(Keys key)
    {
        LeaveCovered();
        if (_desktop.FocusedKeyboardWidget is not IKeyed { } keyed || !_desktop.FocusedKeyboardWidget.Enabled) return false;
        // Held down it orders once.
        if (key is Keys.Enter or Keys.Space && keyed is Pressable { IsSingle: true } && !_input.IsFresh(key)) return true;
        // The library keeps a clipboard of its own; on some systems it would start other programs to reach the real one.
        var shortcut = _desktop.IsKeyDown(Keys.LeftControl) || _desktop.IsKeyDown(Keys.RightControl);
        if (shortcut && key == Keys.V) TextCopy.Clipboard.SetText(_input.Device.Clipboard);
        if (!keyed.OnKey(key)) return false;
        if (shortcut && key is Keys.C or Keys.X && TextCopy.Clipboard.GetText() is { Length: > 0 } text) _input.Device.Clipboard = text;
        return true;
    }

    /// <summary>In the list where the focus is, or in the largest that nothing covers.</summary>
    private bool Scroll(Keys key)
    {
        if (key is not (Keys.PageUp or Keys.PageDown or Keys.Home or Keys.End)) return false;
        var list = _desktop.FocusedKeyboardWidget is { } focused ? ScrollView.Around(focused) : null;
        list ??= _desktop.All().OfType<ScrollView>().Where(view => view.Most > 0 && IsReachable(view)).MaxBy(view => view.Bounds.Width * view.Bounds.Height);
        list?.Scroll(key);
        return list != null;
    }

    /// <summary>Whether the player could click it: shown, switched on and not behind a dialog. What is scrolled out of sight counts.</summary>
    private bool IsReachable(Widget widget) => widget.Enabled && IsInSight(widget);

    private bool IsInSight(Widget widget)
    {
        if (!widget.IsSeen()) return false;
        _desktop.UpdateLayout(); // a new window has no place yet
        var seen = ScrollView.Around(widget) ?? widget;
        // A small notice over its middle does not cover it.
        foreach (var (across, down) in Spots)
            if (_desktop.At(seen.ToGlobal(new Point(seen.Bounds.Width * across / 8, seen.Bounds.Height * down / 8))) is not { } over || !LiesOver(over, seen)) return true;
        return false;
    }

    /// <summary>Between the cards of a list one touches what is behind it, which covers nothing.</summary>
    private static bool LiesOver(Widget widget, Widget other)
    {
        var around = Around(other).ToList();
        var branch = widget;
        while (branch.Parent is { } parent && !around.Contains(branch))
        {
            if (around.IndexOf(parent) is > 0 and var at)
                return parent.GetChildren().ToList() is var children && children.IndexOf(branch) > children.IndexOf(around[at - 1]);
            branch = parent;
        }
        return false;
    }

    /// <summary>Itself first, the root last.</summary>
    private static IEnumerable<Widget> Around(Widget widget)
    {
        for (var at = widget; at != null; at = at.Parent) yield return at;
    }

    private sealed class Listener(KeyDispatcher keyboard, Func<Keys, bool> hear, ScreenLayer layer) : IDisposable
    {
        public Func<Keys, bool> Hear => hear;
        public ScreenLayer Layer => layer;
        public void Dispose() => keyboard._listeners.Remove(this);
    }
}
