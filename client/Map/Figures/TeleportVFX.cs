/*
 * Switches a figure's card on or off under cover of a whirl of light. TeleportIn and TeleportOut
 * start the whirl as a routine of its own and wait until its middle, when it is brightest, to
 * change the card. The whirl paints through the board's Drawing event, to which it is subscribed
 * only while it runs.
 */
using System.Collections;
using Engine.Boards;
using Engine.Loop;
using Engine.Painting;
using Engine.Scenes;
using Microsoft.Xna.Framework;

namespace StrategicalMap;

/// <summary>A figure appears in a whirl of light, or is gone with it.</summary>
public sealed class TeleportVFX(Board board, Piece piece) : Component
{
    private const float toggleDelay = .55f, Height = 1.9f;
    private const int Sparks = 18;
    private const uint Light = 0x9CC8FF;

    private Routine? _effect;
    private double _began;

    public IEnumerator TeleportIn()
    {
        Play();
        yield return new Wait(toggleDelay);
        piece.IsVisible = true;
    }

    public IEnumerator TeleportOut()
    {
        Play();
        yield return new Wait(toggleDelay);
        piece.IsVisible = false;
        // Lasts until the whirl has ended too, 1.1 seconds in all.
        yield return new Wait(toggleDelay);
    }

    protected override void OnDestroy() => board.Drawing -= Draw;

    private float Age => (float)(Object.Scene.Host.Loop.Now - _began) / (2 * toggleDelay);

    private void Play()
    {
        // A newer whirl replaces the older, as both would share _began.
        _effect?.Stop();
        _effect = Run(Glitter());
    }

    private IEnumerator Glitter()
    {
        _began = Object.Scene.Host.Loop.Now;
        board.Drawing += Draw;
        try
        {
            // The board is also told to change after the last wait, so the finished whirl is wiped
            // away.
            for (; Age < 1; board.Change()) yield return null;
        }
        finally { board.Drawing -= Draw; }
    }

    private void Draw(BoardBatch batch, float time)
    {
        var (age, glow) = (Age, board.Atlas.Glow());
        // Zero at both ends and 1 at age .5, just when the card is switched.
        var strength = MathF.Sin(Math.Clamp(age, 0, 1) * MathF.PI);
        batch.Lay(glow, piece.Shown, 2.6f * strength, Tone.Light(Light, strength));
        batch.Stand(glow, piece.Shown + board.Camera.Up * .1f, 1.5f * strength, Tone.Light(Light, strength), nearer: .4f, stretch: 1.6f);
        for (var i = 0; i < Sparks; i++)
        {
            // Spreads the sparks evenly over the climb: at age .5 spark 9 is at (.8 + .5) % 1 =
            // .3.
            var rise = (age * 1.6f + i / (float)Sparks) % 1;
            var (sin, cos) = MathF.SinCos(i * 2.4f + age * 9);
            var at = piece.Shown + new Vector3(cos, 0, sin) * (.6f * (1 - .6f * rise)) + board.Camera.Up * (rise * Height);
            batch.Stand(glow, at, .17f, Tone.Light(0xFFFFFF, strength * (1 - rise)), nearer: .5f);
        }
    }
}
