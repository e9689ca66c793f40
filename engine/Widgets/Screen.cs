using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Microsoft.Xna.Framework.Input;
using Myra;
using Myra.Graphics2D.UI;
using Myra.Graphics2D.UI.Styles;

namespace Engine.Widgets;

/// <summary>The floors of the screen, the lowest first.</summary>
public enum ScreenLayer { Scene, Hud, Dialogs, Popups, Notices, Loading, BattleLoading, Error, Tooltips }

/// <summary>
/// The interface of the one window. It is laid out in units, 720 high and at least 1280 wide, and drawn sharply at
/// whatever size the window has.
/// </summary>
public sealed class Screen : IDisposable
{
    /// <summary>While the player pulls at the edge of the window everything is only stretched, then painted anew.</summary>
    private const double RestBeforePainting = .15;

    private readonly GraphicsDevice _device;
    private readonly Panel[] _layers;
    private static Func<double> _clock = () => 0;
    private double _resized;

    public Screen(GameWindow game)
    {
        _clock = () => game.Now;
        _device = game.GraphicsDevice;
        Skin.Prepare();
        MyraEnvironment.Game = game;
        // All widgets are our own; the sheet that comes with the library would only take time to load.
        Stylesheet.Current = new() { TextBoxStyle = new() };
        Desktop = new(_device);
        _layers = [.. Enum.GetValues<ScreenLayer>().Select(_ => new Pile().Fill())];
        var root = new Pile().Fill();
        foreach (var layer in _layers) root.Widgets.Add(layer);
        Desktop.Root = root;
        Tips = new(Desktop, Layer(ScreenLayer.Tooltips));
        Input = new(new SdlDevice(game));
        Keyboard = new(Desktop, Input);
        TextCopy.Clipboard.UseLocalClipboard = true;
        game.Window.TextInput += (_, typed) => Type(typed.Character);
        Resize();
        Paint();
    }

    /// <summary>Seconds as the loop counts them for the player, see <see cref="GameWindow.Now"/>.</summary>
    internal static double Now => _clock();

    public GameDesktop Desktop { get; }
    public Input Input { get; }
    public KeyDispatcher Keyboard { get; }
    public Tips Tips { get; }

    /// <summary>Pixels for one unit.</summary>
    public float Scale => Desktop.Scale.X;

    /// <summary>Whether letters and pictures are made for the present size; for a moment after another one they are only stretched.</summary>
    public bool IsSharp => Scale == Sheets.Scale;

    /// <summary>The place for a widget; it lies over all lower layers. Put it there with its alignment and margin.</summary>
    public Panel Layer(ScreenLayer layer) => _layers[(int)layer];

    /// <summary>Something lies over this floor. Tips do not count.</summary>
    public bool IsCovered(ScreenLayer layer) =>
        _layers[((int)layer + 1)..(int)ScreenLayer.Tooltips].Any(above => above.Widgets.Any(widget => widget.Visible));

    /// <summary>To be called when the window has another size.</summary>
    public void Resize()
    {
        Desktop.Scale = new(GameDesktop.ScaleFor(_device.Viewport.Width, _device.Viewport.Height));
        _resized = Now;
    }

    /// <summary>Handles input and draws, over whatever the world has drawn.</summary>
    public void Render()
    {
        if (!IsSharp && Now - _resized > RestBeforePainting) Paint();
        Sheets.NextFrame();
        Input.PollIfStale();
        Keyboard.PassTab();
        if (Input.TakeRightClick()) PressRight(Input.Pointer);
        Tips.Follow(Input.Pointer, Input.IsHeld(PointerButton.Left) || Input.IsHeld(PointerButton.Right));
        Desktop.Draw();
    }

    /// <summary>A letter for whatever is written in. With Ctrl it is a shortcut, but AltGr, which holds Ctrl too, makes letters.</summary>
    public void Type(char letter)
    {
        var shortcut = Input.IsHeld(Keys.LeftControl) || Input.IsHeld(Keys.RightControl);
        if (shortcut && !Input.IsHeld(Keys.RightAlt)) return;
        Keyboard.LeaveCovered();
        Desktop.OnChar(letter);
    }

    /// <summary>True when a press at this pixel of the window belongs to the interface and not to the world behind it.</summary>
    public bool Takes(Point pixel) => Desktop.ContextMenu != null || Desktop.IsPointOverGUI(pixel);

    public void Dispose() => Desktop.Dispose();

    private void PressRight(Point pixel)
    {
        for (var at = Desktop.At(pixel); at != null; at = at.Parent)
            if (at is Pressable { HearsRight: true } pressable)
            {
                pressable.PressRight();
                return;
            }
    }

    private void Paint()
    {
        Sheets.Open(_device, Scale);
        foreach (var widget in Desktop.All()) widget.InvalidateMeasure();
    }
}
