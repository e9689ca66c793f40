using Engine.Widgets;

namespace UI;

/// <summary>The settings among the dialogs of the main interface.</summary>
public sealed class SettingsDialogWrapper : UIDialog
{
    private SettingsDialog _settingsDialog = null!;
    private WindowFrame? _frame;

    protected internal override WindowFrame Frame => _frame ??= SettingsLayout.Make(_settingsDialog);

    private void Initialize(SettingsDialog settingsDialog, Doors doors)
    {
        _settingsDialog = settingsDialog;
        doors.Add("settings", PushWindow, News);
    }

    protected internal override void OnAwake() => _settingsDialog.onClose += CloseDialog;

    protected internal override void Open() => _settingsDialog.Open(false, true);

    /// <summary>Enter leaves the question about logging out to its buttons.</summary>
    protected internal override void Accept()
    {
        if (_settingsDialog.IsPanelShown) _settingsDialog.Apply();
    }

    public void CloseDialog() => UIManager.Close();
}
