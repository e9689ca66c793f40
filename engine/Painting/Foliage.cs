using System.Numerics;
using SkiaSharp;

namespace Engine.Painting;

/// <summary>
/// A plant made of some thousand dabs of a brush, each with its place in space: x to the right, y up, z away from the
/// viewer. Painted from far to near under the angle of the game's camera, with its shadow on the ground.
/// </summary>
public sealed class Foliage(float pitch)
{
    private readonly record struct Dab(Vector3 From, Vector3 To, float Width, uint Colour);

    private readonly List<Dab> _dabs = [];
    private readonly float _rise = MathF.Cos(pitch * MathF.PI / 180), _depth = MathF.Sin(pitch * MathF.PI / 180);

    public Foliage Add(Vector3 from, Vector3 to, float width, Vector3 colour)
    {
        _dabs.Add(new(from, to, width, Tone.Pack(colour)));
        return this;
    }

    /// <summary>Pixels for one unit of the plant; the foot of its trunk at <see cref="Picture.Foot"/>.</summary>
    public Picture Paint(int unit)
    {
        // Near what stands higher and closer to the viewer.
        _dabs.Sort((a, b) => Nearness(a).CompareTo(Nearness(b)));
        float left = -.2f, right = .2f, top = .1f, bottom = -.1f;
        foreach (var dab in _dabs)
        {
            var (at, shade) = (OnScreen(dab.To), OnScreen(Shade(dab.To)));
            left = Math.Min(left, at.X - dab.Width);
            right = Math.Max(right, Math.Max(at.X, shade.X) + dab.Width);
            top = Math.Max(top, Math.Max(at.Y, shade.Y) + dab.Width);
            bottom = Math.Min(bottom, Math.Min(at.Y, shade.Y) - dab.Width);
        }
        const float border = .06f;
        (left, right, top, bottom) = (left - border, right + border, top + border, bottom - border);
        var bitmap = Bitmaps.New((int)((right - left) * unit), (int)((top - bottom) * unit), canvas =>
        {
            canvas.Scale(unit, -unit);
            canvas.Translate(-left, -top);
            Shadow(canvas);
            using var brush = new SKPaint { IsAntialias = true, IsStroke = true, StrokeCap = SKStrokeCap.Round };
            foreach (var dab in _dabs)
            {
                var (from, to) = (OnScreen(dab.From), OnScreen(dab.To));
                (brush.Color, brush.StrokeWidth) = (Tone.Sk(dab.Colour), dab.Width);
                canvas.DrawLine(from.X, from.Y, to.X, to.Y, brush);
            }
        });
        return new(bitmap, new(-left / (right - left), top / (top - bottom)), right - left);
    }

    private void Shadow(SKCanvas canvas)
    {
        using var soft = new SKPaint { Color = new(10, 6, 14, 120), ImageFilter = SKImageFilter.CreateBlur(.022f, .022f) };
        canvas.SaveLayer(soft);
        using var dark = new SKPaint { IsStroke = true, StrokeCap = SKStrokeCap.Round, Color = new(10, 6, 14) };
        for (var i = 0; i < _dabs.Count; i += 2)
        {
            var (from, to) = (OnScreen(Shade(_dabs[i].From)), OnScreen(Shade(_dabs[i].To)));
            dark.StrokeWidth = _dabs[i].Width * 1.3f;
            canvas.DrawLine(from.X, from.Y, to.X, to.Y, dark);
        }
        canvas.Restore();
    }

    /// <summary>Where the shadow of a place falls; shorter than the sun would have it, as forests get too dark else.</summary>
    private static Vector3 Shade(Vector3 at) => new(at.X - Miniature.Light.X * at.Y * .5f, 0, at.Z - Miniature.Light.Z * at.Y * .5f);

    private float Nearness(Dab dab) => (dab.To.Y + dab.From.Y) * _depth - (dab.To.Z + dab.From.Z) * _rise;

    private Vector2 OnScreen(Vector3 at) => new(at.X, at.Y * _rise + at.Z * _depth);
}
