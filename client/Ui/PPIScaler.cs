using Engine.Widgets;

namespace UI;

/// <summary>Shows its parts smaller in a window of many inches, where all else grows with the window.</summary>
public sealed class PPIScaler : Pile
{
    private const float PhoneInches = 5.5f, Least = .5f;

    public PPIScaler(params IEnumerable<Widget> parts)
    {
        foreach (var part in parts) Widgets.Add(part);
    }

    /// <param name="density">Dots per inch; with 0 the height alone has to tell how large the screen may be.</param>
    public static float ScaleFor(int width, int height, float density) => density > 0
        ? float.Clamp(2 - MathF.Log(float.Hypot(width, height) / density / PhoneInches), Least, 1)
        : height switch { 720 or 766 or 768 => .8f, 1080 => .6f, _ => 1 };

    protected override void InternalArrange()
    {
        base.InternalArrange();
        var window = Engine.Project.Current.Window!;
        var scale = ScaleFor(window.GraphicsDevice.Viewport.Width, window.GraphicsDevice.Viewport.Height, window.Density);
        foreach (var part in Widgets) part.Scale = new(scale);
    }
}
