using Practice.Doors;
using Practice.Saves;

namespace Practice.Accounts;

/// <summary>
/// Who somebody is, apart from any account. An identity that has shown itself holds a pass for a while; whoever brings the
/// pass is let into its account or may tie it to one.
/// </summary>
internal sealed class IdentityDesk(Store store, SignIn guests) : IService
{
    private readonly Dictionary<string, Identity> _passes = [];
    /// <summary>Known since this start and tied to no account yet.</summary>
    private readonly List<Identity> _loose = [];

    public Identity? Find(string provider, string name) =>
        store.Accounts.SelectMany(a => a.Identities).Concat(_loose)
            .FirstOrDefault(i => i.Provider == provider && i.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    public void Add(Identity identity) => _loose.Add(identity);

    public string PassFor(Identity identity)
    {
        var pass = Store.NewToken();
        _passes[pass] = identity;
        return pass;
    }

    public Identity ByPass(string pass) => _passes.GetValueOrDefault(pass) ?? throw new Refusal("unauthorized", "This pass is not known.", 401);

    /// <summary>A first visit makes an account.</summary>
    public object Enter(Identity identity)
    {
        if (store.Accounts.FirstOrDefault(a => a.Identities.Contains(identity)) is { } known)
            return new { userId = known.Id, token = store.NewToken(known) };
        var (account, token) = guests.Welcome();
        Tie(identity, account);
        return new { userId = account.Id, token };
    }

    public void Tie(Identity identity, Account account)
    {
        foreach (var other in store.Accounts) other.Identities.Remove(identity);
        _loose.Remove(identity);
        account.Identities.Add(identity);
        store.Touch();
    }
}
