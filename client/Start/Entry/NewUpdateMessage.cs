using Engine;
using Engine.Scenes;
using Engine.Widgets;

namespace UI;

/// <summary>
/// Tells of a newer version of the game. When the server no longer takes this one the notice stays for good; it leads to the
/// page with the new version or, where there is none, out of the game.
/// </summary>
public sealed class NewUpdateMessage : Component
{
    private PopupBox _box = null!;
    private bool _supportVersion;

    private void Initialize(Screen screen, ExternalLinks links, GameWindow window)
    {
        _box = new(screen, "update") { Header = I18N.Instance.GetString("start.screen.warning") };
        _box.Declined += Close;
        _box.Accepted += () =>
        {
            ExternalLinks.Open(links.Store);
            if (!_supportVersion && links.Store == "") window.Leave();
            Close();
        };
    }

    public void ShowUpdateVersion(string warning, bool supportVersion, string textButton)
    {
        _supportVersion = _box.CanDecline = supportVersion;
        (_box.Message, _box.AcceptText, _box.CancelText) = (warning, textButton, supportVersion ? I18N.Instance.GetString("cancel") : "");
        _box.Show();
    }

    private void Close()
    {
        if (_supportVersion) _box.Hide();
    }

    protected override void OnDestroy() => _box.Remove();
}
