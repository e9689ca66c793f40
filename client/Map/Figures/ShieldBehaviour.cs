using Engine.Boards;
using Engine.Loop;
using Engine.Painting;
using Microsoft.Xna.Framework;

namespace StrategicalMap;

/// <summary>The bubble around a hero whom nobody may attack. It changes its colour when it will not last much longer.</summary>
public sealed class ShieldBehaviour(Board board)
{
    private const float FadeTime = .7f, Width = 1.75f;
    private const uint Calm = 0x7CBCFF, Fleeting = 0xFFA048;
    private const long HalfHour = 30 * 60 * 1000;

    /// <summary>Between two of them the colour of the farther one is shown: it is a quarter of an hour that counts.</summary>
    private static readonly (uint Colour, long Value)[] timeThresholds = [(Calm, 0), (Fleeting, HalfHour), (Calm, long.MaxValue)];

    private readonly GameLoop _loop = Project.Current.Loop;
    private double _began = double.NegativeInfinity;
    private float _from;

    /// <summary>What is left of it, in milliseconds.</summary>
    public long Duration { get; private set; }
    public bool IsActive { get; private set; }
    public uint Colour { get; private set; } = Calm;

    /// <summary>How much of it is seen, 0 to 1.</summary>
    public float Blend => MathHelper.SmoothStep(_from, IsActive ? 1 : 0, Progress);

    private float Progress => Math.Min(1, (float)(_loop.Now - _began) / FadeTime);

    /// <summary>The hero comes into sight with it.</summary>
    public void InitAsActivated(long duration)
    {
        ChangeDuration(duration);
        _began = double.NegativeInfinity;
    }

    public void ChangeDuration(long duration)
    {
        Duration = duration;
        UpdateTint();
        if (duration > 0 != IsActive)
        {
            // From wherever an earlier fade has come to: there is never more than one.
            (_from, IsActive, _began) = (Blend, duration > 0, _loop.Now);
        }
        board.Change();
    }

    public void Draw(BoardBatch batch, Vector3 foot, float size, float time)
    {
        var seen = Blend;
        if (Progress < 1) board.Change();
        if (seen <= 0) return;
        var breath = 1 + .02f * MathF.Sin(time * 2);
        batch.Lay(board.Atlas.Glow(), foot, 2.2f * size, Tone.Light(Colour, .3f * seen));
        batch.Stand(board.Atlas.Bubble(), foot, Width * size * breath * (.7f + .3f * seen), Tone.Light(Colour, seen), nearer: .2f);
    }

    private void UpdateTint()
    {
        for (var i = 0; i < timeThresholds.Length - 1; i++)
        {
            var ((colour, low), (next, high)) = (timeThresholds[i], timeThresholds[i + 1]);
            if (Duration >= low && Duration <= high) Colour = Duration - low > high - Duration ? colour : next;
        }
    }
}
