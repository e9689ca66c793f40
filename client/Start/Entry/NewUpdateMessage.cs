using Engine;
using Engine.Scenes;
using Engine.Widgets;

namespace UI;

/// <summary>
/// Tells of a newer version of the game and leads to the page that has it. When the server no longer takes this one the
/// notice stays for good; where there is no such page, it then leads out of the game.
/// </summary>
public sealed class NewUpdateMessage : Component
{
    private PopupBox _box = null!;
    private GameWindow _window = null!;
    private string _market = "";
    private bool _supportVersion;

    private void Initialize(Screen screen, ExternalLinks links, GameWindow window)
    {
        (_window, _market) = (window, links.Store);
        _box = new(screen, "update") { Header = I18N.Instance.GetString("start.screen.warning") };
        _box.Declined += Close;
        _box.Accepted += GoToMarketAction;
    }

    /// <param name="supportVersion">The player may go on with the version he has.</param>
    public void ShowUpdateVersion(string warning, bool supportVersion, string textButton)
    {
        _supportVersion = _box.CanDecline = supportVersion;
        _box.Message = warning;
        _box.AcceptText = _market != "" ? textButton : I18N.Instance.GetString(supportVersion ? "warning.defaultaccept" : "warning.quit");
        _box.CancelText = _market != "" && supportVersion ? I18N.Instance.GetString("cancel") : "";
        _box.Show();
    }

    private void GoToMarketAction()
    {
        if (_market != "") ExternalLinks.Open(_market);
        else if (!_supportVersion) _window.Leave();
        Close();
    }

    private void Close()
    {
        if (_supportVersion) _box.Hide();
    }

    protected override void OnDestroy() => _box.Remove();
}
