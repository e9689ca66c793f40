/*
 * Joins controller, message display and input by events, so that written text goes to the
 * controller's Send.
 */
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace Chat;

/// <summary>A chat with its messages and the place to write beneath them.</summary>
internal sealed class ChatRoom
{
    public ChatRoom(ChatController controller, ChatMessagesDisplay display, ChatInput input, Widget? head = null)
    {
        (Controller, Input) = (controller, input);
        Root = Column(10, head, display.Root, input.Root).Fill();
        input.OnSendRequest += controller.Send;
        // Subscribing is also what makes the display offer its mention button, since it adds none
        // without a listener.
        display.OnNotifyRequest += author => input.AddToMessage(author.Name);
    }

    public ChatController Controller { get; }
    public ChatInput Input { get; }
    public Widget Root { get; }

    public void Enter()
    {
        Controller.Enter();
        Input.Focus();
    }
}
