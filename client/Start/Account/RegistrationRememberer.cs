using QMNet;
using UI;

namespace StartedScreen;

/// <summary>Reminds a guest, once a run and before he plays, that he has a hero to lose.</summary>
public sealed class RegistrationRememberer(TypeSelection register) : PopupDialog("remember")
{
    private StartScreen _startScreen = null!;

    private void Initialize(StartScreen startScreen)
    {
        _startScreen = startScreen;
        (Box.Header, Box.Message) = (Say("start.screen.logorreg.title"), Say("start.screen.logorreg.first-message"));
        (Box.AcceptText, Box.CancelText) = (Say("start.screen.logorreg.register"), Say("start.screen.guest-play"));
    }

    /// <summary>The player wants to play.</summary>
    public void Play()
    {
        var account = Project.Get<UserState>();
        if (!LoginAPI.IsAnonymous || account.WasReminded)
        {
            _startScreen.EnterTheGame();
            return;
        }
        account.WasReminded = true;
        Box.Show();
    }

    protected override void Accept()
    {
        Box.Hide();
        register.PushWindow();
    }

    protected override void Decline()
    {
        Box.Hide();
        _startScreen.EnterTheGame();
    }
}
