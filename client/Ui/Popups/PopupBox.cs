using Engine.Widgets;
using Microsoft.Xna.Framework.Input;
using static Engine.Widgets.Ui;

namespace UI;

/// <summary>A small window over all dialogs, with a text and up to two answers. Enter accepts, Escape declines.</summary>
public sealed class PopupBox
{
    private const int TextWidth = 460;
    private readonly Screen _screen;
    private readonly Widget _widget;
    private readonly WindowFrame _frame;
    private readonly RichLabel _message;
    private readonly GameButton _accept, _cancel;
    private IDisposable? _keys;
    /// <summary>What had the keyboard before.</summary>
    private Widget? _interrupted;

    /// <param name="body">What stands between the text and the answers.</param>
    public PopupBox(Screen screen, string name, Widget? body = null)
    {
        _screen = screen;
        _widget = Layers(
            Shade(() => Declined?.Invoke()),
            Window("", Column(20,
                Paragraph("", TextWidth).Centred().Hidden().As(out _message),
                body,
                Row(12,
                    Button("", () => Accepted?.Invoke(), ButtonStyle.Primary).Named(name + ".accept").As(out _accept),
                    Button("", () => Declined?.Invoke()).Named(name + ".cancel").As(out _cancel)).At(Spot.Top)),
                () => Declined?.Invoke()).Named(name).As(out _frame).At(Spot.Middle)).Fill().Hidden();
        screen.Layer(ScreenLayer.Popups).Widgets.Add(_widget);
    }

    public event Action? Accepted;
    public event Action? Declined;

    public string Header { get => _frame.Title; set => _frame.Title = value; }
    public string Message { get => _message.Text; set => (_message.Text, _message.Visible) = (value, value != ""); }
    public string AcceptText { get => _accept.Label!.Text; set => _accept.Label!.Text = value; }
    /// <summary>Empty: there is nothing to choose, only to read.</summary>
    public string CancelText
    {
        get => _cancel.Label!.Text;
        set => (_cancel.Label!.Text, _cancel.Visible) = (value, value.Length > 0);
    }

    /// <summary>Whether it offers to be closed. Otherwise only what the owner makes of an answer ends it.</summary>
    public bool CanDecline { get => _frame.CloseButton.Visible; set => _frame.CloseButton.Visible = value; }

    public bool IsShown => _widget.Visible;

    public void Show()
    {
        _widget.Visible = true;
        _widget.BringToFront();
        if (_keys == null) (_interrupted, _screen.Desktop.FocusedKeyboardWidget) = (_screen.Desktop.FocusedKeyboardWidget, null);
        _keys?.Dispose(); // also the keys belong to the uppermost
        _keys = _screen.Keyboard.Listen(Hear, ScreenLayer.Popups);
    }

    public void Hide()
    {
        _widget.Visible = false;
        if (_keys == null) return;
        _keys.Dispose();
        _keys = null;
        // Whoever was writing can go on.
        if (_interrupted?.IsSeen() == true) _interrupted.SetKeyboardFocus();
        _interrupted = null;
    }

    /// <summary>Takes it off the screen for good.</summary>
    public void Remove()
    {
        Hide();
        _screen.Layer(ScreenLayer.Popups).Widgets.Remove(_widget);
    }

    private bool Hear(Keys key)
    {
        if (key == Keys.Enter) _accept.PressByKey();
        else if (key == Keys.Escape) Declined?.Invoke();
        return true;
    }
}
