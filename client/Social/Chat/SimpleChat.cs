using Engine.Painting;
using Engine.Widgets;
using Player;
using static Engine.Widgets.Ui;

namespace Chat;

/// <summary>The last lines of the chat that the player looked at last, over map and city. They never catch the pointer.</summary>
public sealed class SimpleChat() : View(ScreenLayer.Hud)
{
    private const int Edge = 16;

    private readonly SimpleChatMessagesDisplay _display = new();
    private SimpleChatController _controller = null!;
    private IGameSettings _gameSettings = null!;

    /// <summary>The window of all chats lies over it.</summary>
    public bool IsCovered
    {
        get;
        set
        {
            field = value;
            Follow();
        }
    }

    protected override Widget Build() => new Ghost(_display.Root).At(Spot.BottomLeft, left: Edge, bottom: Edge).Named("hud.chat");

    protected override void OnStart() => _controller.SetInitialChatId();

    protected override void OnEnable()
    {
        base.OnEnable();
        Follow();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        _controller.Leave();
    }

    private void Initialize(ChatServices services, IGameSettings gameSettings, IStateController state)
    {
        (_controller, _gameSettings) = (new(services, _display), gameSettings);
        While(() => gameSettings.OnChatSettingsChanged += SetChatEnabled, () => gameSettings.OnChatSettingsChanged -= SetChatEnabled);
        state.OnClanUpdated += _controller.LeaveOldClan;
    }

    private void SetChatEnabled(bool _) => Follow();

    /// <summary>What was said while it could not be seen is there as soon as it can.</summary>
    private void Follow()
    {
        Widget.Visible = IsActive && !IsCovered && _gameSettings.EnableChatMessageShow;
        if (Widget.Visible) _controller.Enter();
        else _controller.Leave();
    }
}

/// <summary>Follows the player from chat to chat.</summary>
public sealed class SimpleChatController : ChatController
{
    private string _chatId = "";

    public SimpleChatController(ChatServices services, AbstractChatMessagesDisplay display) : base(services, display) =>
        services.Emitter.OnChatSelected += UpdateChat;

    public override string ChatId => _chatId;
    public override string Name => "";

    public void SetInitialChatId() => Services.Emitter.SelectChat(Parser.GetRegionChatId(QmCultureInfo.InitialChatLocale));

    /// <summary>Nothing more will be said there to this hero.</summary>
    public void LeaveOldClan()
    {
        if (Parser.ParseChatId(_chatId) == "clan" && _chatId != Parser.GetClanChatId(Services.HeroState.Clan.ClanInfo.ClanId)) SetInitialChatId();
    }

    /// <summary>It follows, and chooses nothing itself.</summary>
    protected override void Select(string chatId) { }

    private void UpdateChat(string newChatId)
    {
        _chatId = newChatId;
        Refresh();
    }
}

/// <summary>A few lines, of which a new one takes the place of the oldest.</summary>
public sealed class SimpleChatMessagesDisplay : AbstractChatMessagesDisplay
{
    private const int MessagesCount = 6, Width = 560;
    private static readonly TextStyle Style = new(Face.Strong, 15, Tone.Text, Tone.Night, IsEdged: true);

    private readonly Stack _layout = Column(1);

    public Widget Root => _layout;

    public override void Init(string heroId, IEnumerable<MessageData> messages)
    {
        _layout.Widgets.Clear();
        foreach (var message in messages.TakeLast(MessagesCount)) OnNewMessage(message);
    }

    public override void OnNewMessage(MessageData message)
    {
        if (_layout.Widgets.Count == MessagesCount) _layout.Widgets.RemoveAt(0);
        var text = message.Text.TrimExt().ReplaceLineEndings(" ");
        _layout.Widgets.Add(Text($"<color=#FFD98A>{Markup.Escape(message.HeroName)}:</color> {Markup.Escape(text)}", Style).With(line => line.MaxWidth = Width));
    }
}
