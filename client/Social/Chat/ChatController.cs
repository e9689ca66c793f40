using Player;
using QMNet;

namespace Chat;

/// <summary>Whatever the chat window can show; the name stands over it.</summary>
public interface INameHolder
{
    string Name { get; }
}

/// <summary>What every chat on the screen works with.</summary>
public sealed record ChatServices(IChatEmitter Emitter, IChatInitializer Initializer, ChatData Data, IHeroStateHolder HeroState, IWarningMessage Warning);

/// <summary>
/// One chat on the screen. It loads when the player comes to look at it, and reads for him what arrives while he does. What he sends
/// is seen when the server repeats it.
/// </summary>
public abstract class ChatController : INameHolder
{
    /// <summary>What the player has read, and the server has yet to be told of.</summary>
    private readonly HashSet<string> _read = [];
    private bool _isMarking;

    protected ChatController(ChatServices services, AbstractChatMessagesDisplay display)
    {
        (Services, Display) = (services, display);
        services.Emitter.OnNewMessage += OnNewMessage;
        services.Emitter.OnHeroAddedToBlackList += OnHeroAddedToBlackList;
        services.Emitter.OnHeroRemovedFromBlackList += Refresh;
        services.Data.Renewed += Refresh;
    }

    /// <summary>Empty while there is no such chat, like that of a clan for those who are in none.</summary>
    public abstract string ChatId { get; }
    public abstract string Name { get; }

    protected ChatServices Services { get; }
    protected AbstractChatMessagesDisplay Display { get; }
    protected bool IsOnScreen { get; private set; }

    public void Enter()
    {
        IsOnScreen = true;
        Init();
    }

    public void Leave()
    {
        if (IsOnScreen) Services.Data.WatchedChat = "";
        IsOnScreen = false;
    }

    /// <param name="onFail">Called when it was not taken.</param>
    public void Send(string message, Action onFail)
    {
        var text = message.TrimExt();
        var chatId = ChatId;
        if (chatId == "" || text == "") return;
        // Digits alone would go out as a number.
        ChatAPI.SendMessage(chatId, text + " ", error =>
        {
            if (chatId == ChatId) onFail();
            Services.Warning.Show(SayFailure(error));
        });
    }

    protected void Init()
    {
        var chatId = Services.Data.WatchedChat = ChatId;
        if (chatId == "") return;
        Display.SetLoading(true);
        // First, for what is said in a region while its older messages come is told only to those who have chosen it.
        Select(chatId);
        Services.Initializer.InitMessages(chatId, messages =>
        {
            if (!IsCurrent()) return;
            Display.Init(Services.HeroState.Identity.HeroId, messages.Where(message => !Services.Data.IsInBlackList(message.HeroId)));
            if (Services.Data.HasUnreadMessages(chatId)) MarkAsRead(chatId);
        }, () =>
        {
            if (IsCurrent()) Display.Init(Services.HeroState.Identity.HeroId, []);
        });

        // The player may look at another one by now.
        bool IsCurrent() => IsOnScreen && chatId == ChatId;
    }

    protected virtual void Select(string chatId) => Services.Emitter.SelectChat(chatId);

    /// <summary>Whose words are seen has changed. What is not on the screen loads when the player gets there.</summary>
    protected void Refresh()
    {
        if (IsOnScreen) Init();
    }

    protected virtual void OnHeroAddedToBlackList() => Refresh();

    private void OnNewMessage(string chatId, MessageData message)
    {
        if (!IsOnScreen || chatId != ChatId || Services.Data.IsInBlackList(message.HeroId)) return;
        Display.OnNewMessage(message);
        if (!Parser.IsRegionChat(chatId) && !Services.HeroState.Identity.IsPlayersHero(message.HeroId)) MarkAsRead(chatId);
    }

    /// <summary>One call at a time, however fast the others write, and also after the player has left.</summary>
    private void MarkAsRead(string chatId)
    {
        _read.Add(chatId);
        if (!_isMarking) MarkNext();
    }

    private void MarkNext()
    {
        var chatId = _read.FirstOrDefault();
        _isMarking = chatId != null;
        if (chatId == null) return;
        _read.Remove(chatId);
        ChatAPI.MarkAsRead(chatId).OnComplete(MarkNext);
    }
}
