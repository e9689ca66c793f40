/*
 * Blends the stops once into 256 colours, so that each lookup is only a clamp and an array read.
 * The stops must be given in rising order of At, since the search walks forward through them.
 */
using System.Numerics;

namespace Engine.Painting;

/// <summary>Colours at places between 0 and 1, blended between them.</summary>
public sealed class Ramp
{
    private readonly Vector3[] _table = new Vector3[256];

    public Ramp(params (float At, uint Rgb)[] stops)
    {
        // A single stop is doubled, because the blend below needs a pair.
        if (stops.Length == 1) stops = [stops[0], (stops[0].At + 1, stops[0].Rgb)];
        for (var i = 0; i < 256; i++)
        {
            var t = i / 255f;
            var k = 0;
            while (k < stops.Length - 2 && t > stops[k + 1].At) k++;
            var f = Math.Clamp((t - stops[k].At) / (stops[k + 1].At - stops[k].At), 0, 1);
            _table[i] = Vector3.Lerp(Tone.Rgb(stops[k].Rgb), Tone.Rgb(stops[k + 1].Rgb), f);
        }
    }

    /// <summary>
    /// Places outside 0..1 take the colour at the nearer end.
    /// </summary>
    public Vector3 this[float t] => _table[(int)(Math.Clamp(t, 0, 1) * 255)];
}
