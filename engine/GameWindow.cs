using System.ComponentModel;
using Engine.Loop;
using Engine.Painting;
using Engine.Widgets;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using SkiaSharp;

namespace Engine;

/// <summary>
/// The window. Every frame it lets the project's time go on, then paints the scenes and over them the interface, if
/// anything has changed: see <see cref="Loop.Redraw"/>.
/// </summary>
public sealed class GameWindow : Game
{
    private const int LeastWidth = 960, LeastHeight = 540, IconSize = 64;
    /// <summary>No frame takes as long, so the machine was asleep.</summary>
    private static readonly TimeSpan Sleep = TimeSpan.FromSeconds(10);
    /// <summary>After the player has done something the interface moves a little by itself.</summary>
    private const double AfterInput = 0.5;
    /// <summary>Seconds; what a frame takes beyond them keeps the player waiting.</summary>
    private const double UsualFrame = .02;

    private readonly GraphicsDeviceManager _graphics;
    private readonly FrameClock _clock = new();
    private Project _project = null!;
    private bool _spoiled, _hasNapped;
    private double _ahead;

    public GameWindow(Project project, string title = "")
    {
        _graphics = new(this)
        {
            PreferredBackBufferWidth = 1280, PreferredBackBufferHeight = 720,
            GraphicsProfile = GraphicsProfile.HiDef,
            PreferredDepthStencilFormat = DepthFormat.None, // boards sort by themselves, and clearing it takes time
            SynchronizeWithVerticalRetrace = false, // it would hold the connections back while the window is covered
        };
        // Scenes that draw a picture aside must not lose what the window shows already.
        _graphics.PreparingDeviceSettings += (_, e) =>
            e.GraphicsDeviceInformation.PresentationParameters.RenderTargetUsage = RenderTargetUsage.PreserveContents;
        Window.Title = title;
        Window.AllowUserResizing = true;
        IsMouseVisible = true;
        IsFixedTimeStep = false; // the framework's own waiting burns an eighth of a core
        InactiveSleepTime = TimeSpan.Zero;
        Play(project);
    }

    /// <summary>The interface; there from the first frame on.</summary>
    public Screen Screen { get; private set; } = null!;

    /// <inheritdoc cref="SdlWindow.Density"/>
    public float Density => SdlWindow.Density(Window.Handle);

    /// <summary>Seconds that passed for the player in all that was shown: it goes on when another project begins.</summary>
    public double Now => _ahead + _project.Loop.RealNow;

    /// <summary>A frame takes this long, whatever the real clock says: so tests are quick and always alike.</summary>
    public TimeSpan? Step { get; set; }

    /// <summary>
    /// False while nobody looks: frames go their whole way, but colour no pixel and are not shown, which takes most of the
    /// time where the processor does the drawing. Pictures painted aside are painted all the same.
    /// </summary>
    public bool IsWatched { get; set; } = true;

    /// <summary>The player closes the window. Cancel to ask first, then call <see cref="Leave"/>.</summary>
    public event Action<CancelEventArgs>? Closing;

    /// <summary>A frame has been shown.</summary>
    public event Action? Shown;

    /// <summary>Gives the window another size, in pixels.</summary>
    public void Resize(int width, int height)
    {
        (_graphics.PreferredBackBufferWidth, _graphics.PreferredBackBufferHeight) = (width, height);
        _graphics.ApplyChanges();
        Screen.Resize();
    }

    /// <summary>Shows this project from now on.</summary>
    public void Play(Project project)
    {
        if (_project != null) _ahead = Now - project.Loop.RealNow;
        _project = project;
        project.Window = this;
        project.Loop.Install();
        project.Loop.EndNap = SdlWindow.EndRest;
    }

    /// <summary>Closes the window without asking.</summary>
    public void Leave()
    {
        Closing = null;
        Exit();
    }

    protected override void LoadContent()
    {
        Screen = new Screen(this);
        Window.ClientSizeChanged += (_, _) => Screen.Resize();
        SdlWindow.Watch();
        SdlWindow.SetMinimumSize(Window.Handle, LeastWidth, LeastHeight);
        SdlWindow.KeepScreenAwake();
        using var icon = PaintIcon();
        SdlWindow.SetIcon(Window.Handle, icon);
    }

    protected override void Update(GameTime time)
    {
        base.Update(time);
        var loop = _project.Loop;
        var passed = Step ?? _clock.Next();
        if (_hasNapped) passed = loop.CatchUp(passed);
        Screen.Input.Poll();
        if (SdlWindow.TakeStir()) loop.Redraw.For(AfterInput);
        if (passed > Sleep)
        {
            _project.Scenes.Pause(true);
            _project.Scenes.Pause(false);
        }
        var late = passed.TotalSeconds - Math.Max(UsualFrame, 1.0 / (loop.FrameLimit ?? int.MaxValue));
        if (late > 0 && !_hasNapped) Pressable.Hesitated(late);
        loop.Advance(passed);
        if (Screen.Desktop.HasChanged) loop.Redraw.Request();
        if (loop.Redraw.Take(loop.RealNow)) return;
        SuppressDraw();
        Rest();
    }

    protected override void Draw(GameTime time)
    {
        if (!IsWatched) SdlWindow.TakeColours(false);
        try { Paint(); }
        finally { if (!IsWatched) SdlWindow.TakeColours(true); }
    }

    /// <summary>Paints the present moment; the window shows it at the end of its frame.</summary>
    public void Paint()
    {
        _project.Scenes.Draw(GraphicsDevice);
        _spoiled = false;
        try { Screen.Render(); }
        catch (Exception error)
        {
            // A click's handler runs in here; when it fails the interface is not drawn to the end.
            Log.Exception(error);
            _spoiled = true;
            _project.Loop.Redraw.Request();
        }
    }

    /// <summary>A spoiled picture is not shown, the last one stays.</summary>
    protected override void EndDraw()
    {
        if (!_spoiled)
        {
            if (IsWatched) base.EndDraw();
            Shown?.Invoke();
        }
        Rest();
    }

    protected override void OnExiting(object sender, ExitingEventArgs args)
    {
        var closing = new CancelEventArgs();
        Closing?.Invoke(closing);
        args.Cancel = closing.Cancel;
        base.OnExiting(sender, args);
    }

    /// <summary>A golden tower on a dark shield, for the task bar and the title.</summary>
    private static SKBitmap PaintIcon() => Bitmaps.New(IconSize, IconSize, canvas =>
    {
        using var ground = new SKPaint { Color = new(0xFF2B2118), IsAntialias = true };
        using var gold = new SKPaint { Color = new(0xFFFFD98A), IsAntialias = true };
        canvas.DrawRoundRect(0, 0, IconSize, IconSize, IconSize / 6f, IconSize / 6f, ground);
        canvas.Translate(IconSize * .1f, IconSize * .1f);
        canvas.Scale(IconSize * .8f / Icons.Size);
        using var tower = Icons.Get("white-tower");
        canvas.DrawPath(tower, gold);
    });

    private void Rest()
    {
        if (Step != null) return;
        var (left, nap) = (_clock.UntilNext(_project.Loop.FrameLimit), _project.Loop.BeginNap());
        _hasNapped = nap > left;
        if (SdlWindow.Rest(_hasNapped ? nap : left) || _hasNapped) _clock.BeginNow();
    }
}
