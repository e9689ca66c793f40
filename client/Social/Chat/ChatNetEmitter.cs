using Player;
using QMNet;
using QMNet.Packets.Chat;

namespace Chat;

/// <summary>Tells what happens in chats, after <see cref="ChatData"/> has taken it over.</summary>
public interface IChatEmitter
{
    /// <summary>In any chat, also of the hero itself.</summary>
    event Action<string, MessageData>? OnNewMessage;
    event Action<string>? OnMarkedAsRead;
    /// <summary>The player looks at another chat; the lines over the map follow him.</summary>
    event Action<string>? OnChatSelected;
    event Action? OnHeroRemovedFromBlackList, OnHeroRemovedFromFavorites, OnHeroAddedToBlackList, OnHeroAddedToFavorites, OnHeroAddedToContacts;

    void SelectChat(string chatId);
    void AddToContacts(string userId, string heroId);
}

/// <summary>What others write, and whom the hero likes or blocks, from the server's events.</summary>
public sealed class ChatNetEmitter : IChatEmitter
{
    private readonly ChatData _data;
    private readonly INotifier _notifier;
    private readonly IEventManager _eventManager;
    private readonly IHeroStateHolder _heroState;
    /// <summary>The only one whose words the server sends.</summary>
    private string _regionChat = "";

    public ChatNetEmitter(IHeroStateHolder heroState, IEventManager eventManager, ChatData data, INotifier notifier)
    {
        (_heroState, _eventManager, _data, _notifier) = (heroState, eventManager, data, notifier);
        eventManager.AddPersistentHandler("ChatStream.Message", message => Hear(message.Text("chatId"), new(message)));
        eventManager.AddPersistentHandler("HeroEvents.FavoritesAdded", message =>
            Meet(message.Child("favorite").Text("userId"), message.Child("favorite").Text("heroId"), data.IsInFavorites, data.AddFavorite, () => OnHeroAddedToFavorites?.Invoke()));
        eventManager.AddPersistentHandler("HeroEvents.FavoritesDeleted", message =>
        {
            data.RemoveFavorite(message.Child("favorite").Text("heroId"));
            OnHeroRemovedFromFavorites?.Invoke();
        });
        eventManager.AddPersistentHandler("HeroEvents.BlacklistAdded", message =>
            Meet(message.Child("blockedUser").Text("userId"), message.Child("blockedUser").Text("heroId"), data.IsInBlackList, data.AddBlackList, () => OnHeroAddedToBlackList?.Invoke()));
        eventManager.AddPersistentHandler("HeroEvents.BlacklistDeleted", message =>
        {
            data.RemoveFromBlackList(message.Child("blockedUser").Text("heroId"));
            OnHeroRemovedFromBlackList?.Invoke();
        });
        eventManager.AddPersistentHandler("HeroEvents.MarkedAsRead", message =>
        {
            data.SetChatRead(message.Text("chatId"), true);
            OnMarkedAsRead?.Invoke(message.Text("chatId"));
        });
        // A new line need not know what was chosen on the one before it.
        data.Renewed += () =>
        {
            if (_regionChat != "") SendRegion();
        };
    }

    public event Action<string, MessageData>? OnNewMessage;
    public event Action<string>? OnMarkedAsRead, OnChatSelected;
    public event Action? OnHeroRemovedFromBlackList, OnHeroRemovedFromFavorites, OnHeroAddedToBlackList, OnHeroAddedToFavorites, OnHeroAddedToContacts;

    public void SelectChat(string chatId)
    {
        var isRegion = Parser.IsRegionChat(chatId);
        if (isRegion && chatId != _regionChat)
        {
            // What was said there while the player listened to another region was never sent.
            _data.ForgetMessages(chatId);
            _regionChat = chatId;
        }
        OnChatSelected?.Invoke(chatId);
        if (isRegion) SendRegion();
    }

    public void AddToContacts(string userId, string heroId) => Meet(userId, heroId, _data.IsInContacts,
        hero => _data.AddToContacts(new(new DateTimeOffset(ServerClock.UtcNow).ToUnixTimeMilliseconds(), hero)), () => OnHeroAddedToContacts?.Invoke());

    private void SendRegion() => _eventManager.SendPacket(new SetRegion(Parser.GetRegionId(_regionChat)));

    private void Hear(string chatId, MessageData message)
    {
        _data.AddMessage(chatId, message);
        if (!Parser.IsRegionChat(chatId) && !_heroState.Identity.IsPlayersHero(message.HeroId) && !_data.IsInBlackList(message.HeroId))
        {
            if (chatId != _data.WatchedChat) _data.SetChatRead(chatId, false);
            if (Parser.IsPrivateChat(chatId)) AddToContacts(message.UserId, message.HeroId);
        }
        OnNewMessage?.Invoke(chatId, message);
    }

    /// <summary>
    /// Events name a hero only by its ids. What comes before contacts and relations are known will be among them, and what comes
    /// twice asks twice, but is added once.
    /// </summary>
    private void Meet(string userId, string heroId, Func<string, bool> isKnown, Action<ShortHeroProfile> add, Action tell)
    {
        if (!_data.IsContactsInitialized || isKnown(heroId)) return;
        ChatAPI.GetShortHeroProfile(userId, heroId, hero =>
        {
            if (isKnown(heroId)) return;
            add(hero);
            tell();
        }, error => _notifier.Notify(SayFailure(error)));
    }
}
