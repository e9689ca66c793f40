using SkiaSharp;

namespace Engine.Painting;

/// <summary>
/// What the land is made of, drawn by hand with ordinary strokes and fills in units of cells: white where there is water,
/// road, forest floor or rock. Edges become natural while painting. It has no end: any part can be painted.
/// A part is drawn again and again, so expensive drawings look at the clip of the canvas first.
/// </summary>
public sealed record Land
{
    public Climate Climate { get; init; } = Climate.Meadow;
    public Action<SKCanvas>? Water { get; init; }
    public Action<SKCanvas>? Road { get; init; }
    public Action<SKCanvas>? Woods { get; init; }
    public Action<SKCanvas>? Rock { get; init; }
    /// <summary>Where flowers grow thickly.</summary>
    public Action<SKCanvas>? Blooms { get; init; }
    /// <summary>Painted over the finished ground, in colours: a square before a temple, the dusk, the mist in which the land ends.</summary>
    public Action<SKCanvas>? Over { get; init; }
    /// <summary>The cells beyond which there is nothing; null for a land without end.</summary>
    public SKRectI? Area { get; init; }
    public int Seed { get; init; }
    /// <summary>The yaw of the camera in degrees, so that grass stands up on the screen.</summary>
    public float Turn { get; init; }
    /// <summary>The size of tufts and pebbles.</summary>
    public float Detail { get; init; } = 1;
}
