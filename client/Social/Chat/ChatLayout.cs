/*
 * Stacks the common chats and one private chat in a single window at the lower left, where
 * IsPrivate decides which of the two is seen.
 */
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace Chat;

internal sealed class ChatLayout
{
    private const int Width = 520, Height = 478, Edge = 16;

    private readonly WindowFrame _frame;
    private readonly Widget _globalChats, _privateChat;

    public ChatLayout(Widget globalChats, Widget privateChat, Action back, Action close)
    {
        Root = _frame = Window("", Layers(
            globalChats.Fill().As(out _globalChats),
            Layers(privateChat).On(Skin.Page, 14, 14).Fill().Hidden().As(out _privateChat)).Sized(Width, Height), close).At(Spot.BottomLeft, left: Edge, bottom: Edge).Named("chat");
        _frame.BackButton.Click += back;
    }

    public Widget Root { get; }
    public string Caption { set => _frame.Title = value; }

    public bool IsPrivate
    {
        get => _privateChat.Visible;
        // The back button goes with the private chat: true shows both and hides the common chats,
        // false does the reverse.
        set => (_privateChat.Visible, _frame.BackButton.Visible, _globalChats.Visible) = (value, value, !value);
    }
}
