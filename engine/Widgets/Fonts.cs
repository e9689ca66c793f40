using Engine.Painting;
using FontStashSharp;

namespace Engine.Widgets;

public enum Face { Title, Heavy, Text, Strong, Italic }

/// <summary>The letters of the interface, drawn at the true size of the screen.</summary>
internal static class Fonts
{
    private static readonly Lazy<byte[][]> Files = new(() =>
    [
        .. new[] { "Alegreya_700Bold", "Alegreya_800ExtraBold", "AlegreyaSans_500Medium", "AlegreyaSans_800ExtraBold", "AlegreyaSans_500Medium_Italic" }
            .Select(name => File.ReadAllBytes(Art.Path(name + ".ttf"))),
    ]);
    private static FontSystem[] _faces = [];

    public static SpriteFontBase Get(Face face, float size)
    {
        if (_faces.Length == 0) Make(1, null); // measuring needs no window
        return _faces[(int)face].GetFont(size);
    }

    public static void Make(float scale, Action? whenFull) => _faces = [.. Files.Value.Select(file =>
    {
        var font = new FontSystem(new FontSystemSettings { FontLoader = new ScreenFont(), FontResolutionFactor = scale }) { DefaultCharacter = '?' };
        font.AddFont(file);
        if (whenFull != null) font.CurrentAtlasFull += (_, _) => whenFull();
        return font;
    })];

    public static void WriteOn(FontAtlas page)
    {
        foreach (var face in _faces) face.SetFontAtlas(page);
    }
}
