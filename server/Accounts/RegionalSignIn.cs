/*
 * Serves a login and registration under /parse, and turns the session token they return into entry
 * to a game account. Both requests end in Vouch, which issues a pass for the identity. The client
 * brings that pass back either to GET /auth, to enter with it, or to PUT /auth/parse, to tie the
 * identity to the account making the call.
 */
using Practice.Doors;
using Practice.Saves;

namespace Practice.Accounts;

/// <summary>The login backend of some regions, and what the game's own server makes of those it vouches for.</summary>
internal sealed class RegionalSignIn(IdentityDesk desk) : IFeature
{
    private const string Provider = "parse";

    public void Open(Entrance entrance)
    {
        // An unknown name and a wrong password end in the same refusal, so the answer does not
        // tell which of them failed.
        entrance.Open("GET", "/parse/login", call => Vouch(desk.Find(Provider, call.Query("username")) is { } known && known.Knows(call.Query("password"))
            ? known
            : throw new BackendRefusal(101, "Invalid username/password.")));
        entrance.Open("POST", "/parse/users", call => Vouch(Add(call.Body.Text("username"), call.Body.Text("password"))));
        entrance.Open("GET", "/auth", call => desk.Enter(desk.ByPass(call.Header("providerUserToken"))));
        entrance.Put("/auth/parse", call => desk.Tie(desk.ByPass(call.Body.Text("providerUserToken")), call.Account));
    }

    private object Vouch(Identity identity) => new { objectId = identity.Name, sessionToken = desk.PassFor(identity) };

    private Identity Add(string name, string password)
    {
        // Both checks come before the identity is made, so a refused registration leaves nothing
        // at the desk.
        if (!Identity.IsAddress(name)) throw new BackendRefusal(125, "Email address format is invalid.");
        if (desk.Find(Provider, name) != null)
            throw new BackendRefusal(202, "Account already exists for this username.");
        var identity = Identity.WithPassword(Provider, name, password);
        desk.Add(identity);
        return identity;
    }

    /// <summary>The backend words its refusals in its own way.</summary>
    private sealed class BackendRefusal(int code, string error) : Refusal("", error)
    {
        /// <summary>
        /// Replaces the body because this backend's clients get a numeric code, while the base
        /// refusal is given an empty one.
        /// </summary>
        public override string Body => Json.Text(new { code, error = Message });
    }
}
