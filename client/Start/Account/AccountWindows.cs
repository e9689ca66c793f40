/*
 * Creates the account windows, each on an object of its own under the given root, and connects
 * them. The two selections, for signing in and for registering, come first because the guest,
 * reminder and have-an-account windows take them as arguments. They are shared, so the same window
 * opens whichever way the player comes.
 */
using Engine.Scenes;
using UI.Authorization;
using UI.Registration;

namespace StartedScreen;

/// <summary>All windows by which somebody signs in, registers and logs out.</summary>
internal sealed class AccountWindows
{
    public AccountWindows(SceneObject root)
    {
        var signIn = root.Add("sign in").Add(new TypeSelection("signin", Say("start.screen.auth.select.type.title"),
            root.Add("mail").Add<MailAuth>(), root.Add("social").Add<SocialAuth>()));
        var register = root.Add("register").Add(new TypeSelection("register", Say("start.screen.reg.select.type.title"),
            root.Add("mail registration").Add<MailReg>(), root.Add("social registration").Add<SocialReg>()));
        Guest = root.Add("guest").Add(new AuthOrRegSelectDialog(signIn, register));
        Reminder = root.Add("reminder").Add(new RegistrationRememberer(register));
        Logout = root.Add("logout").Add<LogoutWindow>();
        HaveAnAccount = root.Add("have an account").Add(new HaveAnAccount(signIn));
    }

    public AuthOrRegSelectDialog Guest { get; }
    public RegistrationRememberer Reminder { get; }
    public LogoutWindow Logout { get; }
    public HaveAnAccount HaveAnAccount { get; }
}
