/*
 * Draws the ground as a flat grid of 11 by 11 corners stretched over the cells in view, so that
 * light can vary across it. Draw has Reckon place the corners again only when the camera's Edition
 * or the sheet's Side has changed, and sends them to the device each time. GroundSheet.Update must
 * have run before, since it makes the texture and the side by which Reckon divides.
 */
using Engine.Painting;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Engine.Boards;

/// <summary>Draws the seen part of the ground, lit by the <see cref="Atmosphere"/>, with a fine grain over it that keeps it sharp from near.</summary>
internal sealed class GroundPainter(GroundSheet sheet) : IDisposable
{
    private const float GrainSize = 3.2f;
    /// <summary>Light is reckoned at so many places across.</summary>
    private const int Steps = 10;
    /// <summary>
    /// A new SamplerState wraps by default, and both textures need that: their coordinates go
    /// beyond 0 to 1.
    /// </summary>
    private static readonly SamplerState Wrap = new() { Filter = TextureFilter.LinearMipPoint };
    private static readonly short[] Triangles = MakeTriangles();

    private readonly Vertex[] _vertices = new Vertex[(Steps + 1) * (Steps + 1)];
    private DualTextureEffect? _effect;
    private (int Camera, int Side) _reckonedFor;
    private bool _isSeen;

    public void Draw(GraphicsDevice device, Camera camera)
    {
        // Of a picture at rest many small parts are drawn anew.
        if (_reckonedFor != (camera.Edition, sheet.Side)) Reckon(camera);
        if (!_isSeen) return;
        _effect ??= new(device) { Texture2 = MakeGrain(device), VertexColorEnabled = true };
        (_effect.Texture, _effect.View, _effect.Projection) = (sheet.Texture, camera.View, camera.Projection);
        (device.SamplerStates[0], device.SamplerStates[1]) = (Wrap, Wrap);
        // Whatever was uploaded since may have taken its place unnoticed: then the ground is not drawn at all.
        device.Textures[1] = null;
        _effect.CurrentTechnique.Passes[0].Apply();
        device.DrawUserIndexedPrimitives(PrimitiveType.TriangleList, _vertices, 0, _vertices.Length, Triangles, 0, Triangles.Length / 3);
    }

    public void Dispose()
    {
        // An effect does not dispose of its textures. The grain was made here and is freed here;
        // the sheet's texture belongs to GroundSheet.
        _effect?.Texture2?.Dispose();
        _effect?.Dispose();
    }

    private void Reckon(Camera camera)
    {
        var seen = sheet.Seen;
        for (var i = 0; i < _vertices.Length; i++)
        {
            // Corner 13 is column 2 of row 1: with 20 cells seen from x = -5 on, it lies at x =
            // -1.
            var at = new Vector3(seen.Left + seen.Width * (i % (Steps + 1)) / (float)Steps, 0, seen.Top + seen.Height * (i / (Steps + 1)) / (float)Steps);
            // A vertex colour holds no more than 1, so light is stored as a share of the
            // brightest.
            var (place, light) = (new Vector2(at.X, at.Z), Atmosphere.At(camera.ToView(at)) / Atmosphere.Brightest);
            // Dividing by Side matches the sheet's modulo: with a side of 24, x = -5 gives -.21,
            // which wraps to where cell 19 lies.
            _vertices[i] = new(at, new Color(light), place / sheet.Side, place / GrainSize);
        }
        (_isSeen, _reckonedFor) = (!seen.IsEmpty, (camera.Edition, sheet.Side));
    }

    private static Texture2D MakeGrain(GraphicsDevice device)
    {
        using var grain = Ground.Grain(Atmosphere.Brightest);
        return Textures.WithMips(device, grain);
    }

    private static short[] MakeTriangles()
    {
        var triangles = new List<short>();
        for (var i = 0; i < (Steps + 1) * Steps; i++)
        {
            // The last corner of a row has no square to its right. Corner 0 gives 0, 1, 11 and 11,
            // 1, 12, both clockwise from above, as the usual culling wants.
            if (i % (Steps + 1) == Steps) continue;
            int right = i + 1, below = i + Steps + 1;
            triangles.AddRange([(short)i, (short)right, (short)below, (short)below, (short)right, (short)(below + 1)]);
        }
        return [.. triangles];
    }

    /// <summary>
    /// The offsets in Declaration follow the order and sizes of the fields, 12 + 4 + 8 + 8 bytes;
    /// change both together.
    /// </summary>
    private readonly struct Vertex(Vector3 position, Color light, Vector2 first, Vector2 second) : IVertexType
    {
        private static readonly VertexDeclaration Declaration = new(
            new VertexElement(0, VertexElementFormat.Vector3, VertexElementUsage.Position, 0),
            new VertexElement(12, VertexElementFormat.Color, VertexElementUsage.Color, 0),
            new VertexElement(16, VertexElementFormat.Vector2, VertexElementUsage.TextureCoordinate, 0),
            new VertexElement(24, VertexElementFormat.Vector2, VertexElementUsage.TextureCoordinate, 1));

        public readonly Vector3 Position = position;
        public readonly Color Light = light;
        public readonly Vector2 First = first, Second = second;

        VertexDeclaration IVertexType.VertexDeclaration => Declaration;
    }
}
