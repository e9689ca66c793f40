using Engine.Scenes;
using Engine.Widgets;
using Microsoft.Xna.Framework.Input;
using R3;
using static Engine.Widgets.Ui;

namespace UI;

/// <summary>
/// What every dialog has without asking: the dimmed background that closes it, the close cross and the way back, Enter,
/// and the sign that an order is under way.
/// </summary>
internal sealed class DialogView(UIDialog dialog) : Component
{
    private Widget? _widget;
    private Screen _screen = null!;
    private DialogStack _stack = null!;
    private IDisposable? _keys;

    private void Initialize(DialogStack stack) => _stack = stack;

    protected override void OnCreate()
    {
        if (dialog.Frame is not { } frame) return;
        _screen = Engine.Project.Get<Screen>();
        frame.CloseButton.Click += _stack.Close;
        frame.BackButton.Click += _stack.Back;
        var ground = Shade(() => { if (_stack.Buttons.CurrentValue.Close) _stack.Close(); });
        var waiting = new WaitingSign().At(Spot.Middle).Hidden();
        _screen.Layer(ScreenLayer.Dialogs).Widgets.Add(_widget = Layers(ground, frame.At(Spot.Middle), waiting).Fill().Hidden());
        _stack.Buttons.Subscribe(buttons =>
        {
            if (buttons.Host != dialog) return;
            (frame.CloseButton.Visible, frame.BackButton.Visible) = (buttons.Close, buttons.Back);
        }).AddTo(Life);
        dialog.WaitingChanged += () => waiting.Visible = dialog.IsWaiting;
    }

    protected override void OnEnable()
    {
        if (_widget == null) return;
        _widget.BringToFront();
        _widget.Visible = true;
        _keys = _screen.Keyboard.Listen(Hear);
    }

    protected override void OnDisable()
    {
        _keys?.Dispose();
        if (_widget != null) _widget.Visible = false;
    }

    protected override void OnDestroy()
    {
        if (_widget != null) _screen.Layer(ScreenLayer.Dialogs).Widgets.Remove(_widget);
    }

    private bool Hear(Keys key)
    {
        // Both mean the window that came last, be it a dialog or not.
        if (key == Keys.Escape) _stack.Back();
        else if (key == Keys.Enter && !dialog.Busy.IsBusy) dialog.Accept();
        return key is Keys.Escape or Keys.Enter;
    }
}
