using QMNet;
using UI;

namespace StartedScreen;

/// <summary>
/// A form that has somebody's identity confirmed, which may take minutes. Whoever closes it meanwhile has changed his mind.
/// </summary>
public abstract class AccountForm : UIDialog
{
    private IWarningMessage _warningMessage = null!;
    private INotifier _notifier = null!;

    protected AbstractAuth Auth { get; private set; } = null!;
    protected AccountChange Account { get; private set; } = null!;
    protected StartScreen StartScreen { get; private set; } = null!;

    protected void Initialize(AbstractAuth auth, AccountChange account, StartScreen startScreen, IWarningMessage warningMessage, INotifier notifier) =>
        (Auth, Account, StartScreen, _warningMessage, _notifier) = (auth, account, startScreen, warningMessage, notifier);

    /// <summary>Asks for a confirmation, one at a time.</summary>
    /// <param name="call">Tells of success (true) or that there was no answer but a refusal without reason, or why it has failed.</param>
    protected void Confirm(Action<Action<bool>, Action<string>> call, Action done)
    {
        if (IsWaiting) return;
        Ask(call, isConfirmed =>
        {
            if (isConfirmed) done();
            else _notifier.Notify(Say("start.screen.auth.cancelled"));
        });
    }

    /// <summary>The account is tied. Whoever closed the form when that could not be stopped any more hears of it all the same.</summary>
    protected void Registered(Action<bool> answered)
    {
        StartScreen.UpdateAccountButton();
        if (IsWaiting) answered(true);
        else if (IsAlive) Congratulate();
        else _notifier.Notify(Say("start.screen.logorreg.congratulation"));
    }

    /// <summary>The account stays what it was, and can be entered from elsewhere now.</summary>
    protected void Congratulate()
    {
        UIManager.Close();
        Object.Add("congratulation").Add<OkDialog>().Show(StartedScreen.StartScreen.AccountName, Say("start.screen.logorreg.congratulation"));
    }

    /// <summary>What the service calls its reason, in the player's language if we have it.</summary>
    protected static string Reason(string code, string message) => Say($"auth.firebase.error{code}") is { Length: > 0 } known ? known : SayFailure(message);

    protected sealed override void Refuse(string error) => _warningMessage.Show(error);

    protected internal override void Close() => LoginAPI.AuthConfig.GiveUp();

    /// <summary>Also when the screen goes and closes nothing.</summary>
    protected override void OnDestroy() => LoginAPI.AuthConfig.GiveUp();
}
