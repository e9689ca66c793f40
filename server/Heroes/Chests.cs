using Practice.Accounts;
using Practice.Catalogues;
using Practice.Controls;
using Practice.Doors;
using Practice.Lines;
using Practice.Saves;

namespace Practice.Heroes;

/// <summary>Each account has one chest of every kind. It opens when its time has come, or for its price, and then the time begins anew.</summary>
internal sealed class Chests(AccountState accounts, Commands commands, EventBus bus, Ledger ledger, Things things, Store store) : IFeature
{
    /// <param name="Wait">In seconds.</param>
    /// <param name="Price">Null for what can only be waited for.</param>
    /// <param name="Resources">The least and the most that lies in it.</param>
    /// <param name="Things">One of these lies in it, too; none of an empty list.</param>
    private sealed record Kind(string Id, int Wait, Price? Price, Dictionary<string, int[]> Resources, string[] Things);

    private sealed record Price(string ResourceId, int Count);

    private readonly Kind[] _kinds = World.Read<Kind[]>("chests.json");

    public void Open(Entrance entrance)
    {
        accounts.Parts.Add("gachas", account => _kinds.Where(kind => ReadyAt(account).ContainsKey(kind.Id)).Select(kind => Shown(account, kind)));
        entrance.Post("/users/{user}/gacha", call => HandOut(call.Account));
        entrance.Post($"{Entrance.Hero}/gacha", call =>
        {
            var kind = Find(call.Account, kind => kind.Id == call.Body.Text("gachaId"));
            if (ReadyAt(call.Account)[kind.Id] > Clock.Now) throw new Refusal("chest.early", "This chest does not open yet.");
            Empty(call, kind);
        });
        entrance.Post($"{Entrance.Hero}/exchange-crystals-to-chest", call =>
        {
            var kind = Find(call.Account, kind => kind.Price != null && ItemOf(kind) == call.Body.Text("itemId"));
            ledger.Pay(call.Hero, kind.Price!.ResourceId, -kind.Price.Count, "chest");
            Empty(call, kind);
        });
        commands.Add("chest", "ID", order =>
        {
            var account = store.OwnerOf(order.Hero);
            Begin(account, Find(account, kind => kind.Id == order.Word(0)), 0);
            return null;
        });
    }

    /// <summary>When the chests that the account has open, by their kinds.</summary>
    private static Dictionary<string, long> ReadyAt(Account account) => account.Own.Of<Dictionary<string, long>>("chests");

    private static string ItemOf(Kind kind) => $"{kind.Id}-chest";

    private Kind Find(Account account, Predicate<Kind> isWanted) =>
        Array.Find(_kinds, kind => isWanted(kind) && ReadyAt(account).ContainsKey(kind.Id)) ?? throw new Refusal("offer.unknown", "There is no such chest.");

    /// <summary>For the first time nobody has to wait for what cannot be bought.</summary>
    private void HandOut(Account account)
    {
        foreach (var kind in _kinds)
            if (ReadyAt(account).TryAdd(kind.Id, kind.Price == null ? Clock.Now : Clock.Now + kind.Wait * 1000L))
                Tell(account, "UserEvents.GachaAdded", new { gacha = Shown(account, kind) });
    }

    private void Empty(Call call, Kind kind)
    {
        var (hero, resources) = (call.Hero, kind.Resources.Select(r => (r.Key, Count: (long)Random.Shared.Next(r.Value[0], r.Value[1] + 1))).ToArray());
        var found = kind.Things.Length == 0 ? [] : new[] { Things.Make(kind.Things[Random.Shared.Next(kind.Things.Length)], hero.Level) };
        if (found.Length > 0) ledger.AddThings(hero, found);
        ledger.Give(hero, resources, "chest");
        bus.Send(hero, "HeroEvents.ChestOpened", new { things = found.Select(things.Shown), resources = resources.Select(r => new { id = r.Key, r.Count }), crystals = 0 });
        Begin(call.Account, kind, kind.Wait);
    }

    private void Begin(Account account, Kind kind, int wait)
    {
        ReadyAt(account)[kind.Id] = Clock.Now + wait * 1000L;
        Tell(account, "UserEvents.GachaStarted", new { gacha = Shown(account, kind) });
    }

    private static object Shown(Account account, Kind kind) => new
    {
        kind.Id,
        waitTil = ReadyAt(account)[kind.Id],
        item = kind.Price == null ? null : new { id = ItemOf(kind), kind.Price },
    };

    private void Tell(Account account, string name, object message)
    {
        foreach (var hero in account.Heroes) bus.Send(hero, name, message);
    }
}
