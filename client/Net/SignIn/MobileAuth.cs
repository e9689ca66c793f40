/*
 * Puts the same two steps around each way of signing in: a network test before it, and
 * LoginComplete around the callback for success. A provider is called only when the test returns
 * true; its failures go to the caller's handler unchanged.
 */
namespace QMNet;

/// <summary>Signs in as a guest or by e-mail: the builds for a region without the social network.</summary>
public class IranMobileAuth(INetwork network, IBasicAuth mail, IAnonymous guest) : AbstractAuth(network)
{
    public override void LoginAnonymous(Action? onSuccess, Action<string>? onFail)
    {
        if (TestInternet(onFail)) guest.LoginAnonymous(LoginComplete(onSuccess), onFail);
    }

    public override void SignIn(string email, string password, Action? onComplete, Action<int, string>? onFail)
    {
        // The test reports a text alone, so code 0 is added, as EmailAuth does for failures
        // without a service's code.
        if (TestInternet(text => onFail?.Invoke(0, text))) mail.SignIn(email, password, LoginComplete(onComplete), onFail);
    }

    public override void SignUp(string email, string password, Action? onCreate, Action? onComplete, Action<int, string>? onFail)
    {
        // Only onCreate is wrapped: onComplete tells that the address has an account already,
        // which signs nobody in.
        if (TestInternet(text => onFail?.Invoke(0, text))) mail.SignUp(email, password, LoginComplete(onCreate), onComplete, onFail);
    }
}

/// <summary>All ways of signing in.</summary>
public sealed class MobileAuth(INetwork network, IBasicAuth mail, IVkAuth vk, IAnonymous guest) : IranMobileAuth(network, mail, guest)
{
    public override void SignInVk(Action? onSuccess, Action? onCancel, Action<string>? onFail)
    {
        if (TestInternet(onFail)) vk.SignInVk(LoginComplete(onSuccess), onCancel, onFail);
    }

    public override void SignUpVk(Action? onSuccess, Action? onCancel, Action<string>? onFail)
    {
        if (TestInternet(onFail)) vk.SignUpVk(LoginComplete(onSuccess), onCancel, onFail);
    }
}
