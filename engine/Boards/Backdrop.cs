/*
 * Uploads its bitmap at the first draw, when a graphics device is at hand, and from then on
 * stretches the middle of that texture over the viewport until OnDestroy frees it.
 */
using Engine.Painting;
using Engine.Scenes;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using SkiaSharp;

namespace Engine.Boards;

/// <summary>A picture that fills the window behind everything; it keeps its proportions and loses what does not fit.</summary>
public sealed class Backdrop(SKBitmap picture) : Component, IDrawn
{
    private Texture2D? _texture;
    private SpriteBatch? _batch;

    public int DrawOrder { get; init; } = -100;

    public void Draw(GraphicsDevice device)
    {
        if (_texture == null)
        {
            _texture = Textures.From(device, picture);
            // The backdrop owns the bitmap: whoever passed it in must not use it after this.
            picture.Dispose();
        }
        _batch ??= new(device);
        var window = device.Viewport.Bounds;
        // With the smaller ratio the cut-out would reach beyond the picture in one direction.
        var scale = Math.Max(window.Width / (float)_texture.Width, window.Height / (float)_texture.Height);
        // In texture pixels: a window of 1600 by 800 and a picture of 800 by 800 give scale 2 and
        // 800 by 400 shown, starting 200 from the top.
        var shown = new Point((int)(window.Width / scale), (int)(window.Height / scale));
        _batch.Begin(blendState: BlendState.Opaque, samplerState: SamplerState.LinearClamp);
        _batch.Draw(_texture, window, new Rectangle((_texture.Width - shown.X) / 2, (_texture.Height - shown.Y) / 2, shown.X, shown.Y), Color.White);
        _batch.End();
    }

    protected internal override void OnDestroy()
    {
        _texture?.Dispose();
        _batch?.Dispose();
    }
}
