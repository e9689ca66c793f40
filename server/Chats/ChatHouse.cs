/*
 * Carries chat lines between heroes and keeps them in rooms within the store's shared state. A
 * chat's name decides who may use and hear it; Kind refuses names of any but three kinds, so code
 * that branches on it needs no other case. Say checks the text and the blacklist, adds the line to
 * its room and then sends it to the open lines that may hear it. Private chats have two sorts of
 * names, user and hero for clients, both hero ids for storage; Partner and LettersOf lead from one
 * to the other.
 */
using Practice.Clans;
using Practice.Doors;
using Practice.Lines;
using Practice.Saves;

namespace Practice.Chats;

/// <summary>
/// Chats by the names that clients give them: "region:LANGUAGE", "clan:ID", and "private:USER:HERO", where each of the two names
/// the other one.
/// </summary>
internal sealed class ChatHouse(EventBus bus, ClanRoll clans, Relations relations, Store store) : IFeature
{
    private const int LongestLine = 500, Shown = 50;

    /// <summary>
    /// Kept in memory only; until a client sends SetRegion its hero counts as reading English.
    /// </summary>
    private readonly Dictionary<Hero, string> _regions = [];

    private Dictionary<string, ChatRoom> Rooms => store.Shared.Of<Dictionary<string, ChatRoom>>("chats");

    /// <summary>Who has said something in which chat, as its author names it.</summary>
    public event Action<Hero, string>? Spoken;

    public void Open(Entrance entrance)
    {
        bus.On("ChatCommand.SetRegion", (line, message) => _regions[line.Hero] = message.Text("regionId"));
        entrance.Get($"{Entrance.Hero}/chats", call => new { groups = new[] { new { groupId = "private", chats = Letters(call.Hero) } } });
        entrance.Get("/chats/{chat}", call => new { messages = Room(call.Hero, call.Route("chat")).Lines.TakeLast(Shown) });
        entrance.Post("/chats/{chat}", call =>
        {
            // Spoken is raised here and not in Say, so lines that the server has people say call
            // forth no answers.
            var (hero, chat) = (call.Hero, call.Route("chat"));
            Say(hero, chat, call.Body.Text("text"));
            Spoken?.Invoke(hero, chat);
        });
        entrance.Post("/chats/{chat}/read", call =>
        {
            var hero = call.Hero;
            Room(hero, call.Route("chat")).Read[hero.Id] = Clock.Now;
            bus.Send(hero, "HeroEvents.MarkedAsRead", new { chatId = call.Route("chat") });
        });
    }

    /// <summary>The language in which the hero reads and is answered.</summary>
    public string RegionOf(Hero hero) => _regions.GetValueOrDefault(hero, "en");

    /// <summary>
    /// The name others use for their letters with this hero; the hero's own name for them holds the
    /// partner's ids.
    /// </summary>
    public string LettersWith(Hero hero) => $"private:{store.OwnerOf(hero).Id}:{hero.Id}";

    public void Say(Hero hero, string chat, string text)
    {
        if (string.IsNullOrWhiteSpace(text)) throw new Refusal("chat.empty", "Nothing was said.");
        if (text.Length > LongestLine) throw new Refusal("chat.long", "This is too long.", 400, LongestLine);
        // Comes before the room is sought, and so refuses an unknown kind of chat before anything
        // is kept.
        var other = Partner(chat);
        if (other != null && Relations.Blocks(other, hero)) throw new Refusal("chat.blocked", "This hero does not want to hear from you.", 403);
        var room = Room(hero, chat);
        // Times within a room must rise, since lines count as new when later than the last
        // reading. If the last line has 1000 and the clock still says 1000, this one gets 1001.
        var line = new Said(text, store.OwnerOf(hero).Id, hero.Id, hero.Name, Math.Max(Clock.Now, room.Lines.LastOrDefault()?.Created + 1 ?? 0));
        room.Add(line);
        // A partner gets the chat named after the author, others as the author named it.
        foreach (var listener in bus.Lines.Where(listener => Hears(listener.Hero, hero, other, chat)).ToArray())
            listener.Send("ChatStream.Message", new { chatId = listener.Hero == other ? LettersWith(hero) : chat, line.Text, line.UserId, line.HeroId, line.Name, line.Created });
        store.Touch();
    }

    /// <summary>
    /// Regions go by what the listener reads now, so an author who writes to another region does
    /// not get the line back.
    /// </summary>
    private bool Hears(Hero listener, Hero author, Hero? other, string chat) => Kind(chat) switch
    {
        "private" => listener == author || listener == other,
        "clan" => clans.Get(Part(chat, 1)).Members.ContainsKey(listener.Id),
        _ => RegionOf(listener) == Part(chat, 1),
    };

    /// <summary>Both sides of an exchange of letters find the same room, though they name it differently.</summary>
    private ChatRoom Room(Hero hero, string chat)
    {
        if (Kind(chat) == "clan" && !clans.Get(Part(chat, 1)).Members.ContainsKey(hero.Id)) throw new Refusal("clan.member", "This hero is not in the clan any more.");
        var name = Partner(chat) is { } other ? LettersOf(hero.Id, other.Id) : chat;
        // Merely opening a chat makes its room, which is why Letters must pass over rooms without
        // lines before it takes the last one.
        return Rooms.TryGetValue(name, out var room) ? room : Rooms[name] = new();
    }

    private Hero? Partner(string chat) => Kind(chat) == "private" ? store.FindHero(Part(chat, 1), Part(chat, 2)) : null;

    private IEnumerable<object> Letters(Hero hero) =>
        from room in Rooms
        where Kind(room.Key) == "private" && room.Value.Lines.Count > 0
        let heroes = new[] { Part(room.Key, 1), Part(room.Key, 2) }
        where heroes.Contains(hero.Id)
        let other = store.FindHero(heroes[0] == hero.Id ? heroes[1] : heroes[0])
        where other != null
        select new { chatId = LettersWith(other), count = room.Value.CountNew(hero.Id), updated = room.Value.Lines[^1].Created, hero = relations.Card(other) };

    /// <summary>
    /// Ids are put in order, so that a to b and b to a both give private:a:b.
    /// </summary>
    private static string LettersOf(string one, string other) => string.CompareOrdinal(one, other) < 0 ? $"private:{one}:{other}" : $"private:{other}:{one}";

    private static string Kind(string chat) => Part(chat, 0) is var kind and ("private" or "clan" or "region") ? kind : throw new Refusal("chat.unknown", "There is no such chat.", 404);

    private static string Part(string chat, int index) => chat.Split(':').ElementAtOrDefault(index) ?? "";
}
