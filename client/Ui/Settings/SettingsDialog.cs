/*
 * Keeps an edited copy of the game settings in NewState together with the flags that say what a
 * layout should show. Open fills the copy from IGameSettings, the change handlers replace it, and
 * Apply writes it back before closing. Close alone writes nothing. The panel and ChangeHeroForm
 * take turns: ShowLogoutForm hides the one and shows the other, and the form's onClose brings the
 * panel back. Changed asks for a redraw, while onClose tells the owner that the dialog has ended.
 */
using System.Globalization;
using Quillmere;

namespace UI;

/// <summary>
/// The player's settings. He changes a copy, which takes effect when he applies it and is forgotten when he closes. A layout
/// shows what stands here, again after each <see cref="Changed"/>.
/// </summary>
public sealed class SettingsDialog
{
    private readonly IGameSettings _gameSettings;
    private readonly ExternalLinks _links;
    private StateSettings _newState;

    public SettingsDialog(IGameSettings gameSettings, ExternalLinks links, ChangeHeroForm changeHeroForm)
    {
        (_gameSettings, _links, ChangeHeroForm) = (gameSettings, links, changeHeroForm);
        changeHeroForm.onClose += ChangeHeroDialogClosed;
    }

    /// <summary>
    /// The volumes are fractions, 1 being 100%. The field soundValue belongs to MiscVolume, and
    /// energySaved is what the members named after fps show and change.
    /// </summary>
    public readonly record struct StateSettings(float musicValue, float soundValue, bool chatEnable, bool energySaved);

    public event Action? Changed;
    public event Action? onClose;

    public bool IsOpen { get; private set; }
    /// <summary>With its own background and close button; otherwise whatever it stands in has them.</summary>
    public bool HasBackground { get; private set; }
    public bool HasLogoutButton { get; private set; }
    /// <summary>The panel itself; it makes room for the logout form.</summary>
    public bool IsPanelShown { get; private set; }
    public ChangeHeroForm ChangeHeroForm { get; }
    public ExternalLinks Links => _links;

    /// <summary>
    /// Handlers replace the whole value by way of this setter, which compares nothing, so an equal
    /// value raises Changed too.
    /// </summary>
    public StateSettings NewState
    {
        get => _newState;
        private set
        {
            _newState = value;
            Changed?.Invoke();
        }
    }

    public string VersionText { get; } = $"v.{GameVersion.Current}";
    public string MusicValue => Percent(NewState.musicValue);
    public string MiscValue => Percent(NewState.soundValue);
    public string ChatCaption => Caption("settings.chat.caption", NewState.chatEnable);
    public string FpsCaption => Caption("settings.energysaving.caption", NewState.energySaved);

    /// <summary>On the start screen.</summary>
    public void Open() => Open(true, false);

    public void Open(bool withBackground, bool withLogoutButton)
    {
        (IsOpen, IsPanelShown, HasBackground, HasLogoutButton) = (true, true, withBackground, withLogoutButton);
        // The form may still be shown from last time, since Close leaves it alone. Hiding it
        // raises the form's own Changed, so the flags above are set before.
        ChangeHeroForm.Hide();
        // Assigned last, as this raises Changed and listeners then read the flags and the values
        // together.
        NewState = new(_gameSettings.MusicVolume, _gameSettings.MiscVolume, _gameSettings.EnableChatMessageShow, _gameSettings.EnergySaving);
    }

    public void OnMusicVolumeChange(float value) => NewState = NewState with { musicValue = value };
    public void OnMiscVolumeChange(float value) => NewState = NewState with { soundValue = value };
    public void OnChatToggleChange(bool on) => NewState = NewState with { chatEnable = on };
    public void OnFpsToggle(bool on) => NewState = NewState with { energySaved = on };

    public void Apply()
    {
        _gameSettings.MusicVolume = NewState.musicValue;
        _gameSettings.MiscVolume = NewState.soundValue;
        _gameSettings.EnableChatMessageShow = NewState.chatEnable;
        _gameSettings.EnergySaving = NewState.energySaved;
        Close();
    }

    public void Close()
    {
        // Cleared before the events, because SettingsWindow reads IsOpen while it handles Changed.
        IsOpen = false;
        Changed?.Invoke();
        onClose?.Invoke();
    }

    public void ShowLogoutForm()
    {
        // Goes before Show, whose event already makes the layout read both flags; otherwise panel
        // and form would be visible together for that refresh.
        IsPanelShown = false;
        ChangeHeroForm.Show();
        Changed?.Invoke();
    }

    /// <summary>
    /// Runs when the form is cancelled, after it has hidden itself; DoLogout does not lead here.
    /// </summary>
    public void ChangeHeroDialogClosed()
    {
        IsPanelShown = true;
        Changed?.Invoke();
    }

    public void GotToSupport() => _links.OpenVKSupportConversation();
    public void GoToVK() => ExternalLinks.Open(_links.VK);
    public void GoToFB() => ExternalLinks.Open(_links.Facebook);
    public void GoToDiscord() => ExternalLinks.Open(_links.Discord);

    /// <summary>
    /// Rounds to whole percents: 0.256 gives 25.6 and is shown as 26%.
    /// </summary>
    private static string Percent(float value) => string.Create(CultureInfo.InvariantCulture, $"{value * 100:0}%");

    private static string Caption(string key, bool on) => $"{Say(key)} {Say(on ? "settings.on" : "settings.off")}";
}
