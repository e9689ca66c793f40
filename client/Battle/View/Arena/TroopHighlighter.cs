/*
 * Draws a pulsing glow and a cell marker under the piece last given to Show, reading its place at
 * each drawing so that the ring follows it.
 */
using Engine.Boards;
using Engine.Painting;
using Engine.Scenes;
using Microsoft.Xna.Framework;

namespace Quillmere.Battle;

/// <summary>A ring of gold on the ground around one troop, wherever it goes.</summary>
public sealed class TroopHighlighter(Board board) : Component
{
    private Piece? _piece;

    public void Show(Piece? piece)
    {
        // BattleView calls this again and again while nothing plays, so only a different piece may
        // reach board.Change.
        if (_piece == piece) return;
        _piece = piece;
        board.Change();
    }

    protected override void OnCreate() => board.Drawing += Draw;

    private void Draw(BoardBatch batch, float time)
    {
        if (_piece is not { IsVisible: true, IsDown: false }) return;
        // Without its height the ring stays on the ground when the piece rises; beat swings
        // between 0 and 1 about every 2.1 seconds.
        var (at, beat) = (_piece.Shown with { Y = 0 } - TroopView.Foot, .5f + .5f * MathF.Sin(time * 3));
        batch.Lay(board.Atlas.Glow(), at, 2.3f + beat * .2f, Tone.Light(0xFFB040, .55f + .2f * beat));
        batch.Lay(board.Atlas.Cell(Tone.Active), at, Hex.Size, Color.White);
    }
}
