using Practice.Doors;
using Practice.Saves;

namespace Practice.Accounts;

/// <summary>
/// Who somebody is, apart from any account. An identity that has shown itself holds a pass for a while; whoever brings the
/// pass is let into its account or may tie it to one.
/// </summary>
internal sealed class IdentityDesk(Store store) : IService
{
    private readonly Dictionary<string, Identity> _passes = [];
    /// <summary>Known since this start and tied to no account yet.</summary>
    private readonly List<Identity> _loose = [];

    public Identity? Find(string provider, string name) =>
        store.Accounts.SelectMany(a => a.Identities).Concat(_loose)
            .FirstOrDefault(i => i.IsCalled(provider, name));

    public void Add(Identity identity) => _loose.Add(identity);

    public string PassFor(Identity identity)
    {
        var pass = Store.NewToken();
        _passes[pass] = identity;
        return pass;
    }

    public Identity ByPass(string pass) => _passes.GetValueOrDefault(pass) ?? throw new Refusal("unauthorized", "This pass is not known.", 401);

    /// <summary>
    /// Whoever has no account gets none here: it would take the place of the guest that he plays. What leads nowhere is forgotten,
    /// so that it can be registered.
    /// </summary>
    public object Enter(Identity identity)
    {
        if (OwnerOf(identity) is { } known) return new { userId = known.Id, token = store.NewToken(known) };
        _loose.Remove(identity);
        throw new Refusal("identity.unknown", "No account is registered this way.");
    }

    public void Tie(Identity identity, Account account)
    {
        var owner = OwnerOf(identity);
        if (owner == account) return;
        // The other account may have no other way in.
        if (owner != null) throw new Refusal("identity.taken", "Another account is registered this way already.");
        _loose.Remove(identity);
        account.Identities.Add(identity);
        store.Touch();
    }

    /// <summary>By name: what was forgotten and made anew is still the same.</summary>
    private Account? OwnerOf(Identity identity) => store.Accounts.FirstOrDefault(a => a.Identities.Exists(i => i.IsCalled(identity.Provider, identity.Name)));
}
