using System.Collections;
using Engine.Boards;
using Engine.Loop;
using Engine.Painting;
using Microsoft.Xna.Framework;

namespace Quillmere.Battle;

/// <summary>A leader who watches from beside the field and casts spells. One without a picture leaves the place empty.</summary>
public sealed class BattleCaptain
{
    private const float Size = 1.12f;
    private const int Leaps = 6;

    public BattleCaptain(Arena arena, Vector3 place, Figure? figure, uint side)
    {
        if (figure != null) Piece = arena.Board.Stand(arena.Board.Atlas.Card(figure, side), MovementGrid.ToBoard(place), Size);
    }

    public Piece? Piece { get; }

    public void PlayAttackAnimation() => Piece?.Hop();

    /// <summary>Leaps for joy.</summary>
    public IEnumerator PlayVictoryAnimation()
    {
        for (var i = 0; i < Leaps; i++)
        {
            Piece?.Hop();
            yield return new Wait(.45f);
        }
    }
}
