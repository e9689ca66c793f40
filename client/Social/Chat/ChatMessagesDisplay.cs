using Engine.Painting;
using Engine.Widgets;
using Myra.Graphics2D.UI;
using UI;
using static Engine.Widgets.Ui;

namespace Chat;

/// <summary>Shows the messages of one chat.</summary>
public abstract class AbstractChatMessagesDisplay
{
    /// <param name="messages">In the place of those before, the oldest first.</param>
    public abstract void Init(string heroId, IEnumerable<MessageData> messages);
    public abstract void OnNewMessage(MessageData message);
    public virtual void SetLoading(bool value) { }
}

/// <summary>
/// Bubbles on parchment, the hero's own on the right, with a line before each new day. Beneath the one that was clicked stands what
/// can be done about its author.
/// </summary>
public sealed class ChatMessagesDisplay : AbstractChatMessagesDisplay
{
    /// <summary>Of a chat that stays open; then the oldest go.</summary>
    private const int Most = 100;
    private const int BubbleWidth = 400, Edge = 10;
    private static readonly TextStyle Words = TextStyle.Ink with { Size = 16 }, Author = new(Face.Strong, 15, Tone.ParchmentTitle), Time = TextStyle.InkSmall with { Size = 13 };
    private const uint OwnName = 0x24508C;

    private readonly LongColumn _layout = new(7);
    private readonly ScrollView _scroll;
    private readonly Widget _loader;
    private readonly Stack _messageButtons = Row(8);
    private readonly string _id;
    private string _ourHeroId = "";
    private DateTime _lastMessageDate;

    /// <param name="id">The bubbles are named by it.</param>
    public ChatMessagesDisplay(string id)
    {
        _id = id;
        Root = Layers(
            new ScrollView(_layout).As(out _scroll),
            new WaitingSign().At(Spot.Middle).Hidden().As(out _loader)).On(Skin.Parchment, 14, 14).Fill();
    }

    public Widget Root { get; }

    /// <summary>Without a listener there is no button for it.</summary>
    public event Action<ShortHeroProfile>? OnProfileRequest, OnBlockRequest, OnNotifyRequest;

    public override void Init(string heroId, IEnumerable<MessageData> messages)
    {
        (_ourHeroId, _lastMessageDate) = (heroId, default);
        _layout.Clear();
        foreach (var message in messages) Add(message);
        SetLoading(false);
        _scroll.ToEnd();
    }

    /// <summary>Who reads older ones is not disturbed by others.</summary>
    public override void OnNewMessage(MessageData message)
    {
        var follows = _scroll.IsAtEnd || message.HeroId == _ourHeroId;
        Add(message);
        if (!follows) return;
        if (_layout.Parts.Count > Most) _layout.Remove(_layout.Parts[0]);
        _scroll.ToEnd();
    }

    public override void SetLoading(bool value) => (_loader.Visible, _scroll.Visible) = (value, !value);

    private void Add(MessageData message)
    {
        if (message.Created.Date != _lastMessageDate.Date)
            _layout.Add(Text(message.Created.ToString("dd MMMM", QmCultureInfo.CurrentCulture), Time).Centred().FillWide());
        _lastMessageDate = message.Created;
        _layout.Add(Bubble(message));
    }

    private GameButton Bubble(MessageData message)
    {
        var isOurs = message.HeroId == _ourHeroId;
        var bubble = new GameButton(_ => isOurs ? Skin.OwnSpeech : Skin.Speech)
        {
            IsGround = true,
            Content = Column(1,
                Row(8,
                    Text(Markup.Escape(message.HeroName), Author, isOurs ? OwnName : null).FillWide(),
                    Text(message.Created.ToString(QmCultureInfo.ChatTimeFormat, QmCultureInfo.CurrentCulture), Time)).FillWide(),
                Paragraph(Markup.Escape(message.Text.TrimExt()), BubbleWidth - 2 * Edge, Words)).FillWide(),
        }.Inside(Edge, 5, Edge, 7).Wide(BubbleWidth).Named($"{_id}.message");
        if (isOurs) bubble.HorizontalAlignment = HorizontalAlignment.Right;
        else bubble.Click += () => ToggleButtons(bubble, new(message.UserId, message.HeroId, message.HeroName));
        return bubble;
    }

    /// <summary>A second click takes them away.</summary>
    private void ToggleButtons(Widget bubble, ShortHeroProfile author)
    {
        var wasHere = _layout.Parts.SkipWhile(part => part != bubble).ElementAtOrDefault(1) == _messageButtons;
        _layout.Remove(_messageButtons);
        if (wasHere) return;
        _messageButtons.Widgets.Clear();
        Offer("profile", OnProfileRequest);
        Offer("block", OnBlockRequest);
        Offer("mention", OnNotifyRequest);
        _layout.InsertBelow(bubble, _messageButtons);
        _scroll.Reveal(_messageButtons);

        void Offer(string what, Action<ShortHeroProfile>? listener)
        {
            if (listener != null) _messageButtons.Widgets.Add(Button(Say($"chat.message.{what}"), () => listener(author), size: 15).Inside(12, 4, 12, 4).Named($"{_id}.{what}"));
        }
    }
}
