/*
 * Registers by e-mail: Submit first checks the fields locally and refuses with the first fault, so
 * that no account is asked for in vain. Only then does SignUp run inside WithAccount, whose own
 * error ends in the same failed callback.
 */
using StartedScreen;

namespace UI.Registration;

public sealed class MailReg() : MailForm(new("register", Say("start.screen.reg.mail.title"),
    Say("start.screen.reg.mail.enter-password-hint"), Say("start.screen.reg.mail.register"), repeats: true))
{
    private const int MinimalPasswordLength = 6;

    protected override void Submit(string email, string password, string repeated)
    {
        if (Fault(email, password, repeated) is { } fault) Refuse(Say(fault));
        else Confirm((answered, failed) => StartScreen.WithAccount(() => Auth.SignUp(email, password,
            () => Registered(answered), () => failed(Reason("8", "")), (code, message) => failed(Reason($"{code}", message))),
            error => failed(SayFailure(error))), Congratulate);
    }

    /// <summary>
    /// The first fault wins: "abc" and "abd" are reported as too short, not as unequal. Null means
    /// that nothing is wrong.
    /// </summary>
    private static string? Fault(string email, string password, string repeated) =>
        string.IsNullOrWhiteSpace(email) || string.IsNullOrWhiteSpace(password) ? "start.screen.reg.mail.empty-fields"
        : password.Length < MinimalPasswordLength ? "start.screen.reg.mail.password-short-error"
        : password != repeated ? "start.screen.reg.mail.passwords-equal-error"
        : null;
}
