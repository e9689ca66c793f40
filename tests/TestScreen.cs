using System.Collections.Concurrent;
using System.Runtime.ExceptionServices;
using Engine.Widgets;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Input;
using Myra.Graphics2D.UI;

namespace Tests;

/// <summary>
/// The one game window of a test run. It lives on its own thread, where the tests that need it take turns; all others run
/// beside them. Every frame takes 20 ms of game time, however long it really takes, and begins when nothing is under way on
/// other threads; only in <see cref="Until(Func{bool}, string)"/> the clocks run alike.
/// </summary>
public sealed class TestScreen
{
    public const int Width = 1280, Height = 720;
    private static readonly TimeSpan MostForClick = TimeSpan.FromSeconds(30);
    private static readonly TimeSpan Step = TimeSpan.FromMilliseconds(20);

    private static readonly Lazy<BlockingCollection<Action<TestScreen>>> Turns = new(Start);
    private readonly Hands _hands = new();
    private readonly Eyes _eyes;
    private readonly Project _idle = new(_ => { });
    private Project _project;
    private bool _isResizing;

    private TestScreen()
    {
        _project = _idle;
        Window = new(_idle) { Step = Step };
        _eyes = new(Window);
        Window.RunOneFrame();
        Screen.Input.Device = _hands;
    }

    public GameWindow Window { get; }
    public Screen Screen => Window.Screen;

    /// <summary>What is under way is held back on purpose, by the test or its server: until the test ends time passes all the same.</summary>
    public bool IsHeldBack { get; set; }

    /// <summary>Runs the test on the window's thread, with an empty screen, and passes on what it throws.</summary>
    public static void Run(Action<TestScreen> test)
    {
        Exception? error = null;
        var context = ExecutionContext.Capture()!;
        using var done = new ManualResetEventSlim();
        Turns.Value.Add(screen =>
        {
            // In the context of the test, so that the project opened there stays with it.
            try { ExecutionContext.Run(context, _ => screen.Take(test), null); }
            catch (Exception e) { error = e; }
            finally { done.Set(); }
        });
        done.Wait();
        if (error != null) ExceptionDispatchInfo.Throw(error);
    }

    /// <summary>Shows this project until the test ends.</summary>
    public void Play(Project project) => Window.Play(_project = project);

    /// <summary>Time passes. Only the last frame is painted, since nobody looks at the others.</summary>
    public void Frames(int count = 1)
    {
        Pass(count - 1);
        Settle();
        _project.Loop.Redraw.Request();
        RunFrame();
    }

    /// <summary>Time passes, and nobody looks.</summary>
    public void Pass(int steps)
    {
        for (; steps > 0; steps--)
        {
            Settle();
            _project.Loop.Advance(Step);
        }
    }

    /// <summary>Until nothing is left to paint: what was opened is there as a whole.</summary>
    public void Rest()
    {
        do Frames(); while (Screen.Desktop.HasChanged);
    }

    /// <summary>Lets the game live until something has happened that other threads or programs take part in.</summary>
    public void Until(Func<bool> happened, string what) => Until(happened, () => what, null);

    public void AwaitScene(string name) => Until(() => _project.Scenes.IsLoaded(name), $"{name} is there");

    private void Until(Func<bool> happened, Func<string> what, TimeSpan? longest)
    {
        Patience.Until(happened, () => $"{what()}. What was seen then: {Picture($"in vain {DateTime.Now:HH-mm-ss}")}", longest, passed =>
        {
            Window.Step = passed;
            RunFrame();
        });
    }

    /// <summary>Ends when all is painted in that size: the system gives it in its own time, and the interface waits until it has come to rest.</summary>
    public void Resize(int width, int height)
    {
        Window.Resize(width, height);
        _isResizing = true;
        try { Until(() => Screen.IsSharp && _eyes.SeeWhole, $"the window is {width} x {height}"); }
        finally { _isResizing = false; }
    }

    public T Get<T>(string id) where T : Widget => Screen.Desktop.Get<T>(id);

    /// <summary>Whether this text can be read somewhere, alone or as a part.</summary>
    public bool Shows(string text) => _eyes.Read(text);

    /// <summary>Whether something of this name is seen.</summary>
    public bool Has(string id) => _eyes.Find(id);

    /// <summary>Clicks as soon as a person could: what is missing, covered or switched off is waited for, and in the end refused.</summary>
    public void Click(string id, PointerButton button = PointerButton.Left)
    {
        (string? why, Point centre) = (null, default);
        Until(() => ((why, centre) = _eyes.Reach(id)).why == null, () => $"\"{id}\" can be clicked: {why}", MostForClick);
        Click(centre, button);
    }

    /// <summary>In pixels of the window.</summary>
    public void Click(Point pixel, PointerButton button = PointerButton.Left) => Drag(pixel, pixel, button);

    /// <summary>The second half of a double click: it comes before anybody could see what the first has done.</summary>
    public void ClickAgain(Point pixel) => Pull(pixel, pixel, PointerButton.Left);

    /// <summary>The game will take so many milliseconds for its next frame.</summary>
    public void Delay(long milliseconds) => Window.Step = Step + TimeSpan.FromMilliseconds(milliseconds);

    public void Drag(Point from, Point to, PointerButton button = PointerButton.Left)
    {
        Pressable.BeginAnew();
        Pull(from, to, button);
    }

    /// <summary>Does something while the left button is held there.</summary>
    public void Hold(Point pixel, Action meanwhile)
    {
        Pressable.BeginAnew();
        Point(pixel);
        _hands.Buttons[(int)PointerButton.Left] = true;
        Frames();
        meanwhile();
        Frames();
        _hands.Buttons[(int)PointerButton.Left] = false;
        Frames();
    }

    public void Point(string id) => Point(Centre(Get<Widget>(id)));

    public void Point(Point pixel)
    {
        _hands.Pointer = pixel;
        Frames();
    }

    public void Wheel(int notches)
    {
        _hands.Wheel += notches * 120;
        Frames();
    }

    public void Press(params Keys[] together)
    {
        Pressable.BeginAnew();
        foreach (var key in together) _hands.Keys[(int)key] = true;
        Frames();
        Array.Clear(_hands.Keys);
        Frames();
    }

    public void Type(string text)
    {
        foreach (var letter in text) Screen.Type(letter);
        Frames();
    }

    /// <summary>Saves what is on the screen as "pictures/NAME.png" beside the tests, and tells where.</summary>
    public string Picture(string name) => _eyes.Picture(name);

    public Color Pixel(Point at)
    {
        var (size, pixels) = _eyes.Look();
        return pixels[at.Y * size.X + at.X];
    }

    public static Point Centre(Widget widget) => Eyes.Centre(widget);

    private void Pull(Point from, Point to, PointerButton button)
    {
        Point(from);
        _hands.Buttons[(int)button] = true;
        Frames();
        Point(to);
        _hands.Buttons[(int)button] = false;
        Frames();
    }

    /// <summary>Here the game lives quicker than others work for it, so it waits for them first.</summary>
    private void Settle()
    {
        // Mostly nothing is, and measures count what a frame leaves behind.
        if (!IsHeldBack && _project.Loop.IsAwaiting) Patience.Until(() => !_project.Loop.IsAwaiting, "nothing is under way; a test that holds it back says so with IsHeldBack");
    }

    /// <summary>Who wants to look has the moment painted, see <see cref="Eyes.Look"/>. Only what is shown takes another size.</summary>
    private void RunFrame()
    {
        Window.IsWatched = _isResizing;
        try { Window.RunOneFrame(); }
        finally { (Window.IsWatched, Window.Step) = (true, Step); }
    }

    private void Take(Action<TestScreen> test)
    {
        try { test(this); }
        finally
        {
            Play(_idle);
            IsHeldBack = false;
            foreach (var layer in Enum.GetValues<ScreenLayer>()) Screen.Layer(layer).Widgets.Clear();
            Screen.Desktop.FocusedKeyboardWidget = null;
            Screen.Keyboard.ForgetListeners(); // else one of them keeps Escape from the tests after it
            _hands.Rest();
            if (Window.GraphicsDevice.Viewport.Bounds.Size != new Point(Width, Height)) Resize(Width, Height);
            Frames(2);
        }
    }

    private static BlockingCollection<Action<TestScreen>> Start()
    {
        var turns = new BlockingCollection<Action<TestScreen>>();
        new Thread(() =>
        {
            TestScreen? screen = null;
            foreach (var turn in turns.GetConsumingEnumerable()) turn(screen ??= new TestScreen());
        }) { IsBackground = true, Name = "window" }.Start();
        return turns;
    }

    private sealed class Hands : IInputDevice
    {
        public readonly bool[] Buttons = new bool[3], Keys = new bool[256];
        public Point Pointer;
        public int Wheel;

        public string Clipboard { get; set; } = "";

        public void Read(InputState state)
        {
            (state.Pointer, state.Wheel) = (Pointer, Wheel);
            Buttons.CopyTo(state.Buttons, 0);
            Keys.CopyTo(state.Keys, 0);
        }

        public void Rest()
        {
            Array.Clear(Buttons);
            Array.Clear(Keys);
            (Pointer, Clipboard) = (default, "");
        }
    }
}
