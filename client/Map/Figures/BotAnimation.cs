/*
 * Makes a bot's card lie down, stand up again amid sparks, or hop at random while it idles.
 * Respawn notes the time, from which Draw works out how far the sparks have come, while Glitter
 * keeps the board repainting until they are spent. The owner must call Draw itself.
 */
using System.Collections;
using Engine.Boards;
using Engine.Loop;
using Engine.Painting;
using Engine.Scenes;
using Microsoft.Xna.Framework;

namespace StrategicalMap;

/// <summary>How a bot falls, rises again in a swarm of sparks, and hops now and then while nothing happens.</summary>
public sealed class BotAnimation(Board board, Piece piece) : Component
{
    private const float LeastRest = 15, RestSpread = 40, RespawnTime = 3;
    private const int Sparks = 14;

    /// <summary>
    /// Minus infinity makes the age in Draw infinite, so no sparks show before the first respawn.
    /// </summary>
    private double _risen = double.NegativeInfinity;

    public bool IsVisible { get; set; } = true;

    private double Now => Object.Scene.Host.Loop.Now;

    public void Fall() => piece.IsDown = true;

    public void Respawn()
    {
        piece.IsDown = false;
        _risen = Now;
        Run(Glitter());
    }

    public void Draw(BoardBatch batch)
    {
        var age = (float)(Now - _risen) / RespawnTime;
        if (age >= 1) return;
        var glow = board.Atlas.Glow();
        batch.Lay(glow, piece.Shown, 2.4f, Tone.Light(0xFFE6A0, 1 - age));
        for (var i = 0; i < Sparks; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f + age * 3);
            // Sparks climb and start again below: at age .5 spark 10 stands at (1 + 1.3) % 1.5 =
            // .8.
            var at = piece.Shown + new Vector3(cos, 0, sin) * .45f + board.Camera.Up * ((age * 2 + i * .13f) % 1.5f);
            batch.Stand(glow, at, .16f, Tone.Light(0xFFD070, 1 - age), nearer: .3f);
        }
    }

    protected override void OnStart() => Run(Idle());

    private IEnumerator Idle()
    {
        while (true)
        {
            yield return new Wait(LeastRest + RestSpread * Random.Shared.NextSingle());
            if (IsVisible && !piece.IsDown) piece.Hop();
        }
    }

    private IEnumerator Glitter()
    {
        while (Now - _risen < RespawnTime)
        {
            board.Change();
            yield return null;
        }
        // One more repaint clears the last sparks.
        board.Change();
    }
}
