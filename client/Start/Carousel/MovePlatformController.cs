/*
 * Draws a glowing ring at the front place of the drum and dims it as the drum moves away from a
 * stop. The drum's OnRotated works out the brightness and the board's Drawing only reads it, so
 * the two need not come together. IsPlatformEnable switches the ring on or off without touching
 * that brightness.
 */
using Engine.Boards;
using Engine.Painting;
using Microsoft.Xna.Framework;

namespace StartedScreen;

/// <summary>The ring of light under whoever stands in front. It goes out while the drum turns.</summary>
public sealed class MovePlatformController
{
    /// <summary>Carried so far from its place it is out.</summary>
    private const float Reach = 3.2f, Radius = 3;

    private readonly Board _board;
    private readonly ControlRotaryController _cylinder;
    private readonly Sprite _ring;
    private float _light = 1;
    private bool _isEnabled;

    public MovePlatformController(Board board, ControlRotaryController cylinder)
    {
        (_board, _cylinder, _ring) = (board, cylinder, board.Atlas.Get("platform", Paint, crops: false));
        cylinder.OnRotated += OnRotated;
        board.Drawing += Draw;
    }

    public void IsPlatformEnable(bool enabled)
    {
        _isEnabled = enabled;
        _board.Change();
    }

    private void OnRotated()
    {
        // Signed degrees to the nearest stop, so the light grows again towards the next one. The
        // chord on a circle of Radius is then held against Reach: 30 degrees off gives 6 * sin 15
        // = 1.55, which leaves a light of about .51.
        var away = MathF.IEEERemainder(_cylinder.Yaw, _cylinder.GradPerPos);
        _light = Math.Max(0, 1 - 2 * Radius * MathF.Sin(MathHelper.ToRadians(MathF.Abs(away)) / 2) / Reach);
    }

    private void Draw(BoardBatch batch, float time)
    {
        if (_isEnabled && _light > 0) batch.Lay(_ring, PositionController.Front, 2.5f, Tone.Light(0xFFC860, .85f * _light * _light));
    }

    private static Picture Paint() => new(Bitmaps.New(256, 256, canvas =>
    {
        using var glow = Brushes.Glow(new(128, 128), 128, White(0, 120), White(.6f, 70), White(.76f, 255), White(.82f, 90), White(1, 0));
        canvas.DrawRect(0, 0, 256, 256, glow);

        static (float, SkiaSharp.SKColor) White(float place, byte alpha) => (place, new(255, 255, 255, alpha));
    }), new(.5f, .5f), 1);
}
