/*
 * Signs in with the typed address and password; success answers true, a failure carries its code
 * into the reason, and Account.Complete is handed along as the follow-up.
 */
using StartedScreen;

namespace UI.Authorization;

public sealed class MailAuth() : MailForm(new("signin", Say("start.screen.auth.mail.title"),
    Say("start.screen.auth.mail.enter-password-hint"), Say("start.screen.auth.mail.login"), repeats: false))
{
    protected override void Submit(string email, string password, string repeated) => Confirm((answered, failed) =>
        Auth.SignIn(email, password, () => answered(true), (code, message) => failed(Reason($"{code}", message))), Account.Complete);
}
