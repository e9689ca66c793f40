using System.Collections.Concurrent;
using Engine.Loop;
using Engine.Painting;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Engine.Boards;

/// <summary>
/// All pictures of a board in one texture, so that a whole scene is one draw call. Whatever is asked for is painted at once
/// on other threads and appears when it is ready; ask early and await <see cref="Painted"/> to have it from the first frame.
/// </summary>
public sealed class Atlas : IDisposable
{
    /// <summary>Pictures begin at multiples of this, so that their smaller copies do too; and so much lies between them.</summary>
    private const int Step = 16, Gap = 8;
    private const int Width = 2048, Rows = 256, Levels = 6;

    private readonly Dictionary<string, Sprite> _sprites = [];
    private readonly ConcurrentQueue<(Sprite Sprite, Picture Picture)> _painted = [];
    private readonly List<(Sprite Sprite, Picture Picture)> _here = [];
    private readonly List<Task> _painting = [];
    private readonly CancellationTokenSource _end = new();
    private int _x = Step, _y = Step, _row;

    /// <summary>A picture has been painted; raised on another thread.</summary>
    public event Action? Ready;

    public Texture2D? Texture { get; private set; }

    /// <summary>Ends when all that was asked for until now is painted.</summary>
    public Task Painted
    {
        get { lock (_painting) return Task.WhenAll(_painting); }
    }

    /// <summary>The picture of this name; painted the first time it is asked for.</summary>
    /// <param name="crops">The empty border is cut off; not for pictures laid on the ground, which keep their square.</param>
    public Sprite Get(string name, Func<Picture> paint, bool crops = true) => Find(name) ?? Order(name, paint, crops);

    /// <summary>Null for one that was never asked for. Asked in every frame, it allocates nothing.</summary>
    public Sprite? Find(string name)
    {
        lock (_painting) return _sprites.GetValueOrDefault(name);
    }

    /// <summary>Brings what has been painted since into the texture. True when there was anything.</summary>
    public bool Upload(GraphicsDevice device)
    {
        _here.Clear();
        while (_painted.TryDequeue(out var next)) _here.Add(next);
        if (_here.Count == 0) return false;
        _here.Sort((a, b) => b.Picture.Bitmap.Height.CompareTo(a.Picture.Bitmap.Height));
        foreach (var (sprite, picture) in _here) Place(sprite, picture);
        Grow(device);
        foreach (var (sprite, picture) in _here)
            using (picture) Textures.PutWithMips(Texture!, sprite.Area.Location, picture.Bitmap, Levels);
        return true;
    }

    public void Dispose()
    {
        _end.Cancel();
        Texture?.Dispose();
        while (_painted.TryDequeue(out var left)) left.Picture.Dispose();
    }

    private Sprite Order(string name, Func<Picture> paint, bool crops)
    {
        lock (_painting)
        {
            if (_sprites.TryGetValue(name, out var known)) return known;
            var sprite = _sprites[name] = new(name);
            _painting.RemoveAll(t => t.IsCompletedSuccessfully);
            _painting.Add(Task.Run(() =>
            {
                try
                {
                    var picture = crops ? paint().Cropped() : paint();
                    sprite.Outline = new(picture.Bitmap);
                    _painted.Enqueue((sprite, picture));
                }
                catch (Exception error)
                {
                    Log.Exception(error);
                    throw;
                }
                Ready?.Invoke();
            }, _end.Token).Counted());
            return sprite;
        }
    }

    private void Place(Sprite sprite, Picture picture)
    {
        static int Rounded(int size) => (size + Gap + Step - 1) / Step * Step;
        var (width, height) = (picture.Bitmap.Width, picture.Bitmap.Height);
        if (_x + width > Width) (_x, _y, _row) = (Step, _y + _row, 0);
        sprite.Area = new(_x, _y, width, height);
        sprite.Foot = picture.Foot;
        sprite.Size = new(picture.Wide, picture.Wide * height / width);
        _x += Rounded(width);
        _row = Math.Max(_row, Rounded(height));
    }

    /// <summary>A taller texture with what the old one held. It happens rarely, as the first one has room to spare.</summary>
    private void Grow(GraphicsDevice device)
    {
        var needed = (_y + _row + Rows) / Rows * Rows;
        if (Texture != null && needed <= Texture.Height) return;
        var (old, pixels) = (Texture, Array.Empty<uint>());
        Texture = new(device, Width, needed, true, SurfaceFormat.Color);
        if (old == null) return;
        for (var level = 0; level < Levels; level++)
        {
            var area = new Rectangle(0, 0, Width >> level, old.Height >> level);
            if (level == 0) pixels = new uint[area.Width * area.Height];
            old.GetData(level, area, pixels, 0, area.Width * area.Height);
            Texture.SetData(level, area, pixels, 0, area.Width * area.Height);
        }
        old.Dispose();
        Textures.Unbind(device);
    }
}
