
namespace UI;

/// <summary>
/// Tells of a newer version of the game and leads to the page that has it. When the server no longer takes this one the
/// notice stays for good; where there is no such page, it then leads out of the game.
/// </summary>
public sealed class NewUpdateMessage() : PopupDialog("update")
{
    private GameWindow _window = null!;
    private string _market = "";
    private bool _supportVersion;

    private void Initialize(ExternalLinks links, GameWindow window) =>
        (_window, _market, Box.Header) = (window, links.Store, Say("start.screen.warning"));

    /// <param name="supportVersion">The player may go on with the version he has.</param>
    public void ShowUpdateVersion(string warning, bool supportVersion, string textButton)
    {
        _supportVersion = Box.CanDecline = supportVersion;
        Box.Message = warning;
        Box.AcceptText = _market != "" ? textButton : Say(supportVersion ? "warning.defaultaccept" : "warning.quit");
        Box.CancelText = _market != "" && supportVersion ? Say("cancel") : "";
        Box.Show();
    }

    protected override void Accept()
    {
        if (_market != "") ExternalLinks.Open(_market);
        else if (!_supportVersion) _window.Leave();
        Decline();
    }

    protected override void Decline()
    {
        if (_supportVersion) Box.Hide();
    }
}
