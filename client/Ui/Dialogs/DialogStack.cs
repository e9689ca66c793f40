using R3;

namespace UI;

/// <summary>Which of the buttons that all dialogs share are shown, and on which dialog.</summary>
public readonly record struct SharedButtons(UIDialog? Host, bool Close, bool Back);

/// <summary>
/// The open dialogs, the lowest first; only the top one is shown. Each dialog's frame draws the close and back buttons
/// and the background that closes, as <see cref="Buttons"/> tells it.
/// </summary>
public sealed class DialogStack(ComponentRegistry registry)
{
    /// <summary>The chat closes by its own means.</summary>
    private const string WithoutButtons = "chat";

    private readonly List<UIDialog> _open = [];
    private readonly ReactiveProperty<SharedButtons> _buttons = new();

    public ReadOnlyReactiveProperty<SharedButtons> Buttons => _buttons;
    public UIDialog? Top => _open.LastOrDefault();
    public int Count => _open.Count;
    public bool IsOpen(UIDialog dialog) => _open.Contains(dialog);
    /// <summary>For a dialog that is being closed: it was not the player who did it.</summary>
    public bool IsInterrupted { get; private set; }

    /// <summary>The player stepped back with nothing open.</summary>
    public event Action? SteppedBackFromNothing;

    /// <summary>Opens a dialog, or the dialog around a component. False: there is nothing to open.</summary>
    public bool TryToPush(UIComponent? component)
    {
        if (component is not { IsAlive: true }) return false;
        if (component.Parent is { } parent)
        {
            parent.Seek(component);
            TryToPush(registry.Find(parent.Id));
            component.RaiseShown();
            return true;
        }
        if (component is not UIDialog dialog) return false;
        Push(dialog);
        return true;
    }

    private void Push(UIDialog dialog)
    {
        Top?.Toggler.SetObjects(false);
        _buttons.Value = _buttons.Value with { Host = dialog };
        dialog.Come();
        _open.Remove(dialog);
        _open.Add(dialog);
        ShowButtons();
        dialog.Toggler.SetObjects(true);
    }

    public void Back()
    {
        if (Top is not { } top)
        {
            SteppedBackFromNothing?.Invoke();
            return;
        }
        top.Go();
        top.Toggler.SetObjects(false);
        _open.Remove(top);
        if (Top is { } next)
        {
            next.Toggler.SetObjects(true);
            next.Show();
        }
        ShowButtons();
    }

    /// <summary>Closes one dialog; what lies over it stays.</summary>
    public void Leave(UIDialog dialog)
    {
        if (dialog == Top) Back();
        else if (_open.Remove(dialog))
        {
            dialog.Go();
            ShowButtons();
        }
    }

    public void Close()
    {
        if (Top is not { } top) return;
        top.Toggler.SetObjects(false);
        UIDialog[] closing = [.. _open];
        foreach (var dialog in closing) dialog.Go();
        // A dialog may answer its closing by opening another: that one stays.
        _open.RemoveAll(closing.Contains);
        ShowButtons();
    }

    /// <summary>Clears the screen for something that cannot wait, like a battle. The player has not closed these dialogs.</summary>
    public void Interrupt()
    {
        IsInterrupted = true;
        try { Close(); }
        finally { IsInterrupted = false; }
    }

    /// <summary>Forgets all dialogs without closing any: their scenes are about to go.</summary>
    public void Clear()
    {
        _open.Clear();
        _buttons.Value = default;
    }

    /// <summary>A dialog went with its scene; the one beneath it appears.</summary>
    internal void Forget(UIDialog dialog)
    {
        var wasTop = Top == dialog;
        if (!_open.Remove(dialog)) return;
        if (wasTop && Top is { IsAlive: true, Object.Scene.IsOpen: true } next)
        {
            next.Toggler.SetObjects(true);
            next.Show();
        }
        ShowButtons();
    }

    private void ShowButtons()
    {
        var shown = Top != null && Top.Id != WithoutButtons;
        _buttons.Value = new(Top, shown, shown && _open.Count >= 2);
    }
}
