/*
 * Draws an arrow with its tip at Place and its tail .62 back against Way, of which only the
 * direction counts, so it must not be zero.
 */
using Engine.Boards;
using Microsoft.Xna.Framework;

namespace Quillmere.Battle;

/// <summary>An arrow on its way, on the board.</summary>
internal sealed class Missile(Board board)
{
    private const float Length = .62f, Width = .2f;

    public Vector3 Place { get; set; }
    public Vector3 Way { private get; init; }

    public void Draw(BoardBatch batch, float time) =>
        batch.Span(board.Atlas.Arrow(), Place - Vector3.Normalize(Way) * Length, Place, Width, Color.White, nearer: .5f);
}
