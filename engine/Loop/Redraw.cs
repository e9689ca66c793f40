namespace Engine.Loop;

/// <summary>
/// Decides in which frames the window is painted. While nothing moves nothing is painted, so whoever changes the picture
/// says so: <see cref="Request"/> for one change, again in every frame while something moves, or <see cref="For"/>.
/// <para>
/// These ask by themselves: mouse, keyboard and window; whatever other threads post; timers and awaited delays that end;
/// routines that go on with every frame; widgets whose text or size has changed, or that come, go, or are told to repaint.
/// Left to ask are what moves or fades in OnFrame, and widgets moved from there. What nobody asked for still shows within
/// <see cref="FirstRest"/>, and after a long stillness within <see cref="LongestRest"/>.
/// </para>
/// </summary>
public sealed class Redraw(Action requested)
{
    /// <summary>
    /// Seconds after which the window is painted in any case. Each time that nobody has asked it rests twice as long: where
    /// the processor does the drawing, these pictures are most of what an idle game costs.
    /// </summary>
    public const double FirstRest = 1, LongestRest = 8;

    /// <summary>Seconds without a wish after which nothing seems to move any more.</summary>
    internal const double Lull = .1;

    private double _now, _until, _moved, _painted = double.NegativeInfinity;
    /// <summary>Doubled by the very first picture, which nobody asks for.</summary>
    private double _rest = FirstRest / 2;
    private volatile bool _requested;

    /// <summary>The picture has changed: paint the coming frame. May be called from any thread.</summary>
    public void Request()
    {
        _requested = true;
        requested();
    }

    /// <summary>Something moves for so many real seconds from now.</summary>
    public void For(double seconds) => _until = Math.Max(_until, _now + seconds);

    internal bool IsCalm => !_requested && _now >= _until && _now - _moved > Lull;

    /// <summary>Whether this frame is to be painted; the request is answered with that. The window asks.</summary>
    public bool Take(double now)
    {
        _now = now;
        if (_requested || now < _until) (_moved, _rest) = (now, FirstRest);
        else if (now - _painted < _rest) return false;
        else _rest = Math.Min(LongestRest, 2 * _rest);
        _requested = false;
        _painted = now;
        return true;
    }
}
