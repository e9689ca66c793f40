/*
 * Signs in through SignInVk; its second callback answers false without a reason, while a code
 * reaches failed.
 */
using StartedScreen;

namespace UI.Authorization;

public sealed class SocialAuth() : SocialForm("signin", Say("start.screen.auth.social.title"))
{
    protected override void Submit() => Confirm((answered, failed) =>
        Auth.SignInVk(() => answered(true), () => answered(false), code => failed(Reason(code, code))), Account.Complete);
}
