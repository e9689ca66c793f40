using QMNet;

namespace Chat;

/// <summary>All that the client knows of chats: whom the hero likes, blocks and writes to, what was said, and what of it is new.</summary>
public sealed class ChatData
{
    private const int PoolSize = 50;

    private readonly Dictionary<string, ShortHeroProfile> _favorites = [], _blackList = [];
    private readonly Dictionary<string, ChatContact> _contacts = [];
    private readonly Dictionary<string, CircularPool<MessageData>> _messages = [];
    /// <summary>What is pushed while the messages before it are still on their way.</summary>
    private readonly Dictionary<string, List<MessageData>> _early = [];
    private readonly HashSet<string> _unread = [];

    /// <summary>All was fetched anew, and messages are to be.</summary>
    public event Action? Renewed;

    /// <summary>The player sees what is said in this chat: it is no news to him.</summary>
    public string WatchedChat { get; set; } = "";

    /// <summary>What the clan said until then was heard, or is from before the player came.</summary>
    public DateTime ClanHeard { get; set; } = ServerClock.UtcNow.ToLocalTime();

    /// <summary>Contacts and relations are known.</summary>
    public bool IsContactsInitialized { get; private set; }

    /// <summary>With whom the hero wrote last stands at the end.</summary>
    public IEnumerable<ShortHeroProfile> ContactList => _contacts.Values.OrderBy(contact => contact.LastUpdateTime).Select(contact => contact.HeroProfile);

    /// <summary>In the same order; those without letters come first.</summary>
    public IEnumerable<ShortHeroProfile> Favorites => _favorites.Values.OrderBy(hero => _contacts.GetValueOrDefault(hero.HeroId).LastUpdateTime);

    public IEnumerable<ShortHeroProfile> BlackList => _blackList.Values;

    public void AddFavorite(ShortHeroProfile hero) => _favorites[hero.HeroId] = hero;
    public bool RemoveFavorite(string heroId) => _favorites.Remove(heroId);
    public bool IsInFavorites(string heroId) => _favorites.ContainsKey(heroId);

    public void AddBlackList(ShortHeroProfile hero) => _blackList[hero.HeroId] = hero;
    public bool RemoveFromBlackList(string heroId) => _blackList.Remove(heroId);
    public bool IsInBlackList(string heroId) => _blackList.ContainsKey(heroId);

    public void AddToContacts(ChatContact contact) => _contacts[contact.HeroProfile.HeroId] = contact;
    public bool IsInContacts(string heroId) => _contacts.ContainsKey(heroId);

    /// <summary>In the place of all that was known of them.</summary>
    public void SetContacts(IEnumerable<ChatContact> contacts, IEnumerable<ShortHeroProfile> blackList, IEnumerable<ShortHeroProfile> favorites)
    {
        _contacts.Clear();
        _blackList.Clear();
        _favorites.Clear();
        foreach (var contact in contacts) AddToContacts(contact);
        foreach (var hero in blackList) AddBlackList(hero);
        foreach (var hero in favorites) AddFavorite(hero);
        IsContactsInitialized = true;
    }

    public void SetChatRead(string chatId, bool read)
    {
        if (read) _unread.Remove(chatId);
        else _unread.Add(chatId);
    }

    public bool HasUnreadMessages(string chatId) => _unread.Contains(chatId);

    /// <summary>With how many heroes there are letters to read. Those of blocked ones do not count.</summary>
    public int CountUnreadLetters() => _unread.Count(chatId => Parser.IsPrivateChat(chatId) && !IsInBlackList(Parser.GetHeroId(chatId)));

    /// <summary>The messages of a chat are there, and pushed ones follow them.</summary>
    public bool IsValid(string chatId) => _messages.ContainsKey(chatId);

    /// <summary>From now on what is pushed is kept until they come.</summary>
    public void AwaitMessages(string chatId) => _early.TryAdd(chatId, []);

    /// <summary>They will not come.</summary>
    public void GiveUpMessages(string chatId) => _early.Remove(chatId);

    /// <param name="messages">The oldest first. What was pushed meanwhile may be among them or not.</param>
    public void SetMessages(string chatId, MessageData[] messages)
    {
        _early.Remove(chatId, out var early);
        _messages[chatId] = new([.. messages, .. (early ?? []).Except(messages)], PoolSize);
    }

    public void AddMessage(string chatId, MessageData message)
    {
        if (_messages.TryGetValue(chatId, out var pool)) pool.AddItem(message);
        else _early.GetValueOrDefault(chatId)?.Add(message);
        if (Parser.ParseChatId(chatId) == "clan") ClanHeard = message.Created;
        if (Parser.IsPrivateChat(chatId) && _contacts.TryGetValue(Parser.GetHeroId(chatId), out var contact))
            AddToContacts(contact with { LastUpdateTime = new DateTimeOffset(message.Created).ToUnixTimeMilliseconds() });
    }

    /// <summary>The oldest first, as they are now. None of a chat that was never opened.</summary>
    public MessageData[] GetMessages(string chatId) => _messages.TryGetValue(chatId, out var pool) ? [.. pool] : [];

    /// <summary>They are fetched anew when somebody looks at the chat.</summary>
    public void ForgetMessages(string chatId) => _messages.Remove(chatId);

    /// <summary>Some may have been lost: each chat is fetched anew when somebody looks at it.</summary>
    public void Renew()
    {
        _messages.Clear();
        Renewed?.Invoke();
    }
}
