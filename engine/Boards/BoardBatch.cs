using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Engine.Boards;

/// <summary>
/// Gathers the pictures of one frame: what lies flat on the ground, and what stands on it, which is drawn from far to near.
/// A tint without alpha adds light, so that glows and sparks need no second pass.
/// </summary>
public sealed class BoardBatch
{
    private const int MostQuads = 8000;
    private static readonly short[] Corners = MakeCorners();
    /// <summary>One smaller copy at a time: half the work of blending two, and no difference to be seen.</summary>
    private static readonly SamplerState Clamp = new()
    {
        Filter = TextureFilter.LinearMipPoint, AddressU = TextureAddressMode.Clamp, AddressV = TextureAddressMode.Clamp,
    };

    private readonly Atlas _atlas;
    private readonly Camera _camera;
    private VertexPositionColorTexture[] _flat = new VertexPositionColorTexture[1024], _standing = new VertexPositionColorTexture[1024], _sorted = [];
    private float[] _depths = new float[256];
    private int[] _order = new int[256];
    private int _flats, _stands;
    private BasicEffect? _effect;
    private Vector2 _pixel;

    internal BoardBatch(Atlas atlas, Camera camera) => (_atlas, _camera) = (atlas, camera);

    /// <summary>Something painted on the ground, turned about its middle.</summary>
    public void Lay(Sprite sprite, Vector3 at, float size, Color tint, float turn = 0)
    {
        var (sin, cos) = MathF.SinCos(turn);
        Vector3 right = new Vector3(cos, 0, sin) * size / 2, down = new Vector3(-sin, 0, cos) * size / 2;
        Add(ref _flat, ref _flats, sprite, at - right - down, at + right - down, at - right + down, at + right + down, tint);
    }

    /// <summary>A line on the ground: far cheaper than a picture that is empty inside its border.</summary>
    public void Line(Vector3 from, Vector3 to, float width, Color tint)
    {
        var along = Vector3.Normalize(to - from);
        var aside = new Vector3(-along.Z, 0, along.X) * width / 2;
        Add(ref _flat, ref _flats, _atlas.Line(), from - aside, to - aside, from + aside, to + aside, tint);
    }

    /// <summary>The shadow that a standing picture throws: the picture itself, dark, lying behind it.</summary>
    public void Shadow(Sprite sprite, Vector3 at, float size, float strength = .42f)
    {
        var right = _camera.Right * sprite.Size.X * size;
        var away = (_camera.Right * .62f + Vector3.Normalize(new(_camera.Forward.X, 0, _camera.Forward.Z)) * .5f) * sprite.Size.Y * size;
        var left = at - right * sprite.Foot.X;
        Add(ref _flat, ref _flats, sprite, left + away, left + right + away, left, left + right, Color.Black * strength);
    }

    /// <param name="nearer">Drawn as if it stood so much closer to the viewer.</param>
    /// <param name="lean">Moves the top aside, as a part of the height.</param>
    /// <param name="stretch">1 is the picture as it was painted.</param>
    /// <param name="fallen">1 lies on the ground.</param>
    /// <param name="tilt">Turns the picture about its middle, clockwise.</param>
    /// <param name="wide">Less than 1 is seen from the side, less than 0 from behind.</param>
    /// <param name="sunk">The part of it that is in the ground.</param>
    public void Stand(Sprite sprite, Vector3 at, float size, Color tint, float nearer = 0, float lean = 0, float stretch = 1, float fallen = 0,
        float tilt = 0, float wide = 1, float sunk = 0)
    {
        if (!sprite.IsReady || sunk >= 1) return;
        if (tint.A > 0) tint = Atmosphere.Over(tint, _camera.ToView(at));
        Vector3 aside = _camera.Right, upward = _camera.Up;
        if (fallen > 0)
        {
            // It tips over to the right and comes to lie flat, its side toward the viewer.
            var near = -Vector3.Normalize(new(_camera.Forward.X, 0, _camera.Forward.Z));
            (aside, upward) = (Vector3.Normalize(Vector3.Lerp(aside, near, fallen)), Vector3.Normalize(Vector3.Lerp(upward, aside, fallen)));
            nearer -= fallen * size; // others stand over it
        }
        Vector3 right = aside * sprite.Size.X * size * wide, up = upward * sprite.Size.Y * size * stretch * (1 - sunk);
        var corner = at - right * sprite.Foot.X - up * (1 - sprite.Foot.Y);
        if (tilt != 0)
        {
            var (middle, (sin, cos)) = (corner + (right + up) / 2, MathF.SinCos(tilt));
            (right, up) = ((aside * cos - upward * sin) * right.Length() * MathF.Sign(wide), (upward * cos + aside * sin) * up.Length());
            corner = middle - (right + up) / 2;
        }
        var top = corner + up + _camera.Right * (lean * sprite.Size.Y * size);
        Sort(at, nearer);
        Add(ref _standing, ref _stands, sprite, top, top + right, corner, corner + right, tint, sunk);
    }

    /// <summary>A picture that is stretched between two places of the air, its right side at the second: what flies, and what flashes.</summary>
    public void Span(Sprite sprite, Vector3 from, Vector3 to, float width, Color tint, float nearer = 0)
    {
        if (!sprite.IsReady || from == to) return;
        var aside = Vector3.Normalize(Vector3.Cross(to - from, _camera.Forward)) * width / 2;
        Sort((from + to) / 2, nearer);
        Add(ref _standing, ref _stands, sprite, from - aside, to - aside, from + aside, to + aside, tint);
    }

    /// <summary>What hops or floats is sorted by the ground beneath it.</summary>
    private void Sort(Vector3 at, float nearer)
    {
        var index = _stands / 4;
        if (index == _depths.Length)
        {
            Array.Resize(ref _depths, index * 2);
            Array.Resize(ref _order, index * 2);
        }
        _depths[index] = nearer - (at.X * _camera.Forward.X + at.Z * _camera.Forward.Z);
        _order[index] = _stands;
    }

    private void Add(ref VertexPositionColorTexture[] into, ref int count, Sprite sprite, Vector3 a, Vector3 b, Vector3 c, Vector3 d, Color tint, float cut = 0)
    {
        if (!sprite.IsReady) return;
        if (count + 4 > into.Length) Array.Resize(ref into, into.Length * 2);
        var area = sprite.Area;
        float left = area.Left * _pixel.X, right = area.Right * _pixel.X, top = area.Top * _pixel.Y, bottom = (area.Bottom - area.Height * cut) * _pixel.Y;
        into[count++] = new(a, tint, new(left, top));
        into[count++] = new(b, tint, new(right, top));
        into[count++] = new(c, tint, new(left, bottom));
        into[count++] = new(d, tint, new(right, bottom));
    }

    internal void Begin()
    {
        (_flats, _stands) = (0, 0);
        if (_atlas.Texture is { } texture) _pixel = new(1f / texture.Width, 1f / texture.Height);
    }

    /// <summary>All that lies, and all that stands, in the order in which it came; four corners each.</summary>
    internal ReadOnlySpan<VertexPositionColorTexture> Flat => _flat.AsSpan(0, _flats);
    internal ReadOnlySpan<VertexPositionColorTexture> Standing => _standing.AsSpan(0, _stands);

    internal void End()
    {
        var count = _stands / 4;
        Array.Sort(_depths, _order, 0, count);
        if (_sorted.Length < _standing.Length) _sorted = new VertexPositionColorTexture[_standing.Length];
        for (var i = 0; i < count; i++) _standing.AsSpan(_order[i], 4).CopyTo(_sorted.AsSpan(i * 4));
    }

    internal void Draw(GraphicsDevice device)
    {
        _effect ??= new(device) { TextureEnabled = true, VertexColorEnabled = true };
        (_effect.Texture, _effect.View, _effect.Projection) = (_atlas.Texture, _camera.View, _camera.Projection);
        device.SamplerStates[0] = Clamp;
        _effect.CurrentTechnique.Passes[0].Apply();
        Send(device, _flat, _flats);
        Send(device, _sorted, _stands);
    }

    internal void Release() => _effect?.Dispose();

    private static void Send(GraphicsDevice device, VertexPositionColorTexture[] vertices, int count)
    {
        for (var first = 0; first < count; first += MostQuads * 4)
        {
            var part = Math.Min(count - first, MostQuads * 4);
            device.DrawUserIndexedPrimitives(PrimitiveType.TriangleList, vertices, first, part, Corners, 0, part / 2);
        }
    }

    private static short[] MakeCorners()
    {
        var corners = new short[MostQuads * 6];
        ReadOnlySpan<short> quad = [0, 1, 2, 2, 1, 3];
        for (var i = 0; i < corners.Length; i++) corners[i] = (short)(i / 6 * 4 + quad[i % 6]);
        return corners;
    }
}
