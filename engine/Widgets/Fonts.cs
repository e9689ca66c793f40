using Engine.Painting;
using FontStashSharp;
using Microsoft.Xna.Framework;

namespace Engine.Widgets;

/// <summary>Secret is Text with dots for what a password hides.</summary>
public enum Face { Title, Heavy, Text, Strong, Italic, Secret }

/// <summary>The letters of the interface, drawn at the true size of the screen.</summary>
internal static class Fonts
{
    /// <summary>In the order of <see cref="Face"/>.</summary>
    private static readonly string[] Names =
    [
        "Alegreya_700Bold", "Alegreya_800ExtraBold",
        "AlegreyaSans_500Medium", "AlegreyaSans_800ExtraBold", "AlegreyaSans_500Medium_Italic", "AlegreyaSans_500Medium",
    ];
    private static readonly Lazy<byte[][]> Files = new(() => [.. Names.Select(name => File.ReadAllBytes(Art.Path(name + ".ttf")))]);
    private const float LeastPixels = 12;
    private static readonly Dictionary<SpriteFontBase, float> Baselines = [];
    private static FontSystem[] _faces = [];

    public static SpriteFontBase Get(Face face, float size)
    {
        if (_faces.Length == 0) Make(1, null); // measuring needs no window
        return _faces[(int)face].GetFont(Math.Max(size, Least));
    }

    /// <summary>In units. With fewer pixels a letter melts, and an 8 is read as a 3.</summary>
    public static float Least { get; private set; }

    /// <summary>Units from the top of a line to the feet of its letters.</summary>
    public static float Baseline(SpriteFontBase font)
    {
        if (!Baselines.TryGetValue(font, out var line)) Baselines[font] = line = font.TextBounds("H", Vector2.Zero).Y2;
        return line;
    }

    public static void Make(float scale, Action? whenFull)
    {
        Baselines.Clear();
        Least = LeastPixels / scale;
        _faces = [.. Files.Value.Select((file, face) =>
        {
            var settings = new FontSystemSettings { FontLoader = new ScreenFont((Face)face == Face.Secret), FontResolutionFactor = scale };
            var font = new FontSystem(settings) { DefaultCharacter = '?' };
            font.AddFont(file);
            if (whenFull != null) font.CurrentAtlasFull += (_, _) => whenFull();
            return font;
        })];
    }

    public static void WriteOn(FontAtlas page)
    {
        foreach (var face in _faces) face.SetFontAtlas(page);
    }
}
