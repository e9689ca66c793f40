/*
 * Keeps two lists of hero ids with each hero, favorites and blacklist, and lets clients read and
 * change them. Both lists share Add and Remove, which get the list to change along with the event
 * and key to report it by. ChatHouse asks Blocks before it lets a letter through, and uses Card to
 * show heroes.
 */
using Practice.Doors;
using Practice.Lines;
using Practice.Saves;

namespace Practice.Chats;

/// <summary>Whom a hero likes, and whom it does not want to hear.</summary>
internal sealed class Relations(EventBus bus, Store store) : IFeature
{
    public void Open(Entrance entrance)
    {
        const string favorite = $"{Entrance.Hero}/favorites/{{otherUser}}/{{otherHero}}", blocked = $"{Entrance.Hero}/blacklist/{{otherUser}}/{{otherHero}}";
        entrance.Get($"{Entrance.Hero}/relations", call => new { blacklist = Cards(Of(call.Hero).Blacklist), favorites = Cards(Of(call.Hero).Favorites) });
        entrance.Post(favorite, call => Add(call, Of(call.Hero).Favorites, "FavoritesAdded", "favorite"));
        entrance.Post($"{favorite}/delete", call => Remove(call, Of(call.Hero).Favorites, "FavoritesDeleted", "favorite"));
        entrance.Post(blocked, call => Add(call, Of(call.Hero).Blacklist, "BlacklistAdded", "blockedUser"));
        entrance.Delete(blocked, call => Remove(call, Of(call.Hero).Blacklist, "BlacklistDeleted", "blockedUser"));
    }

    /// <summary>
    /// Works one way: it asks whether the first hero has shut out the second, so the order of
    /// arguments matters.
    /// </summary>
    public static bool Blocks(Hero hero, Hero other) => Of(hero).Blacklist.Contains(other.Id);

    public object Card(Hero hero) => new { userId = store.OwnerOf(hero).Id, heroId = hero.Id, hero.Name, hero.RaceId, hero.ClassId, rankId = "none", hero.Level };

    private static Lists Of(Hero hero) => hero.Own.Of<Lists>("relations");

    /// <summary>
    /// Ids for which no hero is found are dropped from the answer but stay in the list.
    /// </summary>
    private IEnumerable<object> Cards(IEnumerable<string> heroes) => heroes.Select(store.FindHero).OfType<Hero>().Select(Card);

    /// <summary>
    /// Adding a hero twice keeps one entry, yet the client is told each time.
    /// </summary>
    private void Add(Call call, List<string> list, string happened, string key)
    {
        var other = store.FindHero(call.Route("otherUser"), call.Route("otherHero"));
        if (other == call.Hero) throw new Refusal("relation.self", "This is the hero itself.");
        if (!list.Contains(other.Id)) list.Add(other.Id);
        Tell(call, happened, key);
    }

    /// <summary>
    /// Goes by the id in the route without looking the hero up, so an entry can be removed even
    /// when its hero is gone.
    /// </summary>
    private void Remove(Call call, List<string> list, string happened, string key)
    {
        list.Remove(call.Route("otherHero"));
        Tell(call, happened, key);
    }

    /// <summary>
    /// A dictionary, because the name of the property differs between the lists.
    /// </summary>
    private void Tell(Call call, string happened, string key) => bus.Send(call.Hero, $"HeroEvents.{happened}",
        new Dictionary<string, object> { [key] = new { userId = call.Route("otherUser"), heroId = call.Route("otherHero") } });

    private sealed class Lists
    {
        public List<string> Favorites { get; init; } = [];

        public List<string> Blacklist { get; init; } = [];
    }
}
