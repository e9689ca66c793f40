/*
 * Asks a guest whether to register or sign in, in one window with two states. The start screen's
 * OnLoginOrRegister event pushes it, and Open sets the first state. SignIn either goes straight to
 * the sign-in selection or calls TurnMessage for the second state, where the guest can continue or
 * go back.
 */
using Engine.Widgets;
using QMNet;
using UI;
using static Engine.Widgets.Ui;

namespace StartedScreen;

/// <summary>
/// Lets a guest register or sign in. Signing in costs him the heroes that he has as a guest, so he is asked once more, unless all
/// he has is the hero of the tutorial.
/// </summary>
public sealed class AuthOrRegSelectDialog : UIDialog
{
    private const int Width = 400;
    private readonly TypeSelection _signIn;
    private readonly RichLabel _message;
    private readonly GameButton _auth, _authContinue, _cancelAuth;

    /// <summary>
    /// The message starts empty and all buttons start unsorted; Open has to run before the window
    /// makes sense.
    /// </summary>
    public AuthOrRegSelectDialog(TypeSelection signIn, TypeSelection register) => (_signIn, Frame) = (signIn, Window(Say("start.screen.logorreg.title"), Column(12,
        Paragraph("", Width).Centred().As(out _message),
        Button(Say("start.screen.logorreg.register"), register.PushWindow, ButtonStyle.Agree).Named("guest.register").Single().FillWide(),
        Button(Say("start.screen.logorreg.login"), SignIn).Named("guest.signin").As(out _auth).Single().FillWide(),
        Button(Say("start.screen.logorreg.cancel"), () => TurnMessage(true)).Named("guest.back").As(out _cancelAuth).Single().FillWide(),
        Button(Say("start.screen.logorreg.login-continue"), signIn.PushWindow, ButtonStyle.Primary)
            .Named("guest.continue").As(out _authContinue).Single().FillWide()).Wide(Width)));

    protected internal override WindowFrame Frame { get; }

    private void Initialize(StartScreen startScreen) => startScreen.OnLoginOrRegister += PushWindow;

    public override void PushWindow() => UIManager.TryToPush(this);

    /// <summary>
    /// Whoever closed the window at the second question begins at the first again.
    /// </summary>
    protected internal override void Open() => TurnMessage(true);

    private void SignIn()
    {
        // Once the tutorial is ended the second question comes first, and only its continue button
        // opens the selection.
        if (UserAPI.IsTutorEnded()) TurnMessage(false);
        else _signIn.PushWindow();
    }

    /// <summary>
    /// Sign-in shows in the first state, continue and back in the second; register stays in both.
    /// </summary>
    private void TurnMessage(bool isFirst)
    {
        _message.Text = Say(isFirst ? "start.screen.logorreg.first-message" : "start.screen.logorreg.second-message");
        _auth.Visible = isFirst;
        _authContinue.Visible = _cancelAuth.Visible = !isFirst;
    }
}
