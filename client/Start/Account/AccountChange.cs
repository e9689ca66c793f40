using QM.SceneManagement;
using QMNet;

namespace StartedScreen;

/// <summary>
/// Somebody else is signed in. Nothing that the start screen shows is his, so it begins anew; until then it is covered, and nobody
/// acts for an account that he does not see.
/// </summary>
public sealed class AccountChange(AbstractAuth auth, IScenesManager scenesManager, IErrorHandler errorHandler, ILoader loader)
{
    public void Complete()
    {
        loader.Enable();
        HeroAPI.SetHeroId("", false); // one of the former account's
        UserAPI.GetUserState(() =>
        {
            if (!AuthChecker.IsAuthResultCorrect(errorHandler)) return;
            PushNotifications.Instance.UpdateServerToken();
            UserAPI.KeepUserState();
            scenesManager.LoadLogin();
        }, errorHandler.HandleError);
    }

    /// <summary>Leaves the account to its owner; whoever plays on here is a new guest.</summary>
    public void Logout()
    {
        if (!LoginAPI.HasUser) return;
        loader.Enable();
        auth.Logout();
        auth.LoginAnonymous(Complete, errorHandler.HandleError);
    }
}
