using Engine.Painting;
using FontStashSharp;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using SkiaSharp;

namespace Engine.Widgets;

/// <summary>Where a painted picture lies. A texture that was disposed tells that it must be painted again.</summary>
internal sealed class Piece(Texture2D texture, Rectangle area)
{
    public readonly Texture2D Texture = texture;
    public readonly Rectangle Area = area;
    /// <summary>When it was drawn last, see <see cref="Screen.Now"/>.</summary>
    public double Seen;
}

/// <summary>
/// The few textures that all letters and pictures of the interface share: changing the texture is what costs time when
/// drawing. Everything in them is made for the size of the screen, so another size empties them.
/// </summary>
internal static class Sheets
{
    private const int MostPages = 4, FramesBetweenEmptyings = 600;
    /// <summary>In seconds, not in frames: of a window at rest there is one a second.</summary>
    private const double LongestUnseen = 20;

    private static readonly List<Texture2D> Pages = [];
    private static readonly List<Piece> Large = [];
    private static GraphicsDevice? _device;
    private static FontAtlas? _page;
    private static bool _full;
    private static long _emptied;

    public static GraphicsDevice Device => _device ?? throw new InvalidOperationException("There is no window yet.");
    /// <summary>Pixels for one unit of the interface.</summary>
    public static float Scale { get; private set; } = 1;
    /// <summary>Grows when the fonts were made anew; whoever keeps one asks again.</summary>
    public static int Edition { get; private set; }
    public static long Frame { get; private set; }
    /// <summary>Something was not drawn in this frame since it is still being painted.</summary>
    public static bool Awaits { get; set; }

    private static int Side => Scale > 2 ? 4096 : 2048;

    public static void Open(GraphicsDevice device, float scale)
    {
        (_device, Scale) = (device, scale);
        Empty();
    }

    /// <summary>Called before each frame: lets go of what nobody looks at any more.</summary>
    public static void NextFrame()
    {
        Frame++;
        Awaits = false;
        if (_full) Empty();
        Fading.Tidy();
        for (var i = Large.Count - 1; i >= 0; i--)
        {
            if (Screen.Now - Large[i].Seen < LongestUnseen) continue;
            Large[i].Texture.Dispose();
            Large.RemoveAt(i);
        }
    }

    public static Piece Add(SKBitmap bitmap)
    {
        Piece piece;
        if (bitmap.Width * bitmap.Height > Side * Side / 16 || bitmap.Width > Side / 2)
        {
            Large.Add(piece = new(Textures.From(Device, bitmap), new(0, 0, bitmap.Width, bitmap.Height)) { Seen = Screen.Now });
            return piece;
        }
        // An empty line around each picture, since scaled ones touch their neighbours.
        int x = 0, y = 0;
        if (_page == null || !_page.AddRect(bitmap.Width + 2, bitmap.Height + 2, ref x, ref y))
        {
            Turn();
            _page!.AddRect(bitmap.Width + 2, bitmap.Height + 2, ref x, ref y);
        }
        piece = new(_page.Texture, new(x + 1, y + 1, bitmap.Width, bitmap.Height));
        Textures.Put(piece.Texture, 0, piece.Area.Location, bitmap);
        return piece;
    }

    /// <summary>A new page, for pictures and for the letters of every font.</summary>
    private static void Turn()
    {
        // A screen that truly needs so many keeps them, instead of being painted again and again.
        _full = Pages.Count >= MostPages && Frame - _emptied > FramesBetweenEmptyings;
        var texture = new Texture2D(Device, Side, Side);
        Pages.Add(texture);
        _page = new(Side, Side, 256, texture);
        Fonts.WriteOn(_page);
    }

    private static void Empty()
    {
        foreach (var texture in Pages.Concat(Large.Select(l => l.Texture))) texture.Dispose();
        Pages.Clear();
        Large.Clear();
        (_page, _full, _emptied) = (null, false, Frame);
        Edition++;
        Fonts.Make(Scale, Turn);
    }
}
