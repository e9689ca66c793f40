namespace QMNet;

/// <summary>Makes a new account that nothing but this device knows.</summary>
public interface IAnonymous
{
    void LoginAnonymous(Action? onSuccess, Action<string>? onFail);
}

public interface IBasicAuth
{
    void SignIn(string email, string password, Action? onComplete, Action<int, string>? onFail);

    /// <summary>Ties the current account to a new e-mail identity, or finds that this e-mail has an account already.</summary>
    void SignUp(string email, string password, Action? onCreate, Action? onComplete, Action<int, string>? onFail);
}

public interface IVkAuth
{
    void SignInVk(Action? onSuccess, Action? onCancel, Action<string>? onFail);

    /// <summary>Ties the current account to the player's profile in the social network.</summary>
    void SignUpVk(Action? onSuccess, Action? onCancel, Action<string>? onFail);

    void LogoutVK();
}
