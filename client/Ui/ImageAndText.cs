using Engine.Widgets;
using Microsoft.Xna.Framework;
using Myra.Graphics2D;
using static Engine.Widgets.Ui;

/// <summary>A line of a picture and a text, each of which can be coloured or half faded.</summary>
public sealed class ImageAndText : Pile
{
    private readonly Drawn _image;
    private readonly RichLabel _text;

    public ImageAndText(int size = 24, TextStyle? style = null) =>
        Widgets.Add(Row(8, new Drawn(null, size, size).As(out _image), Text("", style).As(out _text)));

    public void Init(IBrush? picture, string text) => (_image.Picture, _text.Text) = (picture, text);

    public void SetTextColor(uint colour) => _text.Colour = colour;
    /// <summary>Back to the colour of its style.</summary>
    public void ResetTextColor() => _text.Colour = null;
    public void SetImageColor(Color colour) => _image.Tint = colour;
    public void ResetImageColor() => _image.Tint = Color.White;
    public void SetImageAlpha(float alpha) => _image.Opacity = alpha;
    public void SetTextAlpha(float alpha) => _text.Opacity = alpha;
}
