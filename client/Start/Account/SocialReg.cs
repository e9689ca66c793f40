/*
 * Registers through SignUpVk within WithAccount; errors of either reach failed, while the second
 * callback answers false without a reason.
 */
using StartedScreen;

namespace UI.Registration;

public sealed class SocialReg() : SocialForm("register", Say("start.screen.reg.social.title"))
{
    protected override void Submit() => Confirm((answered, failed) => StartScreen.WithAccount(() => Auth.SignUpVk(() => Registered(answered), () => answered(false), error => failed(SayFailure(error))), error => failed(SayFailure(error))), Congratulate);
}
