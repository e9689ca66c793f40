using Engine.Boards;
using Engine.Painting;
using Microsoft.Xna.Framework;

namespace StrategicalMap;

/// <summary>The bubble around a hero whom nobody may attack.</summary>
public sealed class ShieldBehaviour(Board board)
{
    /// <summary>What is left of it, in milliseconds.</summary>
    public long Duration { get; private set; }

    public void InitAsActivated(long duration) => ChangeDuration(duration);

    public void ChangeDuration(long duration)
    {
        Duration = duration;
        board.Change();
    }

    public void Draw(BoardBatch batch, Vector3 foot, float size, float time)
    {
        if (Duration > 0) batch.Stand(board.Atlas.Glow(), foot, 2 * size, Tone.Light(0x6FB4FF, .7f + .1f * MathF.Sin(time * 2)), nearer: .2f);
    }
}
