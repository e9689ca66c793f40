/*
 * Adds reverberation to stereo sound by sending every input sample through eight delay lines that
 * feed one another. Their contents, positions and filters outlive a call, so successive blocks of
 * one stream must go in order through the same object.
 */
namespace Engine.Sound;

/// <summary>The hall around the musicians: eight echoes that feed each other until they are gone.</summary>
internal sealed class Room
{
    private const float Seconds = 1.9f, Damping = 0.35f;
    private static readonly int[] Lengths = [1447, 1693, 1949, 2239, 2521, 2803, 3109, 3433];
    private readonly float[][] _echoes = [.. Lengths.Select(l => new float[l])];
    /// <summary>
    /// Scaled by length, so that long and short lines alike fall to a thousandth in 1.9 seconds,
    /// before damping.
    /// </summary>
    private readonly float[] _losses = [.. Lengths.Select(l => MathF.Pow(0.001f, l / (Seconds * Instrument.Rate)))];
    private readonly int[] _at = new int[8];
    private readonly float[] _soft = new float[8];

    public void Add(ReadOnlySpan<float> heard, Span<float> left, Span<float> right)
    {
        Span<float> back = stackalloc float[8];
        for (var i = 0; i < heard.Length; i++)
        {
            var sum = 0f;
            for (var e = 0; e < 8; e++)
            {
                _soft[e] += (1 - Damping) * (_echoes[e][_at[e]] - _soft[e]);
                sum += back[e] = _soft[e] * _losses[e];
            }
            left[i] += 0.5f * (back[0] - back[2] + back[4] - back[6]);
            right[i] += 0.5f * (back[1] - back[3] + back[5] - back[7]);
            // A quarter is 2/8, which makes the subtraction below a reflection of the eight
            // values: it mixes them without adding energy, so the echoes die away.
            sum *= 0.25f;
            for (var e = 0; e < 8; e++)
            {
                _echoes[e][_at[e]] = heard[i] + back[e] - sum;
                if (++_at[e] == Lengths[e]) _at[e] = 0;
            }
        }
    }
}
