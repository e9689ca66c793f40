using Engine.Boards;
using Engine.Painting;
using Microsoft.Xna.Framework;

namespace Quillmere.Battle;

/// <summary>Small signs that tell what an order to a cell would mean. Where one may just walk the lit cell says it all.</summary>
public sealed class GridSpriter
{
    private const float Size = .42f, Lying = .12f, OverHead = 1.3f, Beside = .3f;

    private readonly List<(string Icon, Vector3 Place, float Strength)> _signs = [];
    private Board? _board;
    private Func<int, Vector3> _place = null!;

    /// <summary>The cell that would be chosen now.</summary>
    public CellMarker Choice { get; } = new(0xFFF0C0, 0);
    /// <summary>Whose turn it is.</summary>
    public CellMarker Acting { get; } = new(Tone.Active, .6f);

    internal void Init(Board board, Func<int, Vector3> place)
    {
        (_board, _place) = (board, place);
        (Choice.Changed, Acting.Changed) = (board.Change, board.Change);
    }

    public void ClearSprites()
    {
        _signs.Clear();
        _board?.Change();
    }

    public void CreateSpritesOnCells(IEnumerable<int> meleeAttackCells, IEnumerable<int> rangedCells, IEnumerable<int> weakRangedCells)
    {
        Add(rangedCells, "high-shot", 1);
        Add(weakRangedCells, "high-shot", .55f);
        Add(meleeAttackCells, "crossed-swords", 1);
        _board?.Change();
    }

    internal void Draw(BoardBatch batch, float time)
    {
        Acting.Draw(_board!.Atlas, batch, time);
        Choice.Draw(_board.Atlas, batch, time);
        foreach (var (icon, place, strength) in _signs) batch.Stand(_board.Atlas.Sign(icon), place, Size, Color.White * strength, nearer: 1);
    }

    private void Add(IEnumerable<int> cells, string icon, float strength)
    {
        if (_board == null) return;
        foreach (var place in cells.Select(_place))
        {
            var isTaken = _board.Pieces.Any(p => p is { IsFigure: true, IsVisible: true, IsDown: false } && Vector3.DistanceSquared(p.Place, place) < Beside * Beside);
            _signs.Add((icon, place + _board.Camera.Up * (isTaken ? OverHead : -Lying), strength));
        }
    }
}
