using Engine.Painting;

namespace Engine.Widgets;

/// <summary>The kinds of text. A new kind is seldom needed.</summary>
/// <param name="IsEdged">The shade lies all around the letters instead of beneath them: for texts straight on the board.</param>
public sealed record TextStyle(Face Face, float Size, uint Colour, uint? Shade = null, bool IsEdged = false)
{
    public static readonly TextStyle
        Body = new(Face.Text, 17, Tone.Text), Small = new(Face.Text, 14, Tone.TextDim), Dim = new(Face.Text, 17, Tone.TextDim),
        Caption = new(Face.Strong, 15, Tone.TextGold), Count = new(Face.Strong, 16, Tone.Text),
        Title = new(Face.Title, 26, Tone.TextGold), Name = new(Face.Title, 21, Tone.TextGold), Label = new(Face.Title, 19, Tone.Text),
        Ink = new(Face.Text, 17, Tone.ParchmentInk), InkSmall = new(Face.Text, 15, Tone.ParchmentInk), InkTitle = new(Face.Title, 23, Tone.ParchmentTitle);

    public TextLook Look => new(Size);

    /// <summary>Bold and slanted letters have faces of their own.</summary>
    internal Face FaceOf(TextLook look) => (Face, look.Bold, look.Italic) switch
    {
        (Face.Title, true, _) => Face.Heavy,
        (Face.Text, true, _) => Face.Strong,
        (Face.Text or Face.Strong, _, true) => Face.Italic,
        _ => Face,
    };
}
