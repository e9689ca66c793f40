using Engine.Painting;
using Microsoft.Xna.Framework;

namespace Engine.Boards;

/// <summary>
/// The light of a view: dark toward the corners, warm from the upper left. It is worked into the colours of what is drawn,
/// since a veil over the whole window would cost a third of the frame.
/// </summary>
internal static class Atmosphere
{
    /// <summary>Light above 1 is brighter than the picture was painted; so much is the most.</summary>
    public const float Brightest = 1.2f;

    /// <param name="at">From the middle of the view; 1 is its right or upper edge.</param>
    public static Vector3 At(Vector2 at)
    {
        float u = at.X / 2, v = at.Y / 2;
        var dark = .74f * Noise.Smooth(.42f, .8f, MathF.Sqrt(u * u + v * v * .8f));
        var sun = .2f * Noise.Smooth(1.05f, 0, MathF.Sqrt((u + .4f) * (u + .4f) + (v - .6f) * (v - .6f)))
            + .08f * Noise.Smooth(.45f, 0, MathF.Sqrt(u * u + v * v));
        return new Vector3(1 + sun, 1 + sun * .8f, 1 + sun * .42f) * (1 - dark) + new Vector3(.02f, .008f, .03f) * dark;
    }

    /// <summary>The tint of a picture that stands there.</summary>
    public static Color Over(Color tint, Vector2 at)
    {
        var light = Vector3.Min(At(at), Vector3.One);
        return new Color((byte)(tint.R * light.X), (byte)(tint.G * light.Y), (byte)(tint.B * light.Z), tint.A);
    }
}
