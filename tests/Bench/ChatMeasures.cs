/*
 * Times a chat window when it opens full, takes one more message or scrolls. Read puts a display
 * with two messages into the dialog layer and lets the screen settle, so what the first display
 * costs falls outside the figures. Each Take then calls Init again with its own number of messages
 * and times just the step it is named for.
 */
using Chat;
using Engine.Widgets;

namespace Tests.Bench;

/// <summary>A chat of long messages by two heroes.</summary>
public abstract class ChatMeasure(string what, double budget) : HudMeasure(what, budget, "ms")
{
    protected sealed override double Read(TestScreen screen)
    {
        var display = new ChatMessagesDisplay("bench");
        screen.Screen.Layer(ScreenLayer.Dialogs).Widgets.Add(display.Root.Sized(512, 420));
        display.Init("me", [Say(0), Say(1)]);
        screen.Rest();
        return Take(screen, display);
    }

    protected abstract double Take(TestScreen screen, ChatMessagesDisplay display);

    /// <summary>
    /// The text has four to six sentences and the sender alternates: Say(500) gives six from "me",
    /// Say(501) four from "you".
    /// </summary>
    protected static MessageData Say(int i) => new(
        $"{i}. " + string.Concat(Enumerable.Repeat("Whoever guards the bridge tonight may take my lantern. ", 4 + i % 3)), "u", i % 2 == 0 ? "me" : "you", "Somebody", DateTime.Now);
}

public sealed class ChatOpening() : ChatMeasure("chat of 50 long messages opens", 50)
{
    protected override double Take(TestScreen screen, ChatMessagesDisplay display) => Time(() =>
    {
        display.Init("me", Enumerable.Range(0, 50).Select(Say));
        screen.Frames();
    });
}

/// <summary>The player reads the newest ones, and sees it at once.</summary>
public sealed class ChatMessage() : ChatMeasure("one more message in a chat that is full", 2)
{
    protected override double Take(TestScreen screen, ChatMessagesDisplay display)
    {
        display.Init("me", Enumerable.Range(0, 100).Select(Say));
        screen.Rest();
        // One message goes in untimed, so that the timed one is not the first to be added after
        // Init.
        display.OnNewMessage(Say(500));
        screen.Rest();
        return Time(() =>
        {
            display.OnNewMessage(Say(501));
            screen.Screen.Desktop.UpdateLayout();
        });
    }
}

public sealed class ChatScrolling() : ChatMeasure("frame while 500 messages scroll", 1000 / 60.0)
{
    protected override double Take(TestScreen screen, ChatMessagesDisplay display)
    {
        display.Init("me", Enumerable.Range(0, 500).Select(Say));
        screen.Rest();
        // The limit of 1000 passes over views with little to scroll; First throws if none is
        // longer.
        var scroll = screen.Screen.Desktop.All().OfType<ScrollView>().First(view => view.Most > 1000);
        return Time(() =>
        {
            for (var i = 0; i < Frames; i++)
            {
                // Over 300 frames this moves 21,600 back, and the total is divided by the same
                // 300.
                scroll.Offset -= 72;
                screen.Frames();
            }
        }) / Frames;
    }
}
