using Engine.Boards;
using Engine.Painting;
using Engine.Scenes;
using Microsoft.Xna.Framework;

namespace Quillmere.Battle;

/// <summary>A leader who watches from beside the field and casts spells. One without a picture leaves the place empty.</summary>
public sealed class BattleCaptain : Component
{
    private const float Size = 1.12f;

    private static readonly Deed Cast = new("cast"), Victory = new("victory");

    private readonly Actor? _gestures;

    /// <param name="position">In the units of the battle.</param>
    public BattleCaptain(Arena arena, Emitters lights, BattleLooks looks, Vector3 position, Figure? figure, uint side)
    {
        Position = position;
        if (figure == null) return;
        Piece = arena.Board.Stand(arena.Board.Atlas.Card(figure, side), Place, Size);
        _gestures = new(arena.Board, Piece, lights, looks, looks.Troop(""), 1) { Ahead = Vector3.Normalize(arena.Middle - Place) };
    }

    public Piece? Piece { get; }
    public Vector3 Position { get; }
    /// <summary>On the board.</summary>
    public Vector3 Place => MovementGrid.ToBoard(Position);

    public void PlayAttackAnimation() => Play(Cast);

    /// <summary>Leaps for joy.</summary>
    public void PlayVictoryAnimation() => Play(Victory);

    protected override void OnFrame(float delta) => _gestures?.Advance(Object.Scene.Host.Loop.Now);

    private void Play(Deed gesture) => _gestures?.Play(gesture, Object.Scene.Host.Loop.Now, 1);
}
