using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Input;
using Myra.Graphics2D;
using Myra.Graphics2D.UI;

namespace Engine.Widgets;

/// <summary>
/// Something that is clicked. Only a press and a release on the same widget make a click, and none is made while its
/// order is under way. The keyboard clicks it with Enter or Space once Tab has led there.
/// </summary>
public abstract class Pressable : Widget, IKeyed
{
    private const double DoubleClick = .35;
    private const int SamePlace = 8;
    private readonly SingleItemLayout<Widget> _layout;
    private bool _isPressed;

    protected Pressable() => ChildrenLayout = _layout = new(this);

    /// <summary>Any of them was clicked; for the sound.</summary>
    public static event Action<Pressable>? Clicked;

    /// <summary>When the last of them was clicked.</summary>
    private static double _clicked = double.NegativeInfinity;
    /// <summary>The last click on anything, grounds too.</summary>
    private static (double When, Point Where) _touched = (_clicked, default);
    /// <summary>When a key last clicked one of them: it is no touch, and a click that follows it no second half.</summary>
    private static double _keyed = _clicked;

    /// <summary>A click that comes now may be the second half of a double one, which was not meant for what has just appeared.</summary>
    public static bool MayDouble => Screen.Now - _clicked < DoubleClick;

    /// <summary>Whether a touch there would be the second half of a double click: what it hits may have come in between.</summary>
    public static bool IsDoubled(Point pixel) => Screen.Now - _touched.When < DoubleClick
        && Math.Max(Math.Abs(pixel.X - _touched.Where.X), Math.Abs(pixel.Y - _touched.Where.Y)) < SamePlace;

    /// <summary>While the game is busy no time passes for the fingers: what a large window takes to appear must not part the halves of a click.</summary>
    internal static void Hesitated(double seconds)
    {
        _clicked += seconds;
        _keyed += seconds;
        _touched.When += seconds;
    }

    /// <summary>Whatever is clicked next is no second half of a double click, however little time has passed.</summary>
    public static void BeginAnew() => _clicked = _keyed = _touched.When = double.NegativeInfinity;

    public event Action? Click;
    /// <summary>The other mouse button went down on it.</summary>
    public event Action? RightClick;
    /// <summary>Held down, or let go by whatever end.</summary>
    public event Action<bool>? PressedChanged;

    public Widget? Content { get => _layout.Child; set => _layout.Child = value!; }
    /// <summary>A ground rather than a button: its clicks make no sound, and Tab passes it by.</summary>
    public bool IsGround { get; init; }
    /// <summary>Tab goes on to the next: for what stands between two fields that are filled in one after the other.</summary>
    public bool IsPassedBy { get; set; }
    /// <summary>A double click is one click, also when it began on another button that stood in this place.</summary>
    public bool IsSingle { get; set; }
    /// <summary>Clicks are ignored while this order is under way.</summary>
    public Busy Busy { get; init; } = new();

    public bool IsPressed
    {
        get => _isPressed;
        private set
        {
            if (_isPressed == value) return;
            _isPressed = value;
            if (Content is { } content) content.Top = value ? Sink : 0;
            PressedChanged?.Invoke(value);
        }
    }

    bool IKeyed.IsStop => !IsGround && !IsPassedBy;

    public Touch Touch => !Enabled ? Touch.Off : IsPressed || Busy.IsBusy ? Touch.Pressed : IsMouseInside || IsKeyboardFocused ? Touch.Over : Touch.Rest;

    /// <summary>Units by which the content goes down with the press.</summary>
    protected virtual int Sink => 1;

    /// <summary>Clicks as the player would; not while it is switched off or busy.</summary>
    public void Press()
    {
        if (!Enabled || Busy.IsBusy) return;
        // Who clicks a button twice in habit does not mean to close at once what the first click has opened.
        if (IsGround && MayDouble) return;
        var place = Desktop?.MousePosition ?? default;
        if (IsSingle && IsDoubled(place)) return;
        _touched = (Screen.Now, place);
        if (!IsGround) _clicked = _touched.When;
        Act();
    }

    /// <summary>The same for a key that means this button.</summary>
    public void PressByKey()
    {
        if (!Enabled || Busy.IsBusy || IsSingle && Screen.Now - _keyed < DoubleClick) return;
        _keyed = Screen.Now;
        Act();
    }

    private void Act()
    {
        if (!IsGround) Clicked?.Invoke(this);
        try
        {
            OnClick();
            Click?.Invoke();
        }
        // Clicks are handled while the interface is drawn, which must go on.
        catch (Exception error) { Log.Exception(error); }
    }

    /// <summary>What the kind of widget itself does, before anyone hears of the click.</summary>
    protected virtual void OnClick() { }

    public override void OnTouchDown()
    {
        base.OnTouchDown();
        IsPressed = Enabled;
    }

    public override void OnTouchLeft()
    {
        base.OnTouchLeft();
        IsPressed = false;
    }

    public override void OnTouchUp()
    {
        base.OnTouchUp();
        // Hidden while it was held, it hears of the release only when it is shown again: that is no click.
        var held = IsPressed && Desktop?.PreviousTouchPosition != null;
        IsPressed = false;
        if (held) Press();
    }

    protected override void OnPlacedChanged()
    {
        base.OnPlacedChanged();
        IsPressed = false;
    }

    public virtual bool OnKey(Keys key)
    {
        if (key is not (Keys.Enter or Keys.Space)) return false;
        PressByKey();
        return true;
    }

    internal void PressRight()
    {
        if (Enabled) RightClick?.Invoke();
    }

    internal bool HearsRight => RightClick != null;

    public override bool InputFallsThrough(Point place) => false;

    public override void InternalRender(RenderContext context)
    {
        if (IsKeyboardFocused) Skin.Focus.Draw(context, BackgroundBounds, Color.White);
        Content?.Render(context);
    }
}

/// <summary>A button with a face for each touch and anything on it.</summary>
public sealed class GameButton(Func<Touch, IBrush?> face) : Pressable
{
    /// <summary>Its caption, when it has one.</summary>
    public RichLabel? Label { get; init; }

    public override IBrush? GetCurrentBackground() => face(Touch);
}
