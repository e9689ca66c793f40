/*
 * Answers with an account's state and stores star counts per platform. Core builds the account's
 * own share of that state and is handed to Parts, which the state route asks for the account of
 * the call.
 */
using Practice.Doors;
using Practice.Saves;

namespace Practice.Accounts;

internal sealed class AccountState : IFeature
{
    public Parts<Account> Parts { get; } = new(Core);

    public void Open(Entrance entrance)
    {
        entrance.Get("/users/{user}/state", call => Parts.Of(call.Account));
        entrance.Put("/users/{user}/stars/{platform}/{count:int}", call =>
        {
            // Replaces the count stored for this platform; nothing is added up.
            call.Account.Stars[call.Route("platform")] = int.Parse(call.Route("count"), System.Globalization.CultureInfo.InvariantCulture);
        });
        // The token by which a phone would be woken; nobody is woken here.
        entrance.Put("/users/{user}/firebase", _ => { });
    }

    /// <summary>
    /// Retired heroes are left out. Premium time is what remains, never below 0: an end of 500 at a
    /// time of 800 gives 0.
    /// </summary>
    private static object Core(Account account) => new
    {
        heroes = account.Heroes.Where(h => !h.IsRetired).Select(h => new
        {
            heroId = h.Id,
            h.Name,
            h.RaceId,
            h.ClassId,
            h.Level,
            lastActivityTm = h.LastActivity,
        }),
        account.MaxHeroes,
        account.IsBanned,
        account.Crystals,
        account.Quillcoins,
        account.Premium,
        premiumDuration = Math.Max(0, account.PremiumEnd - Clock.Now),
        superHeroId = account.Heroes.Find(h => h is { IsTutorial: true, IsRetired: false })?.Id ?? "",
        starsList = account.Stars,
    };
}
