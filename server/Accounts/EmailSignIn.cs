/*
 * Signs people in and up by e-mail address and password, and answers with a pass instead of an
 * account. The pass is then brought to one of two routes: one enters the account that holds the
 * identity, the other ties the identity to the account of the call.
 */
using Practice.Doors;
using Practice.Saves;

namespace Practice.Accounts;

/// <summary>Knows e-mail addresses with their passwords, and lets those in who have proved theirs.</summary>
internal sealed class EmailSignIn(IdentityDesk desk) : IFeature
{
    private const string Provider = "e-mail";

    public void Open(Entrance entrance)
    {
        entrance.Open("POST", "/firebase/sign-in", call => new { token = desk.PassFor(Known(call.Body.Text("email"), call.Body.Text("password"))) });
        entrance.Open("POST", "/firebase/sign-up", call => new { token = desk.PassFor(Add(call.Body.Text("email"), call.Body.Text("password"))) });
        // Succeeds only once the identity is tied to an account; otherwise the desk forgets it if
        // still loose, and refuses.
        entrance.Open("GET", "/firebase/", call => desk.Enter(desk.ByPass(call.Query("token"))));
        entrance.Put("/users/{user}/providers/firebase", call => desk.Tie(desk.ByPass(call.Body.Text("token")), call.Account));
    }

    private Identity Known(string email, string password)
    {
        var identity = desk.Find(Provider, email) ?? throw new Refusal("14", "Nobody is known by this e-mail address.");
        return identity.Knows(password) ? identity : throw new Refusal("12", "The password is wrong.");
    }

    /// <summary>
    /// The new identity belongs to no account until its pass is used to tie it.
    /// </summary>
    private Identity Add(string email, string password)
    {
        if (!Identity.IsAddress(email)) throw new Refusal("11", "This is no e-mail address.");
        if (password.Length < 6) throw new Refusal("23", "A password has at least 6 characters.");
        if (desk.Find(Provider, email) != null) throw new Refusal("8", "This e-mail address is taken.");
        var identity = Identity.WithPassword(Provider, email, password);
        desk.Add(identity);
        return identity;
    }
}
