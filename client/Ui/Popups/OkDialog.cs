using Engine.Scenes;
using Engine.Widgets;

namespace UI;

/// <summary>Tells something that the player confirms. It belongs to a screen and goes with it.</summary>
public class OkDialog : Component
{
    private Action? _onOk;

    protected PopupBox Box { get; private set; } = null!;

    protected void Initialize(Screen screen)
    {
        Box = new(screen, "confirm");
        Box.Accepted += () =>
        {
            _onOk?.Invoke();
            Close();
        };
        Box.Declined += Close;
    }

    public virtual void Show(string header, string message, string? confirm = null, Action? onOk = null) => Show(header, message, "", confirm, onOk);

    public void Close() => Box.Hide();

    protected void Show(string header, string message, string cancel, string? confirm, Action? onOk)
    {
        (Box.Header, Box.Message, Box.CancelText) = (header, message, cancel);
        Box.AcceptText = confirm ?? I18N.Instance.GetString("clan.button.ok");
        _onOk = onOk;
        Box.Show();
    }

    protected override void OnDisable() => Close();
    protected override void OnDestroy() => Box.Remove();
}

/// <summary>Asks something that the player may decline.</summary>
public sealed class ConfirmDialog : OkDialog
{
    public override void Show(string header, string message, string? confirm = null, Action? onOk = null) => Show(header, message, true, confirm, onOk);

    public void Show(string header, string message, bool showCancel, string? confirm = null, Action? onOk = null) =>
        Show(header, message, showCancel ? I18N.Instance.GetString("cancel") : "", confirm, onOk);
}

/// <summary>Something costs more than the player has; the bank can help.</summary>
public sealed class InsufficientFunds : Component
{
    private PopupBox _box = null!;
    private Action? _okAction;

    private void Initialize(Screen screen)
    {
        var texts = I18N.Instance;
        _box = new(screen, "funds")
        {
            Header = texts.GetString("rewardscreen.warning.title"), Message = texts.GetString("rewardscreen.warning.message"),
            AcceptText = texts.GetString("rewardscreen.warning.bank"), CancelText = texts.GetString("rewardscreen.warning.cancel"),
        };
        _box.Accepted += () =>
        {
            Close();
            OkInvoke();
        };
        _box.Declined += Close;
    }

    public void Open(Action okCallback)
    {
        _okAction = okCallback;
        _box.Show();
    }

    public void Close() => _box.Hide();
    public void OkInvoke() => _okAction?.Invoke();

    protected override void OnDestroy() => _box.Remove();
}
