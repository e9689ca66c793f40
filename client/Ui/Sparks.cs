/*
 * Draws a burst of sparks whose direction, reach and delay are drawn by lot once for each
 * instance. Draw keeps no state: it works out each spark's place and strength from the time
 * passed. The length given to Flurry is Life plus LongestDelay, 2.7, so even the latest spark can
 * finish.
 */
using Engine.Painting;
using Engine.Widgets;
using Microsoft.Xna.Framework;
using Myra.Graphics2D;

namespace UI;

/// <summary>Sparks of gold that burst from the middle of their place, and sink as they go out.</summary>
public sealed class Sparks() : Flurry(Life + LongestDelay)
{
    private const int Count = 110;
    private const float Life = 1.6f, LongestDelay = 1.1f, Sinking = .22f, Start = .2f;

    private static readonly Painted Spark = new((canvas, w, h) =>
    {
        using var glow = Brushes.Glow(new(w / 2, h / 2), w / 2, (0, Tone.Sk(0xFFE9A0)), (.2f, Tone.Sk(0xFFB840, 120)), (1, Tone.Sk(0xFF9020, 0)));
        canvas.DrawRect(0, 0, w, h, glow);
        float thin = w * .07f, x = w / 2, y = h / 2;
        using var star = Brushes.Polygon(new(x, 0), new(x + thin, y - thin), new(w, y), new(x + thin, y + thin),
            new(x, h), new(x - thin, y + thin), new(0, y), new(x - thin, y - thin));
        using var light = Brushes.Fill(0xFFF8DC);
        canvas.DrawPath(star, light);
    });

    /// <summary>
    /// Reach lies between .35 and 1 of half the place, and sizes go round 8, 13 and 18.
    /// </summary>
    private readonly (Vector2 Way, float Delay, int Size)[] _sparks = [.. Enumerable.Range(0, Count).Select(i =>
    {
        var turn = Random.Shared.NextSingle() * MathF.Tau;
        var way = new Vector2(MathF.Cos(turn), MathF.Sin(turn)) * (.35f + .65f * Random.Shared.NextSingle());
        return (way, Random.Shared.NextSingle() * LongestDelay, 8 + i % 3 * 5);
    })];

    protected override void Draw(RenderContext context, float passed)
    {
        var place = ActualBounds;
        foreach (var (way, delay, size) in _sparks)
        {
            var age = (passed - delay) / Life;
            if (age is <= 0 or >= 1) continue;
            // Fast at first, then slowing: far is .2 at age 0, .8 at age .5 and 1 at the end.
            // Sinking grows with the square of age instead, so the fall shows late.
            var far = 1 - (1 - Start) * (1 - age) * (1 - age);
            int x = place.Center.X + (int)(way.X * far * place.Width / 2), y = place.Center.Y + (int)((way.Y * far + Sinking * age * age) * place.Height / 2);
            Spark.Draw(context, new(x - size / 2, y - size / 2, size, size), Tone.Light(0xFFFFFF, 1 - age * age));
        }
    }
}
