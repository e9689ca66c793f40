using Engine.Boards;
using Microsoft.Xna.Framework;

namespace Quillmere.Battle;

/// <summary>Small signs that tell what an order to a cell would mean. Where one may just walk the lit cell says it all.</summary>
internal sealed class GridSpriter(Board board)
{
    private const float Size = .42f, Lying = .12f, OnCard = .74f, Aside = .24f, Beside = .3f;

    private readonly List<(Sprite Sign, Vector3 Place, float Strength)> _signs = [];

    public void Put(Vector3[] melee, Vector3[] range, Vector3[] weakRange)
    {
        _signs.Clear();
        Add("high-shot", range, 1);
        Add("high-shot", weakRange, .55f);
        Add("crossed-swords", melee, 1);
    }

    public void Draw(BoardBatch batch)
    {
        foreach (var (sign, place, strength) in _signs) batch.Stand(sign, place, Size, Color.White * strength, nearer: 1);
    }

    private void Add(string icon, Vector3[] cells, float strength)
    {
        foreach (var place in cells)
        {
            // On the corner of its card: above it it would lie on whoever stands behind.
            var isTaken = board.Pieces.Any(p =>
                p is { IsFigure: true, IsVisible: true, IsDown: false } && Vector3.DistanceSquared(p.Place, place) < Beside * Beside);
            _signs.Add((board.Atlas.Sign(icon), place + (isTaken ? board.Camera.Up * OnCard + board.Camera.Right * Aside : board.Camera.Up * -Lying), strength));
        }
    }
}
