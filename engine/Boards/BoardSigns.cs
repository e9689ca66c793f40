using Engine.Painting;
using Engine.Scenes;
using Engine.Widgets;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Myra.Graphics2D;
using Myra.Graphics2D.UI;

namespace Engine.Boards;

/// <summary>
/// Widgets that belong to places of a board: names and counts, buttons, numbers that fly up. They follow their piece, hide
/// with it and go with it.
/// </summary>
public sealed class BoardSigns(Board board) : View(ScreenLayer.Scene), IDrawn
{
    private const float FlyTime = 1.6f, FlyHeight = 46;
    public static readonly TextStyle Writing = new(Face.Strong, 15, Tone.Text);
    private static readonly Dictionary<uint, Painted> Plates = [];

    private enum Side { Under, Over, Middle }

    private sealed record Pin(Widget Widget, Piece? Piece, Vector3 Place, Side Side, int Gap, double Until = double.MaxValue)
    {
        /// <summary>As it was when last seen; a hidden widget has none.</summary>
        public Point Size { get; set; }
    }

    private readonly List<Pin> _pins = [];
    private readonly Pile _field = new Pile().Fill();

    /// <summary>Names of what stands behind this one are left out where they would cover it.</summary>
    public Piece? Front { get; set; }

    /// <summary>In units of the interface: nothing flies up beyond it.</summary>
    public int Ceiling { get; set; }

    /// <summary>After the board has been drawn, and before the interface is.</summary>
    public int DrawOrder { get; init; } = 1000;

    protected override Widget Build() => _field;

    /// <summary>A plate with a text, in the colour of a side; the text may hold markup.</summary>
    public static Widget Plate(string text, uint side) => Plate(new RichLabel(Writing) { Text = text }, side);

    /// <summary>The same for a text that changes.</summary>
    public static Widget Plate(RichLabel text, uint side)
    {
        if (!Plates.TryGetValue(side, out var face)) face = Plates[side] = Paint(side);
        var plate = new Pile { Background = face, Padding = new Thickness(9, 1, 9, 2) };
        plate.Widgets.Add(text.Centred());
        return new Ghost(plate);
    }

    /// <summary>Below the foot of a piece.</summary>
    public T Under<T>(Piece piece, T widget, int gap = 2) where T : Widget => Add(widget, new(widget, piece, default, Side.Under, gap));

    /// <summary>Above the head of a piece.</summary>
    public T Over<T>(Piece piece, T widget, int gap = 4) where T : Widget => Add(widget, new(widget, piece, default, Side.Over, gap));

    /// <summary>The button that is there now.</summary>
    public GameButton? ButtonOver(Piece piece) => _pins.Find(pin => pin.Piece == piece && pin.Widget is GameButton)?.Widget as GameButton;

    /// <summary>Whose name stands at this pixel, if it is seen and may be meant.</summary>
    public Piece? NamedAt(Vector2 pixel, Predicate<Piece> isMeant) => _pins.FindLast(pin =>
        pin is { Side: Side.Under, Piece: { } piece, Widget: { Visible: true, Parent: not null } } && AreaOf(pin).Contains(pixel) && isMeant(piece))?.Piece;

    /// <summary>Around a place.</summary>
    public T At<T>(Vector3 place, T widget) where T : Widget => Add(widget, new(widget, null, place, Side.Middle, 0));

    /// <summary>Rises from a place, fades and is gone.</summary>
    public void Fly(Vector3 from, Widget widget)
    {
        Add(widget, new(widget, null, from, Side.Middle, 0, Now + FlyTime));
        Object.Scene.Host.Loop.Redraw.For(FlyTime + .1);
    }

    public void Remove(Widget widget)
    {
        _pins.RemoveAll(pin => pin.Widget == widget);
        _field.Widgets.Remove(widget);
    }

    /// <summary>Only now it is certain where everything stands in this frame.</summary>
    public void Draw(GraphicsDevice device)
    {
        var front = Front is { IsOnBoard: true, IsVisible: true, Sprite.IsReady: true } ? board.AreaOf(Front) : default;
        for (var i = _pins.Count - 1; i >= 0; i--)
        {
            var pin = _pins[i];
            if (pin.Until < Now || pin.Piece is { IsOnBoard: false })
            {
                _pins.RemoveAt(i);
                _field.Widgets.Remove(pin.Widget);
                continue;
            }
            var place = pin.Piece?.Shown ?? pin.Place;
            // Those out of sight would be measured in each frame, so they are taken off.
            if (pin.Piece?.IsVisible == false || !board.Camera.Sees(place, 2))
            {
                _field.Widgets.Remove(pin.Widget);
                continue;
            }
            if (pin.Widget.Parent == null) _field.Widgets.Add(pin.Widget);
            var area = Put(pin, place);
            pin.Widget.Visible = pin.Side != Side.Under || pin.Piece == Front || !area.Intersects(front) || board.Camera.IsNearer(place, Front!.Shown);
        }
    }

    /// <summary>Gives the pixels that it takes.</summary>
    private Rectangle Put(Pin pin, Vector3 place)
    {
        if (pin is { Side: Side.Over, Piece: { } piece }) place += board.Camera.Up * (piece.Size * piece.Sprite.Size.Y * piece.Sprite.Foot.Y);
        var at = board.Camera.ToScreen(place) / Screen.Scale;
        if (pin.Widget.Visible) pin.Size = pin.Widget.Measure(new(GameDesktop.DesignWidth, GameDesktop.DesignHeight));
        var size = pin.Size;
        var top = pin.Side switch { Side.Under => at.Y + pin.Gap, Side.Over => at.Y - size.Y - pin.Gap, _ => at.Y - size.Y / 2f };
        if (pin.Until < double.MaxValue)
        {
            var life = 1 - (float)(pin.Until - Now) / FlyTime;
            top = Math.Max(Ceiling, top - life * FlyHeight);
            pin.Widget.Opacity = Math.Clamp(3 - 3 * life, 0, 1);
        }
        (pin.Widget.Left, pin.Widget.Top) = ((int)MathF.Round(at.X - size.X / 2f), (int)MathF.Round(top));
        return AreaOf(pin);
    }

    private Rectangle AreaOf(Pin pin) => new(
        (int)(pin.Widget.Left * Screen.Scale), (int)(pin.Widget.Top * Screen.Scale), (int)(pin.Size.X * Screen.Scale), (int)(pin.Size.Y * Screen.Scale));

    private T Add<T>(T widget, Pin pin) where T : Widget
    {
        (widget.HorizontalAlignment, widget.VerticalAlignment) = (HorizontalAlignment.Left, VerticalAlignment.Top);
        _pins.Add(pin);
        return widget;
    }

    private static Painted Paint(uint side) => new((canvas, w, h) =>
    {
        Brushes.Shadow(canvas, new(0, 0, w, h), 6, 2.5f, 2, 180);
        using var gold = Brushes.Gilt(w, h);
        canvas.DrawRoundRect(0, 0, w, h, 6, 6, gold);
        using var face = Brushes.Down(0, h, Tone.Mix(side, 0, .28f), Tone.Mix(side, 0, .62f));
        canvas.DrawRoundRect(1.4f, 1.4f, w - 2.8f, h - 2.8f, 4.8f, 4.8f, face);
    }) { Spill = 6 };

    private double Now => Object.Scene.Host.Loop.Now;
}
