using System.Collections.Concurrent;
using Engine.Painting;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using SkiaSharp;

namespace Engine.Boards;

/// <summary>
/// The ground around the camera in one texture that wraps: a cell always lies at its place modulo the side, so parts that
/// come into view take the room of those that left it, and the whole ground stays one quad. Other threads paint; what is
/// seen before they are done is painted coarsely on the spot.
/// </summary>
internal sealed class GroundSheet(Land land, Camera camera, int cell, Action ready) : IDisposable
{
    /// <summary>Cells on a side of what is painted at once.</summary>
    private const int Part = 6;
    private const int Levels = 7, MostOrders = 3;

    private enum State : byte { Empty, Coarse, Fine }
    private record struct Slot(Point Part, State State);

    private readonly ConcurrentQueue<(Point Part, SKBitmap Bitmap)> _painted = [];
    private readonly HashSet<Point> _ordered = [];
    private readonly List<Point> _inView = [];
    private readonly CancellationTokenSource _end = new();
    private Slot[] _slots = [];
    private int _parts;
    private Rectangle _seen;
    private int _edition;
    private Point _heading = new(1, 1);

    public Texture2D? Texture { get; private set; }
    /// <summary>Grows whenever a part looks different.</summary>
    public int Edition { get; private set; }
    /// <summary>Everything in and around the view is painted; until that moves nothing changes.</summary>
    public bool IsSettled { get; private set; }
    /// <summary>Cells on a side of the texture.</summary>
    public int Side => _parts * Part;

    /// <summary>The box around the cells that are seen.</summary>
    public Rectangle Seen => land.Area is { } area
        ? Rectangle.Intersect(camera.Footprint(), new(area.Left, area.Top, area.Width, area.Height)) : camera.Footprint();

    /// <summary>Paints what will be seen first and is not there yet, on all cores; needs no graphics device.</summary>
    public void Prepare(CancellationToken cancelled)
    {
        var seen = new List<Point>();
        Find(seen, Seen);
        var missing = seen.Where(part => _parts == 0 || SlotOf(part) != new Slot(part, State.Fine));
        Parallel.ForEach(missing, new ParallelOptions { CancellationToken = cancelled }, part => _painted.Enqueue((part, Paint(part))));
    }

    /// <summary>Brings the texture up to date with what the camera sees. True when it could not take in all that is painted.</summary>
    public bool Update(GraphicsDevice device)
    {
        if (IsSettled && camera.Edition == _edition && _painted.IsEmpty) return false;
        _edition = camera.Edition;
        var seen = Seen;
        if (seen.X != _seen.X) _heading.X = Math.Sign(seen.X - _seen.X);
        if (seen.Y != _seen.Y) _heading.Y = Math.Sign(seen.Y - _seen.Y);
        var isFirst = Texture == null;
        _seen = seen;
        Fit(device);
        // One at a time, or a moving view would stutter.
        do
        {
            if (!_painted.TryDequeue(out var next)) break;
            _ordered.Remove(next.Part);
            using (next.Bitmap)
                if (IsFree(next.Part)) Put(next.Part, next.Bitmap, State.Fine);
        }
        while (isFirst);
        IsSettled = _painted.IsEmpty;
        _inView.Clear();
        Find(_inView, seen);
        foreach (var part in _inView)
        {
            ref var slot = ref SlotOf(part);
            if (slot.Part == part && slot.State == State.Fine) continue;
            if (slot.Part != part || slot.State == State.Empty)
            {
                using var coarse = PaintCoarsely(part);
                Put(part, coarse, State.Coarse);
            }
            Order(part);
        }
        if (_ordered.Count == 0) LookAhead();
        IsSettled &= _ordered.Count == 0;
        return !_painted.IsEmpty;
    }

    public void Dispose()
    {
        _end.Cancel();
        Texture?.Dispose();
        while (_painted.TryDequeue(out var left)) left.Bitmap.Dispose();
    }

    private static int PartOf(int cell) => (int)MathF.Floor(cell / (float)Part);
    private static Rectangle PartsOf(Rectangle cells)
    {
        int x = PartOf(cells.Left), y = PartOf(cells.Top);
        return new(x, y, PartOf(cells.Right - 1) - x + 1, PartOf(cells.Bottom - 1) - y + 1);
    }

    /// <summary>Adds the parts of the box that are really seen: of a turned view hardly more than half.</summary>
    private void Find(List<Point> seen, Rectangle cells)
    {
        var parts = PartsOf(cells);
        for (var y = parts.Top; y < parts.Bottom; y++)
            for (var x = parts.Left; x < parts.Right; x++)
                if (IsSeen(new(x, y), 0)) seen.Add(new(x, y));
    }

    private bool IsSeen(Point part, float around) => camera.Sees(new((part.X + .5f) * Part, 0, (part.Y + .5f) * Part), Part * .75f + around);

    /// <summary>Where a part lies in the texture, in parts.</summary>
    private Point PlaceOf(Point part)
    {
        int Wrap(int at) => (at % _parts + _parts) % _parts;
        return new(Wrap(part.X), Wrap(part.Y));
    }

    private ref Slot SlotOf(Point part)
    {
        var place = PlaceOf(part);
        return ref _slots[place.Y * _parts + place.X];
    }

    /// <summary>The room of this part is not taken by another one that is seen.</summary>
    private bool IsFree(Point part)
    {
        var slot = SlotOf(part);
        return slot.State == State.Empty || slot.Part == part || !PartsOf(_seen).Contains(slot.Part);
    }

    /// <summary>Room for as many cells as are seen, wherever they begin, and for one part more to look ahead.</summary>
    private void Fit(GraphicsDevice device)
    {
        int most = (Math.Max(_seen.Width, _seen.Height) + Part - 2) / Part + 2;
        if (land.Area is { } area)
        {
            var all = PartsOf(new(area.Left, area.Top, area.Width, area.Height));
            most = Math.Min(most, Math.Max(all.Width, all.Height));
        }
        if (most <= _parts) return;
        Texture?.Dispose();
        _parts = most;
        _slots = new Slot[_parts * _parts];
        Texture = new(device, Side * cell, Side * cell, true, SurfaceFormat.Color);
    }

    /// <summary>
    /// What lies close to the view, and of that beyond its box only the side to which it has moved last: the other side
    /// would need the same room.
    /// </summary>
    private void LookAhead()
    {
        var parts = PartsOf(_seen);
        parts = new(parts.X - (_heading.X < 0 ? 1 : 0), parts.Y - (_heading.Y < 0 ? 1 : 0), parts.Width + 1, parts.Height + 1);
        for (var y = parts.Top; y < parts.Bottom; y++)
            for (var x = parts.Left; x < parts.Right; x++)
            {
                var part = new Point(x, y);
                if (land.Area is { } area && !area.IntersectsWith(CellsOf(part))) continue;
                if (SlotOf(part) != new Slot(part, State.Fine) && IsFree(part) && IsSeen(part, Part * 1.5f)) Order(part);
            }
    }

    private void Order(Point part)
    {
        if (_ordered.Count >= MostOrders || !_ordered.Add(part)) return;
        Task.Run(() =>
        {
            // A part that fails stays coarse.
            try { _painted.Enqueue((part, Paint(part))); }
            catch (Exception error) { Log.Exception(error); }
            ready();
        }, _end.Token);
    }

    private static SKRectI CellsOf(Point part) => SKRectI.Create(part.X * Part, part.Y * Part, Part, Part);

    private SKBitmap Paint(Point part) => Ground.Paint(land, CellsOf(part), cell);

    private SKBitmap PaintCoarsely(Point part)
    {
        using var small = Ground.Paint(land, CellsOf(part), cell / 8, coarse: true);
        return small.Resize(new SKImageInfo(Part * cell, Part * cell, SKColorType.Rgba8888, SKAlphaType.Premul), new SKSamplingOptions(SKFilterMode.Linear));
    }

    private void Put(Point part, SKBitmap bitmap, State state)
    {
        Edition++;
        SlotOf(part) = new(part, state);
        Textures.PutWithMips(Texture!, PlaceOf(part) * new Point(bitmap.Width, bitmap.Height), bitmap, Levels);
    }
}
