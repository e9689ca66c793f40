/*
 * Asks before signing out: Show writes the current account into the popup and opens it, and Accept
 * hides the box before it calls Logout.
 */
using QMNet;
using UI;

namespace StartedScreen;

/// <summary>Tells who is signed in, and lets him leave.</summary>
public sealed class LogoutWindow() : PopupDialog("logout")
{
    private AccountChange _account = null!;

    private void Initialize(AccountChange account)
    {
        _account = account;
        (Box.AcceptText, Box.CancelText) = (Say("start.screen.logout.button"), Say("cancel"));
    }

    public void Show()
    {
        // Filled at each showing, since the name and the way of signing in are read afresh here.
        Box.Header = StartScreen.AccountName;
        Box.Message = Say("start.screen.logout.message-template").Fill(StartScreen.AccountName, LoginAPI.IsVk ? "Vk" : "E-mail");
        Box.Show();
    }

    protected override void Accept()
    {
        Box.Hide();
        _account.Logout();
    }
}
