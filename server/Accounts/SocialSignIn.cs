/*
 * Answers as a social network would, with the device standing in for the user. Login hands out a
 * pass for the device's profile. That pass then reads the profile, enters the game or ties the
 * profile to the calling account.
 */
using Practice.Doors;
using Practice.Saves;

namespace Practice.Accounts;

/// <summary>Plays a social network in which everybody has a profile already, known by the computer in use.</summary>
internal sealed class SocialSignIn(IdentityDesk desk) : IFeature
{
    private const string Provider = "social";

    public void Open(Entrance entrance)
    {
        entrance.Open("POST", "/vk/login", call => new { token = desk.PassFor(Profile(call.Query("device"))) });
        entrance.Open("GET", "/vk/users.get", call => new
        {
            response = new[] { new { first_name = desk.ByPass(call.Query("access_token")).Name, last_name = "Quill" } },
        });
        entrance.Open("GET", "/vk/token", call => desk.Enter(desk.ByPass(call.Query("token"))));
        entrance.Put("/users/{user}/providers/vk", call => desk.Tie(desk.ByPass(call.Body.Text("token")), call.Account));
    }

    private Identity Profile(string device)
    {
        // The first login from a device creates its profile and later ones find it again, so a
        // device keeps one identity.
        if (desk.Find(Provider, device) is { } known) return known;
        var profile = new Identity { Provider = Provider, Name = device };
        desk.Add(profile);
        return profile;
    }
}
