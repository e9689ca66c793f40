using Engine.Painting;
using Engine.Widgets;

namespace UI;

/// <summary>The pictures that stand in texts, by the names that the game and its server call them.</summary>
internal static class TextSprites
{
    private const string HeroValues = "hero_options/";

    public static void Use(PictureTable pictures) => RichLabel.Sprites = (name, size, plain) =>
    {
        var figure = Find(pictures, name);
        return Skin.Icon(figure.Icon, size, plain ? 0xFFFFFF : figure.Colour);
    };

    private static Figure Find(PictureTable pictures, string name)
    {
        if (pictures.Find("text/" + name) is { } sign) return sign;
        if (name.StartsWith(HeroValues, StringComparison.Ordinal)) return pictures["values/" + name[HeroValues.Length..]];
        if (pictures.Find("resources/" + name) is { } resource) return resource;
        // Our own texts may name any icon.
        return Icons.Exists(name) ? new(name, Dye.Of(Tone.Gilt), Tone.Gilt) : pictures["resources/" + name];
    }
}
