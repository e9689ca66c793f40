namespace UI;

/// <summary>
/// A row of pages side by side, of which one is seen. It can be dragged freely and comes to rest on a whole page; a quick
/// pull turns to the next. <see cref="PagedView"/> shows it.
/// </summary>
public sealed class HorizontalScrollSnap(int screensCount, float screenWidth)
{
    /// <summary>Frames within which a pull counts as quick.</summary>
    private const int FastSwipeTarget = 30;
    private const float LerpSpeed = 7.5f, Arrived = 0.5f;

    private float? _lerpTarget;
    private float _startPosition;
    private int _startScreen, _fastSwipeCounter;
    private bool _direction = true;

    public bool UseFastSwipe { get; init; } = true;
    public int FastSwipeThreshold { get; init; } = 100;
    /// <summary>Where the content's left edge is: 0 on the first page, then less.</summary>
    public float Position { get; private set; }
    public bool IsDragged { get; private set; }
    public bool IsMoving => _lerpTarget != null;

    /// <summary>Another page is shown, or about to be.</summary>
    public event Action<int>? ScreenChanged;

    public int CurrentScreen() => Math.Clamp((int)MathF.Round(-Position / screenWidth), 0, Math.Max(0, screensCount - 1));

    public void DisplayScreen(int screen)
    {
        _lerpTarget = -screen * screenWidth;
        ScreenChanged?.Invoke(screen);
    }

    public void NextScreen()
    {
        if (CurrentScreen() < screensCount - 1) DisplayScreen(CurrentScreen() + 1);
    }

    public void PreviousScreen()
    {
        if (CurrentScreen() >= 1) DisplayScreen(CurrentScreen() - 1);
    }

    /// <summary>Turns one page on, at the last one back again.</summary>
    public void ChangeScreen()
    {
        if (screensCount < 2) return;
        var current = CurrentScreen();
        if (current == screensCount - 1) _direction = false;
        else if (current == 0) _direction = true;
        DisplayScreen(current + (_direction ? 1 : -1));
    }

    public void Advance(float delta)
    {
        if (IsDragged) _fastSwipeCounter++;
        if (_lerpTarget is not { } target) return;
        Position = float.Lerp(Position, target, Math.Min(1, LerpSpeed * delta));
        if (Math.Abs(target - Position) >= Arrived) return;
        (Position, _lerpTarget) = (target, null);
        ScreenChanged?.Invoke(CurrentScreen());
    }

    public void BeginDrag() => (IsDragged, _startPosition, _startScreen, _fastSwipeCounter) = (true, Position, CurrentScreen(), 0);

    /// <summary>The content follows the finger, but not beyond its ends.</summary>
    public void Drag(float way)
    {
        if (!IsDragged) BeginDrag();
        _lerpTarget = null;
        Position = Math.Clamp(Position + way, -Math.Max(0, screensCount - 1) * screenWidth, 0);
    }

    public void EndDrag()
    {
        if (!IsDragged) return;
        IsDragged = false;
        var pulled = _startPosition - Position;
        var fast = UseFastSwipe && _fastSwipeCounter <= FastSwipeTarget && Math.Abs(pulled) > FastSwipeThreshold;
        // Past the last page there is none to turn to: it comes to rest where it is.
        DisplayScreen(fast ? Math.Clamp(_startScreen + Math.Sign(pulled), 0, screensCount - 1) : CurrentScreen());
    }
}
