using Engine;

namespace QMNet;

/// <summary>The one door to every way of signing in. What this build lacks fails at once.</summary>
public abstract class AbstractAuth(INetwork network) : IBasicAuth, IAnonymous, IVkAuth
{
    /// <summary>Nobody is signed in since a logout: the game must not go on to the choice of heroes.</summary>
    public static bool LoginFailed
    {
        get => Project.Get<UserState>().LoginFailed;
        set => Project.Get<UserState>().LoginFailed = value;
    }

    public abstract void LoginAnonymous(Action? onSuccess, Action<string>? onFail);
    public abstract void SignIn(string email, string password, Action? onComplete, Action<int, string>? onFail);
    public abstract void SignUp(string email, string password, Action? onCreate, Action? onComplete, Action<int, string>? onFail);

    public virtual void SignInVk(Action? onSuccess, Action? onCancel, Action<string>? onFail) => Refuse("vk login is not supported", onFail);
    public virtual void SignUpVk(Action? onSuccess, Action? onCancel, Action<string>? onFail) => Refuse("vk attach is not supported", onFail);
    public virtual void LogoutVK() { }

    public virtual void Logout()
    {
        LoginAPI.ClearPlayerPrefs();
        LoginFailed = true;
    }

    /// <summary>Whether there is any network to try; if not, the caller has been told.</summary>
    protected bool TestInternet(Action<string>? onFail)
    {
        if (network.IsReachable) return true;
        onFail?.Invoke(Say("auth.nointernet"));
        return false;
    }

    protected static Action LoginComplete(Action? next) => () =>
    {
        LoginFailed = false;
        next?.Invoke();
    };

    private static void Refuse(string reason, Action<string>? onFail)
    {
        Log.Warning(reason);
        onFail?.Invoke(reason);
    }
}
