using Engine.Painting;
using FontStashSharp.RichText;
using Microsoft.Xna.Framework;
using Myra.Graphics2D;
using Myra.Graphics2D.UI;

namespace Engine.Widgets;

/// <summary>
/// A text that understands <see cref="Markup"/>. Put what people wrote through <see cref="Markup.Escape"/> first.
/// </summary>
public sealed class RichLabel(TextStyle style) : Widget
{
    private List<TextRun> _runs = [];
    private TextLayout? _layout;
    private (int Edition, int Room) _laidOutFor;
    private string _text = "", _shownPart = "";
    private int? _shown;

    /// <summary>Finds the picture for a name and a height; null when there is none. A plain one is white and takes the colour of the text.</summary>
    public static Func<string, int, bool, IImage?> Sprites { get; set; } = (name, size, plain) =>
        Icons.Exists(name) ? Skin.Icon(name, size, plain ? 0xFFFFFF : Tone.Gilt) : null;

    public TextStyle Style
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Read();
        }
    } = style;

    /// <summary>In place of the colour of the style.</summary>
    public uint? Colour
    {
        get;
        set
        {
            field = value;
            this.Repaint();
        }
    }
    public TextHorizontalAlignment Align { get; set; }
    /// <summary>Without it a line that is too long ends in three dots.</summary>
    public bool Wraps { get; init; }

    public string Text
    {
        get => _text;
        set
        {
            value ??= "";
            if (_text == value) return;
            _text = value;
            Read();
        }
    }

    /// <summary>How many letters are shown, a picture counts as one; null shows all. The lines do not move.</summary>
    public int? ShownLetters
    {
        get => _shown;
        set
        {
            (_shown, _shownPart) = (value, "");
            this.Repaint();
        }
    }

    public int Letters => Layout(_laidOutFor.Room).Letters;

    /// <summary>How many letters the first line holds, as it is laid out now.</summary>
    public int FirstLineLetters
    {
        get
        {
            Desktop?.UpdateLayout();
            return Layout(Desktop == null ? _laidOutFor.Room : ActualBounds.Width).Lines[0].Letters;
        }
    }

    private void Read()
    {
        _runs = Markup.Parse(_text, Style.Look);
        var before = _layout;
        _layout = null;
        // A clock would have the whole screen laid out anew with every second.
        if (before is { IsWhole: true } && Layout(_laidOutFor.Room) is { IsWhole: true } now && Takes(now) == Takes(before)) this.Repaint();
        else InvalidateMeasure();
    }

    /// <summary>The place that it needs among others.</summary>
    private Point Takes(TextLayout layout) => new(Math.Max(layout.Size.X, MinWidth ?? 0), layout.Size.Y);

    protected override Point InternalMeasure(Point available) => Layout(available.X).Size;

    private TextLayout Layout(int room)
    {
        // Half a unit more, since the width was rounded when it was measured.
        if (room <= 0) room = short.MaxValue;
        if (_layout != null && _laidOutFor.Edition == Sheets.Edition && (_laidOutFor.Room == room || Fits(room))) return _layout;
        _laidOutFor = (Sheets.Edition, room);
        return _layout = new(_runs, Style, room + .5f, Wraps);
    }

    /// <summary>A text that was neither wrapped nor cut looks the same in any room that holds it.</summary>
    private bool Fits(int room) => _layout!.Size.X <= Math.Min(room, _laidOutFor.Room - 1) && _layout.IsWhole;

    public override void InternalRender(RenderContext context)
    {
        var bounds = ActualBounds;
        var layout = Layout(bounds.Width);
        var colour = Tone.Xna(Enabled ? Colour ?? Style.Colour : Tone.TextOff);
        if (Style is { Shade: { } shade, IsEdged: false }) Draw(context, layout, bounds, Tone.Xna(shade), 1, true);
        Draw(context, layout, bounds, colour, 0, false);
    }

    private void Draw(RenderContext context, TextLayout layout, Rectangle bounds, Color colour, int down, bool shade)
    {
        var shown = _shown ?? int.MaxValue;
        for (var line = 0; line < layout.Lines.Count; line++)
        {
            var last = line + 1 < layout.Lines.Count ? layout.Lines[line + 1].First : layout.Pieces.Count;
            var free = bounds.Width - layout.Lines[line].Width;
            var left = bounds.X + (layout.Lines[line].Align ?? Align) switch
            {
                TextHorizontalAlignment.Center => free / 2,
                TextHorizontalAlignment.Right => free,
                _ => 0,
            };
            for (var i = layout.Lines[line].First; i < last; i++)
            {
                var piece = layout.Pieces[i];
                if (piece.First >= shown) return;
                if (piece.Image is { } image)
                {
                    var place = new Rectangle((int)(left + piece.X) + 1, (int)(bounds.Y + piece.Y), image.Size.X, image.Size.Y);
                    if (!shade) image.Draw(context, place, piece.Tinted ? piece.Colour ?? colour : Color.White);
                    continue;
                }
                var text = shown - piece.First < piece.Text.Length ? Part(piece.Text, shown - piece.First) : piece.Text;
                if (text.Length == 0) continue;
                var ink = shade || !Enabled ? colour : piece.Colour ?? colour;
                context.Write(piece.Font, text, left + piece.X, bounds.Y + piece.Y + down, ink, Style.IsEdged ? Tone.Xna(Style.Shade ?? 0) : null);
            }
        }
    }

    /// <summary>Kept from frame to frame while the text stands still.</summary>
    private string Part(string text, int length)
    {
        if (_shownPart.Length != length || !text.StartsWith(_shownPart, StringComparison.Ordinal)) _shownPart = text[..length];
        return _shownPart;
    }
}
