using System.Runtime.InteropServices;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Engine.Boards;

/// <summary>
/// Finds where a kept picture no longer shows what is drawn now, by comparing it all. So nobody has to tell what has moved,
/// and a wolf that walks by costs as much as a wolf, not as the whole land.
/// </summary>
internal sealed class Changes
{
    private const int Edge = 2;
    /// <summary>Pixels that are drawn in the time that it takes to begin another area: what lies close together, like falling snow, is drawn as one.</summary>
    private const int Beginning = 1500;

    private readonly List<Rectangle> _areas = [];
    private readonly List<VertexPositionColorTexture> _flat = [], _standing = [];

    /// <summary>The picture shows all of this now.</summary>
    public void Remember(BoardBatch batch)
    {
        _flat.Clear();
        _flat.AddRange(batch.Flat);
        _standing.Clear();
        _standing.AddRange(batch.Standing);
    }

    /// <summary>Pixels of the window; no two areas touch.</summary>
    public IReadOnlyList<Rectangle> Find(BoardBatch batch, Camera camera)
    {
        _areas.Clear();
        Compare(CollectionsMarshal.AsSpan(_flat), batch.Flat, camera);
        Compare(CollectionsMarshal.AsSpan(_standing), batch.Standing, camera);
        return _areas;
    }

    private void Compare(ReadOnlySpan<VertexPositionColorTexture> before, ReadOnlySpan<VertexPositionColorTexture> now, Camera camera)
    {
        for (var i = 0; i < Math.Max(before.Length, now.Length); i += 4)
        {
            ReadOnlySpan<VertexPositionColorTexture> old = At(before, i), one = At(now, i);
            if (MemoryMarshal.AsBytes(old).SequenceEqual(MemoryMarshal.AsBytes(one))) continue;
            Add(old, camera);
            Add(one, camera);
        }
    }

    private static ReadOnlySpan<VertexPositionColorTexture> At(ReadOnlySpan<VertexPositionColorTexture> all, int i) =>
        i < all.Length ? all.Slice(i, 4) : default;

    private void Add(ReadOnlySpan<VertexPositionColorTexture> corners, Camera camera)
    {
        if (corners.IsEmpty) return;
        Vector2 least = new(float.MaxValue), most = new(float.MinValue);
        foreach (var corner in corners)
        {
            var at = camera.ToScreen(corner.Position);
            (least, most) = (Vector2.Min(least, at), Vector2.Max(most, at));
        }
        var area = new Rectangle((int)least.X - Edge, (int)least.Y - Edge, (int)(most.X - least.X) + 2 * Edge + 1, (int)(most.Y - least.Y) + 2 * Edge + 1);
        for (var i = 0; i < _areas.Count; i++)
        {
            var both = Rectangle.Union(area, _areas[i]);
            if (!_areas[i].Intersects(area) && Pixels(both) > Pixels(area) + Pixels(_areas[i]) + Beginning) continue;
            // The larger one may touch others.
            area = both;
            _areas.RemoveAt(i);
            i = -1;
        }
        _areas.Add(area);
    }

    private static int Pixels(Rectangle area) => area.Width * area.Height;
}
