/*
 * Three dialogs over the Box that PopupDialog makes and connects to Accept and Decline. OkDialog
 * fills the box anew at each Show and keeps the action to run on acceptance; ConfirmDialog differs
 * only in the cancel text that it passes on. InsufficientFunds sets its texts once in Initialize
 * and takes just the action with each Open.
 */
namespace UI;

/// <summary>Tells something that the player confirms.</summary>
public class OkDialog() : PopupDialog("confirm")
{
    private Action? _onOk;

    /// <summary>A battle has hidden it before the player closed it.</summary>
    public event Action? Interrupted;

    /// <summary>
    /// The empty cancel text hides that button, which leaves a single answer.
    /// </summary>
    public virtual void Show(string header, string message, string? confirm = null, Action? onOk = null) => Show(header, message, "", confirm, onOk);

    public void Close() => Box.Hide();

    protected void Show(string header, string message, string cancel, string? confirm, Action? onOk)
    {
        (Box.Header, Box.Message, Box.CancelText) = (header, message, cancel);
        Box.AcceptText = confirm ?? Say("clan.button.ok");
        _onOk = onOk;
        Box.Show();
    }

    protected override void Accept()
    {
        // The action runs while the box is still shown; Close follows it.
        _onOk?.Invoke();
        Close();
    }

    protected override void OnDisable()
    {
        // Has to be read before the base call, which hides the box and so makes IsShown false.
        var isUnread = Box.IsShown;
        base.OnDisable();
        if (isUnread) Interrupted?.Invoke();
    }
}

/// <summary>Asks something that the player may decline.</summary>
public sealed class ConfirmDialog : OkDialog
{
    /// <summary>
    /// Also reached through a variable of type OkDialog, so a ConfirmDialog offers to cancel there
    /// too.
    /// </summary>
    public override void Show(string header, string message, string? confirm = null, Action? onOk = null) => Show(header, message, true, confirm, onOk);

    public void Show(string header, string message, bool showCancel, string? confirm = null, Action? onOk = null) =>
        Show(header, message, showCancel ? Say("cancel") : "", confirm, onOk);
}

/// <summary>Something costs more than the player has; the bank can help.</summary>
public sealed class InsufficientFunds() : PopupDialog("funds")
{
    private Action? _okAction;

    private void Initialize()
    {
        (Box.Header, Box.Message) = (Say("rewardscreen.warning.title"), Say("rewardscreen.warning.message"));
        (Box.AcceptText, Box.CancelText) = (Say("rewardscreen.warning.bank"), Say("rewardscreen.warning.cancel"));
    }

    public void Open(Action okCallback)
    {
        _okAction = okCallback;
        Box.Show();
    }

    public void Close() => Box.Hide();
    public void OkInvoke() => _okAction?.Invoke();

    protected override void Accept()
    {
        // The box is hidden and the keyboard given back before the action runs, so whatever the
        // action opens comes after that.
        Close();
        OkInvoke();
    }
}
