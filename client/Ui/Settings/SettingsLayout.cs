/*
 * Builds the window for a SettingsDialog as two layers, the settings panel and the logout
 * question, and ties both to the dialog's state. Input goes from the widgets to the dialog's
 * handlers; the dialog then raises Changed, and Refresh copies its state back into the widgets. No
 * setting is kept here, so the dialog remains the one source of what is shown. Each call of Make
 * adds handlers to the dialog it is given, which is why a caller such as SettingsDialogWrapper
 * keeps the frame.
 */
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI;

internal static class SettingsLayout
{
    private const int Width = 430;

    public static WindowFrame Make(SettingsDialog settings, Action? close = null)
    {
        // Filled by the As(out ...) calls inside the tree below, so that Refresh can reach these
        // widgets after the tree is built.
        Slider music, misc;
        Toggle chat, fps;
        RichLabel musicValue, miscValue, chatCaption, toggleFpsText;
        GameButton logout, leave;
        Widget panel, form;

        // The link addresses and the version text are read once, here; Refresh does not touch
        // them.
        var frame = Window(Say("settings.title"), Layers(
            Column(12,
                Line(Text(Say("settings.music")),
                    new Slider(0, 1) { Step = 0.01f }.Wide(190).Named("settings.music").As(out music), Text("").ToRight().Wide(48).As(out musicValue)),
                Line(Text(Say("settings.misc")),
                    new Slider(0, 1) { Step = 0.01f }.Wide(190).Named("settings.misc").As(out misc), Text("").ToRight().Wide(48).As(out miscValue)),
                Line(Text("").As(out chatCaption), Switch(changed: settings.OnChatToggleChange).Named("settings.chat").As(out chat)),
                Line(Text("").As(out toggleFpsText), Switch(changed: settings.OnFpsToggle).Named("settings.fps").As(out fps)),
                Row(8,
                    Link("settings.support", settings.Links.Support, settings.GotToSupport),
                    Link("settings.vk", settings.Links.VK, settings.GoToVK),
                    Link("settings.facebook", settings.Links.Facebook, settings.GoToFB),
                    Link("settings.discord", settings.Links.Discord, settings.GoToDiscord)),
                Row(10,
                    Text(settings.VersionText, TextStyle.Small).FillWide(),
                    Button(Say("settings.logout"), settings.ShowLogoutForm).Named("settings.logout").As(out logout),
                    Button(Say("settings.apply"), settings.Apply, ButtonStyle.Primary).Named("settings.apply")).FillWide()).Wide(Width).As(out panel),
            Column(20,
                Paragraph(Say("settings.logout.question"), Width),
                Row(10,
                    Button(Say("settings.logout"), settings.ChangeHeroForm.DoLogout, ButtonStyle.Primary).Named("logout.accept").As(out leave),
                    Button(Say("cancel"), settings.ChangeHeroForm.Cancel).Named("logout.cancel"))
                    .At(Spot.Top)).At(Spot.Middle).As(out form)), close);

        music.Changed += settings.OnMusicVolumeChange;
        misc.Changed += settings.OnMiscVolumeChange;
        // Both sources are needed: DoLogout changes IsLeaving and raises only the form's event,
        // not the dialog's.
        settings.Changed += Refresh;
        settings.ChangeHeroForm.Changed += Refresh;
        // Without this first call the labels would stay empty and both layers would keep their
        // initial visibility until the next event.
        Refresh();
        return frame;

        void Refresh()
        {
            // One copy is taken first, so the four controls are set from the same state.
            var state = settings.NewState;
            (music.Value, misc.Value, chat.IsOn, fps.IsOn) = (state.musicValue, state.soundValue, state.chatEnable, state.energySaved);
            (musicValue.Text, miscValue.Text) = (settings.MusicValue, settings.MiscValue);
            (chatCaption.Text, toggleFpsText.Text) = (settings.ChatCaption, settings.FpsCaption);
            (panel.Visible, form.Visible, logout.Visible) = (settings.IsPanelShown, settings.ChangeHeroForm.IsShown, settings.HasLogoutButton);
            // Once the player has confirmed, the button is disabled while the start screen loads;
            // DoLogout ignores a second call as well.
            leave.Enabled = !settings.ChangeHeroForm.IsLeaving;
        }
    }

    /// <summary>
    /// The name takes the free width, which pushes the controls to the right end of the row.
    /// </summary>
    private static Stack Line(RichLabel name, params Widget[] controls) => Row(12, [name.FillWide(), .. controls]).High(30).FillWide();

    /// <summary>
    /// An empty address gives null instead of a button that would lead nowhere.
    /// </summary>
    private static GameButton? Link(string caption, string address, Action open) => address == "" ? null : Button(Say(caption), open, size: 16);
}
