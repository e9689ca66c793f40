using Engine.Boards;
using Engine.Painting;
using Microsoft.Xna.Framework;

namespace Quillmere.Battle;

/// <summary>Sparks and light around a place, or around a piece wherever it goes.</summary>
public sealed class Emitter(LightLook look, double began)
{
    private double? _ends;

    /// <summary>On the board.</summary>
    public Vector3 Place { get; set; }
    public Piece? On { get; init; }
    public bool Loops => look.Loops;

    /// <summary>No more sparks come; those that fly live out.</summary>
    public void StopLooping(double now) => _ends ??= now;

    /// <summary>Nothing of it is seen any more.</summary>
    public bool IsOver(double now) => On is { IsOnBoard: false } or { IsVisible: false } || now - (look.Loops ? _ends ?? now : began) > look.Seconds;

    internal void Draw(BoardBatch batch, Board board, double now)
    {
        var (glow, at, age) = (board.Atlas.Glow(), On?.Shown ?? Place, (float)(now - began));
        var light = Strength(now);
        if (look.Glow > 0) batch.Lay(glow, at with { Y = 0 }, look.Glow, Tone.Light(look.Tone, .75f * light));
        for (var i = 0; i < look.Count; i++)
        {
            // One after the other when they go on for ever, else all nearly at once.
            var birth = look.Seconds * i / look.Count * (look.Loops ? 1 : .35f);
            if (age < birth) continue;
            var round = look.Loops ? MathF.Floor((age - birth) / look.Seconds) : 0;
            birth += round * look.Seconds;
            var life = (age - birth) / (look.Loops ? look.Seconds : look.Seconds * .65f);
            if (life >= 1 || _ends is { } end && began + birth > end) continue;
            var luck = Noise.Hash(i * 7, (int)round + 3);
            var (sin, cos) = MathF.SinCos(i * 2.4f + luck + age * look.Spin);
            var spark = at + new Vector3(cos, 0, sin) * (look.Spread * (.35f + .65f * luck)) + board.Camera.Up * (life * look.Rise * (.6f + .4f * luck));
            batch.Stand(glow, spark, look.Size * (1 - .5f * life), Tone.Light(look.Tone, MathF.Sin(life * MathF.PI)), nearer: .5f);
        }
    }

    private float Strength(double now)
    {
        var age = (float)(now - began);
        if (!look.Loops) return MathF.Sin(Math.Clamp(age / look.Seconds, 0, 1) * MathF.PI);
        return Math.Min(1, age * 3) * (_ends is { } end ? Math.Max(0, 1 - (float)(now - end) / look.Seconds) : 1);
    }
}
