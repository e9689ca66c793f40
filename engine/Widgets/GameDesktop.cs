using System.Runtime.CompilerServices;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Myra.Graphics2D.UI;

namespace Engine.Widgets;

/// <summary>The desktop in units of the interface, whatever the size of the window.</summary>
public sealed class GameDesktop : Desktop
{
    public const int DesignWidth = 1280, DesignHeight = 720;

    internal GameDesktop(GraphicsDevice device)
    {
        TransformOrigin = Vector2.Zero;
        // The library would guess letters from the keys of one Latin keyboard.
        HasExternalTextInput = true;
        BoundsFetcher = () => new(Point.Zero, SizeOf(device.Viewport.Width, device.Viewport.Height, Scale.X));
    }

    private bool _stale;

    /// <summary>Something looks different from what was drawn last.</summary>
    public bool HasChanged => _stale || Sheets.Awaits || LayoutDirty(this);

    /// <summary>For changes that move nothing; the others are noticed by themselves.</summary>
    public void Repaint() => _stale = true;

    internal void Draw()
    {
        _stale = false;
        Render();
    }

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "_layoutDirty")]
    private static extern ref bool LayoutDirty(Desktop desktop);

    public static float ScaleFor(int width, int height) => Math.Max(.5f, Math.Min(width / (float)DesignWidth, height / (float)DesignHeight));

    /// <summary>The units that cover the window; the last one may reach over its edge.</summary>
    private static Point SizeOf(int width, int height, float scale) =>
        new((int)MathF.Ceiling(width / scale - .01f), (int)MathF.Ceiling(height / scale - .01f));

    /// <summary>The topmost widget at this pixel of the window.</summary>
    public Widget? At(Point pixel)
    {
        for (var i = Widgets.Count - 1; i >= 0; i--)
            if (GetChild(i).HitTest(pixel) is { } hit) return hit;
        return null;
    }

    public T Get<T>(string id) where T : Widget => Find<T>(id) ?? throw new KeyNotFoundException($"There is no {typeof(T).Name} \"{id}\" on the screen.");

    public T? Find<T>(string id) where T : Widget => All().OfType<T>().FirstOrDefault(w => w.Id == id);

    /// <summary>Every widget there is, shown or not.</summary>
    public IEnumerable<Widget> All() => Widgets.SelectMany(w => w.GetChildren(true).Prepend(w));
}
