using Engine.Boards;
using Engine.Painting;
using Microsoft.Xna.Framework;

namespace StartedScreen;

/// <summary>Lays out the places on the drum and carries them round with it.</summary>
public sealed class PositionController
{
    /// <summary>Of the ring, which is a little flat: nobody shall stand too far off.</summary>
    private const float Across = 3.3f, Deep = 2.7f;
    /// <summary>Those behind draw together a little, so that nobody hides behind a neighbour.</summary>
    private const float Spread = .34f;

    private readonly Board _board;
    private readonly PictureTable _pictures;
    private readonly ControlRotaryController _cylinder;

    public PositionController(Board board, PictureTable pictures, ControlRotaryController cylinder)
    {
        (_board, _pictures, _cylinder) = (board, pictures, cylinder);
        cylinder.OnRotated += Place;
    }

    /// <summary>Where whoever is chosen stands.</summary>
    public static Vector3 Front => new(0, 0, Deep);

    public IReadOnlyList<HeroStarted> Slots { get; private set; } = [];

    /// <summary>So many new places, empty and not yet in sight: the drum puts them up when it is set.</summary>
    public HeroStarted[] InitPosition(int count)
    {
        var slots = Enumerable.Range(0, count).Select(_ => CreatePosition()).ToArray();
        Slots = slots;
        return slots;
    }

    public HeroStarted CreatePosition() => new(_board, _pictures);

    private void Place()
    {
        for (var i = 0; i < Slots.Count; i++)
        {
            var angle = MathHelper.ToRadians(i * _cylinder.GradPerPos - _cylinder.Yaw);
            var (sin, cos) = MathF.SinCos(angle + Spread * MathF.Sin(angle));
            Slots[i].Place(new(sin * Across, 0, cos * Deep), .75f + .25f * cos);
        }
    }
}
