/*
 * Puts the settings over a shade that closes them when clicked, and follows the dialog: Refresh
 * matches visibility and key handling to IsOpen whenever the dialog changes or the view is
 * enabled.
 */
using Engine.Widgets;
using Microsoft.Xna.Framework.Input;
using static Engine.Widgets.Ui;

namespace UI;

/// <summary>The settings where there is no dialog stack: on the start screen. Open them through <see cref="Dialog"/>.</summary>
public sealed class SettingsWindow() : View(ScreenLayer.Dialogs)
{
    public SettingsDialog Dialog { get; private set; } = null!;

    private void Initialize(SettingsDialog dialog) => Dialog = dialog;

    protected override Widget Build() => Layers(Shade(Dialog.Close), SettingsLayout.Make(Dialog, Dialog.Close).At(Spot.Middle)).Fill();

    protected override void OnCreate()
    {
        base.OnCreate();
        Dialog.Changed += Refresh;
    }

    protected override void OnEnable() => Refresh();

    private void Refresh()
    {
        var isOpen = IsActive && Dialog.IsOpen;
        // Changed also comes with each moved slider, so only a real opening or closing goes
        // further.
        if (isOpen == Widget.Visible) return;
        Widget.Visible = isOpen;
        Listen(isOpen ? Hear : null);
    }

    private bool Hear(Keys key)
    {
        // Enter confirms whichever layer is shown, the settings or the logout; Escape closes the
        // dialog from either.
        if (key == Keys.Enter && Dialog.IsPanelShown) Dialog.Apply();
        else if (key == Keys.Enter && Dialog.ChangeHeroForm.IsShown) Dialog.ChangeHeroForm.DoLogout();
        else if (key == Keys.Escape) Dialog.Close();
        else return false;
        return true;
    }
}
