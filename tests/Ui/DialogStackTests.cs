/*
 * Checks the stack of dialogs through the static UIManager, as callers use it, and compares which
 * dialog shows, which shared buttons it gets and in what order its hooks run. xUnit makes a new
 * instance for every test, so the scene, the stack and the list of calls start out empty. Dialog
 * puts a recording dialog on an object of its own, and the order of entries in _calls is part of
 * what is promised.
 */
using Autofac;
using Engine;
using Tests.Shell;
using UI;

namespace Tests.Ui;

public sealed class DialogStackTests : IDisposable
{
    private readonly List<string> _calls = [];
    private readonly TestScene _scene = TestScene.Open(b =>
    {
        b.RegisterType<ComponentRegistry>().SingleInstance();
        // A single instance, so that the stack read here is the one the rest of the scene
        // resolves.
        b.RegisterType<DialogStack>().SingleInstance();
    });

    public void Dispose() => _scene.Dispose();

    private DialogStack Stack => _scene.Project.Scope.Resolve<DialogStack>();
    private SharedButtons Buttons => Stack.Buttons.CurrentValue;

    /// <summary>
    /// Notes each hook under the dialog's id. Show runs on the return to a covered dialog, Open on
    /// a push.
    /// </summary>
    private sealed class Recording(List<string> calls) : UIDialog
    {
        protected override void Open() => calls.Add($"{Id} open");
        protected override void Close() => calls.Add($"{Id} close");
        protected override void Show() => calls.Add($"{Id} show");
    }

    private UIDialog Dialog(string id) => _scene.Root.Add(id).Add(new Recording(_calls) { Id = id });

    [Fact]
    public void Only_the_top_dialog_is_shown_and_the_way_back_leads_through_all()
    {
        var (a, b) = (Dialog("a"), Dialog("b"));
        var asked = 0;
        Stack.SteppedBackFromNothing += () => asked++;

        UIManager.Push("a");
        // A lone dialog can be closed, but there is nothing to go back to.
        Assert.Equal(new(a, Close: true, Back: false), Buttons);
        UIManager.Push("b");
        Assert.Equal((false, true), (a.IsShowing(), b.IsShowing()));
        Assert.Equal(new(b, Close: true, Back: true), Buttons);
        // Pushing a dialog that already lies in the stack moves it to the top instead of adding it
        // twice; the way back therefore ends after b.
        UIManager.Push("a");
        Assert.Equal((true, false), (a.IsShowing(), b.IsShowing()));

        UIManager.Back();
        Assert.Equal((false, true), (a.IsShowing(), b.IsShowing()));
        UIManager.Back();
        Assert.Equal(new(null, false, false), Buttons);
        // Stepping back from the last dialog still closes something; just the step after that
        // counts as one from nothing.
        Assert.Equal(0, asked);
        UIManager.Back();
        Assert.Equal(1, asked);
        // Being covered calls no hook: b is hidden by the second push of a without a close.
        Assert.Equal(["a open", "b open", "a open", "a close", "b show", "b close"], _calls);
    }

    [Fact]
    public void Closing_all_tells_them_from_the_lowest_up()
    {
        Dialog("a");
        Dialog("b");
        UIManager.Push("a");
        UIManager.Push("b");
        // Forgets the opening, so that the closing order alone is compared.
        _calls.Clear();
        UIManager.Close();
        Assert.Equal(["a close", "b close"], _calls);
        Assert.Null(UIManager.GetCurrentDialog());
    }

    [Fact]
    public void The_chat_has_no_shared_buttons_also_when_one_returns_to_it()
    {
        var chat = Dialog("chat");
        Dialog("a");
        UIManager.Push("chat");
        Assert.Equal(new(chat, false, false), Buttons);
        UIManager.Push("a");
        UIManager.Back();
        // The buttons are worked out again on the way back, and the chat's exception must hold
        // there too.
        Assert.Equal(new(chat, false, false), Buttons);
    }

    [Fact]
    public void A_child_opens_its_dialog_and_is_found_before_it_was_ever_shown()
    {
        var market = new Recording(_calls) { Id = "market" };
        var tab = market.AddChild(new UIComponent { Id = "tab" });
        // AddChild ties the tab to its dialog, while this line places it among the dialog's
        // objects; the tab needs both.
        _scene.Root.Add("market").Add(market).Root.Add(tab);
        tab.OnShow += () => _calls.Add("tab shown");

        Assert.Same(tab, UIManager.GetComponent("tab"));
        Assert.True(UIManager.TryToPush(tab));
        Assert.True(market.IsShowing());
        // The dialog opens before its child is told that it is shown.
        Assert.Equal(["market open", "tab shown"], _calls);
    }

    [Fact]
    public void A_child_that_its_dialog_makes_as_it_awakes_is_found_too()
    {
        var form = _scene.Root.Add("clan").Add(new Clan { Id = "clan" });
        // Storage is read before the lookup starts, so OnAwake must have run by the time Add
        // returns.
        Assert.Same(form.Storage, UIManager.GetComponent("storage"));
        Assert.True(UIManager.TryToPush(form.Storage));
        Assert.True(form.IsShowing());
    }

    private sealed class Clan : UIDialog
    {
        public UIComponent Storage { get; private set; } = null!;
        /// <summary>
        /// The child has to be registered with AddChild as well as placed under Root, or pushing it
        /// would not lead to this dialog.
        /// </summary>
        protected override void OnAwake() => Root.Add(Storage = AddChild(new UIComponent { Id = "storage" }));
    }

    [Fact]
    public void A_button_that_leads_nowhere_is_heard_of()
    {
        var said = new List<string>();
        // The lock allows for entries written from other threads.
        void Hear(LogEntry entry) { lock (said) said.Add(entry.Message); }
        Log.Written += Hear;
        UIManager.Push("nowhere");
        UIManager.Push<NoisyDialog>();
        // The event is static and would go on feeding this list after the test. For the same
        // reason the checks look for a message among others rather than for an exact list.
        Log.Written -= Hear;
        Assert.Contains(said, message => message.Contains("\"nowhere\""));
        Assert.Contains(said, message => message.Contains(nameof(NoisyDialog)));
    }

    [Fact]
    public void A_dialog_can_leave_from_beneath_another()
    {
        var (a, b) = (Dialog("a"), Dialog("b"));
        UIManager.Push("a");
        UIManager.Push("b");
        a.Leave();
        // With a gone from beneath, b stays in view but loses its way back.
        Assert.Equal((false, true, new SharedButtons(b, true, false)), (a.IsShowing(), b.IsShowing(), Buttons));
        // Leaving a second time does nothing: the calls hold a single "a close".
        a.Leave();
        b.Leave();
        Assert.Null(UIManager.GetCurrentDialog());
        Assert.Equal(["a open", "b open", "a close", "b close"], _calls);
    }

    [Fact]
    public void What_is_destroyed_leaves_its_id_and_the_stack_to_others()
    {
        var first = Dialog("map");
        UIManager.Push("map");
        first.Object.Destroy();
        Assert.Null(UIManager.GetCurrentDialog());
        // A destroyed dialog is refused, although the caller still holds a reference to it.
        Assert.False(UIManager.TryToPush(first));

        // The id is free again, so a new dialog may take it and be found by it.
        var second = Dialog("map");
        UIManager.Push("map");
        Assert.Same(second, UIManager.GetCurrentDialog());
    }
}
