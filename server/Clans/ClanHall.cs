/*
 * Answers what clients read and order under "/clans/{clan}". A request finds its clan by the route
 * through Named, or through Allowed where the caller's role must hold a privilege, and then goes
 * to ClanRoll or Greetings, which change the lists and tell the members. Only the description and
 * the automatic acceptance are set here directly, each followed by Tell, which also writes the log
 * and touches the store.
 */
using Practice.Doors;
using Practice.Heroes;
using Practice.Saves;

namespace Practice.Clans;

/// <summary>What members read of their clan, and what they order there.</summary>
internal sealed class ClanHall(ClanRoll roll, Greetings greetings, ClanTasks tasks, HeroState state, Store store) : IFeature
{
    private const int LongestDescription = 300;

    public void Open(Entrance entrance)
    {
        const string one = "/clans/{clan}";
        state.Whole.Add("clan", roll.Shown);
        state.Profile.Add("clan", roll.Shown);
        entrance.Get("/clans/roles", _ => new { roles = roll.Roles });
        entrance.Get(one, call => Shown(Named(call)));
        entrance.Get($"{one}/profile", call => Outside(Named(call)));
        entrance.Get($"{one}/log", call =>
        {
            var clan = Named(call);
            // One member among the heroes of the account is enough; it need not be the hero who is
            // being played.
            if (!call.Account.Heroes.Exists(hero => clan.Members.ContainsKey(hero.Id))) throw new Refusal("clan.member", "This hero is not in the clan any more.", 403);
            return new { log = clan.Past.Log.TakeLast(call.QueryNumber("count")) };
        });
        entrance.Post($"{one}/request", call => roll.Ask(Named(call), call.Hero));
        entrance.Post($"{one}/accept", call => roll.TakeIn(Allowed(call, "accept"), Waiting(call), call.Hero));
        entrance.Post($"{one}/reject", call =>
        {
            var (hero, caller) = (Waiting(call), call.Hero);
            // Heroes take back their own request without any privilege; to turn down somebody else
            // takes "accept".
            roll.Reject(hero == caller ? Named(call) : Allowed(call, "accept"), hero, caller);
        });
        entrance.Post($"{one}/left", call =>
        {
            var (hero, caller) = (Meant(call), call.Hero);
            var clan = hero == caller ? Named(call) : Allowed(call, "kick");
            // This holds for the leader's own wish as well as for a kick: he first needs another
            // role, or disbands the clan. Without it roll.Remove would let him go and make the
            // highest of the others leader.
            if (clan.Members.GetValueOrDefault(hero.Id) == "admin") throw new Refusal("clan.admin", "The leader cannot leave the clan.");
            roll.Remove(clan, hero, caller);
        });
        entrance.Post($"{one}/remove", call =>
        {
            var clan = Allowed(call, "modify");
            // Only a lone member with no requests waiting may disband: 1 + 0 passes, while one
            // member and one request make 2 and are refused.
            if (clan.Members.Count + clan.Requests.Count > 1) throw new Refusal("clan.crowded", "Somebody still counts on this clan.");
            roll.Disband(clan);
        });
        entrance.Put($"{one}/role", call => roll.SetRole(Allowed(call, "modify"), Meant(call), call.Body.Text("roleId"), call.Hero));
        entrance.Post($"{one}/description", call =>
        {
            var (clan, description) = (Allowed(call, "modify"), call.Body.Text("description"));
            // Comes before the change, so that a text that is refused leaves the old one in place.
            CheckDescription(description);
            clan.Description = description;
            roll.Tell(clan, "DescriptionUpdated", new { description, actorHeroName = call.Hero.Name });
        });
        entrance.Put($"{one}/settings", call =>
        {
            var clan = Allowed(call, "accept");
            // Counts for heroes who ask from now on; requests that wait already still need a
            // decision, as only roll.Ask looks at this.
            clan.IsAutoAccept = call.Body.Flag("isAutoAccept");
            roll.Tell(clan, "IsAutoAcceptUpdated", new { value = clan.IsAutoAccept, heroName = call.Hero.Name });
        });
        entrance.Post($"{one}/greetings", call => greetings.Greet(Named(call), call.Hero, store.FindHero(call.Body.Text("targetUserId"), call.Body.Text("targetHeroId"))));
        // Reading this takes the gold: the greetings are marked as received, and a second call is
        // refused until somebody greets the hero again.
        entrance.Get($"{one}/greetings", call => new { resources = greetings.Take(Named(call), call.Hero) });
    }

    public static void CheckDescription(string description)
    {
        // 300 characters still pass, 301 do not. Founding holds new clans to the same limit.
        if (description.Length > LongestDescription) throw new Refusal("clan.description", "This is too long.", 400, LongestDescription);
    }

    private Clan Named(Call call) => roll.Get(call.Route("clan"));

    private Clan Allowed(Call call, string privilege)
    {
        var clan = Named(call);
        roll.Check(clan, call.Hero, privilege);
        return clan;
    }

    private Hero Meant(Call call) => store.FindHero(call.Body.Text("userId"), call.Body.Text("heroId"));

    /// <summary>
    /// Somebody else may have decided, or the hero may have withdrawn, since the client read the
    /// list.
    /// </summary>
    private Hero Waiting(Call call) => Meant(call) is var hero && Named(call).Requests.Contains(hero.Id)
        ? hero
        : throw new Refusal("clan.request", "This hero does not ask to join any more.");

    /// <summary>For anybody.</summary>
    private static object Outside(Clan clan) => new { clan.Id, clan.Title, clan.Description, count = clan.Members.Count, level = 1, clan.Created };

    private object Shown(Clan clan)
    {
        // Heroes who cannot be found are left out, so this list can be shorter than the count that
        // Outside gives.
        var members = clan.Members.Select(m => (Hero: store.FindHero(m.Key), RoleId: m.Value)).Where(m => m.Hero != null);
        // Reading can change the clan: greetings.Of drops old greetings and tasks.Shown replaces
        // overdue tasks, and both tell the members of it.
        return new
        {
            clan.Id,
            clan.Title,
            clan.Description,
            clan.Created,
            capacity = Clan.Capacity,
            members = members.Select(m => new { hero = roll.Card(m.Hero!), m.RoleId }),
            requests = clan.Requests.Select(store.FindHero).OfType<Hero>().Select(hero => new { hero = roll.Card(hero) }),
            greetings = greetings.Of(clan),
            maxGreetings = Clan.MaxGreetings,
            clan.IsAutoAccept,
            tasks = tasks.Shown(clan),
        };
    }
}
