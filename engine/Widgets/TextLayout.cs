using FontStashSharp;
using FontStashSharp.RichText;
using Microsoft.Xna.Framework;
using Myra.Graphics2D;

namespace Engine.Widgets;

/// <summary>Where each piece of a text stands when it may be so wide. Needs no window.</summary>
internal sealed class TextLayout
{
    /// <summary>Text of one look on one line, or a picture. First counts the letters before it.</summary>
    public readonly record struct Piece(string Text, SpriteFontBase Font, Color? Colour, IImage? Image, bool Tinted, float X, float Y, int First);
    public readonly record struct Line(int First, float Width, int Letters, TextHorizontalAlignment? Align);

    private const string Ellipsis = "…";
    private const float Leading = .1f, PictureGap = .15f;
    private readonly record struct Part(TextRun Run, SpriteFontBase Font, IImage? Image, int From, int To, float Width);

    private readonly TextStyle _style;
    private readonly float _room;
    // Most texts are a word or two of one look, and clocks make a new one every second.
    private readonly List<Part> _line = new(1), _word = new(1);
    private float _x, _y, _width, _leading;

    public TextLayout(List<TextRun> runs, TextStyle style, float room, bool wraps)
    {
        (_style, _room) = (style, wraps ? room : float.PositiveInfinity);
        foreach (var run in runs)
        {
            var font = Fonts.Get(style.FaceOf(run.Look), run.Look.Size);
            if (run.Sprite != null)
            {
                // A picture that does not exist is left out.
                var image = RichLabel.Sprites(run.Sprite, (int)MathF.Round(run.Look.Size * 1.05f), run.Tinted);
                if (image == null) continue;
                if (_word.Count > 0 && _word[^1] is { Image: null } before) KeepApart(before.Run.Text[before.To - 1], run);
                _word.Add(new(run, font, image, 0, 1, image.Size.X + 2));
                continue;
            }
            Read(run, font);
        }
        EndWord();
        if (_line.Count > 0 || Lines.Count == 0) EndLine();
        if (!wraps && _width > room) Cut(room);
        Size = new((int)MathF.Ceiling(Math.Min(_width, room)), (int)MathF.Ceiling(_y - _leading));
    }

    public List<Piece> Pieces { get; } = new(1);
    public List<Line> Lines { get; } = new(1);
    public Point Size { get; }
    /// <summary>How many letters there are; a picture and a line break count as one.</summary>
    public int Letters { get; private set; }
    /// <summary>Nothing was wrapped or cut.</summary>
    public bool IsWhole { get; private set; } = true;

    private void Read(TextRun run, SpriteFontBase font)
    {
        var from = 0;
        for (var i = 0; i < run.Text.Length; i++)
        {
            var letter = run.Text[i];
            if (letter != '\n' && (run.Unbroken || letter != ' ')) continue;
            AddToWord(run, font, from, letter == ' ' ? i + 1 : i);
            EndWord();
            if (letter == '\n') { EndLine(); Letters++; }
            from = i + 1;
        }
        AddToWord(run, font, from, run.Text.Length);
    }

    private void AddToWord(TextRun run, SpriteFontBase font, int from, int to)
    {
        if (to <= from) return;
        if (_word.Count > 0 && _word[^1].Image != null) KeepApart(run.Text[from], run);
        _word.Add(new(run, font, null, from, to, WidthOf(font, run.Text[from..to])));
    }

    /// <summary>A picture and the number beside it do not touch where no space parts them; a full stop may.</summary>
    private void KeepApart(char letter, TextRun run)
    {
        if (char.IsLetterOrDigit(letter) || letter is '+' or '-' or '×') _word[^1] = _word[^1] with { Width = _word[^1].Width + run.Look.Size * PictureGap };
    }

    private void EndWord()
    {
        if (_x > 0 && _word.Count > 0 && _x + _word.Sum(p => p.Width) - Hanging(_word[^1]) > _room) Wrap();
        foreach (var part in _word)
        {
            var rest = part;
            // A word longer than the line is cut.
            while (rest.Image == null && rest.To - rest.From > 1 && _x + rest.Width - Hanging(rest) > _room)
            {
                var cut = rest.To - 1;
                while (cut > rest.From + 1 && _x + WidthOf(rest.Font, rest.Run.Text[rest.From..cut]) > _room) cut--;
                if (char.IsLowSurrogate(rest.Run.Text[cut])) cut += cut > rest.From + 1 ? -1 : 1;
                if (cut >= rest.To) break;
                Place(rest with { To = cut, Width = WidthOf(rest.Font, rest.Run.Text[rest.From..cut]) });
                Wrap();
                rest = rest with { From = cut, Width = WidthOf(rest.Font, rest.Run.Text[cut..rest.To]) };
            }
            Place(rest);
        }
        _word.Clear();
    }

    /// <summary>The space behind a word may hang over the edge.</summary>
    private static float Hanging(Part part) => part.Image == null && part.Run.Text[part.To - 1] == ' ' ? WidthOf(part.Font, " ") : 0;

    private void Place(Part part)
    {
        _x += part.Width;
        // Words of one look are drawn in one go.
        if (_line.Count > 0 && _line[^1] is { Image: null } last && part.Image == null && last.To == part.From && last.Run == part.Run)
            _line[^1] = last with { To = part.To, Width = last.Width + part.Width };
        else _line.Add(part);
    }

    private void Wrap()
    {
        IsWhole = false;
        EndLine();
    }

    /// <summary>Letters of different sizes stand on one line; a picture stands in the middle of it.</summary>
    private void EndLine()
    {
        float ascent = 0, height = 0, x = 0;
        foreach (var part in _line) ascent = part.Image == null ? Math.Max(ascent, Fonts.Baseline(part.Font)) : ascent;
        foreach (var part in _line) height = Math.Max(height, part.Image == null ? ascent - Fonts.Baseline(part.Font) + part.Font.LineHeight : 0);
        if (height == 0) height = Fonts.Get(_style.Face, _style.Size).LineHeight;
        int first = Pieces.Count, before = Letters;
        foreach (var part in _line)
        {
            var text = part.Image == null ? part.Run.Text[part.From..part.To] : "";
            var down = part.Image == null ? ascent - Fonts.Baseline(part.Font) : (height - part.Image.Size.Y) / 2;
            Pieces.Add(new(text, part.Font, part.Run.Look.Colour, part.Image, part.Run.Tinted, x, _y + down - part.Run.Look.Offset, Letters));
            Letters += part.Image == null ? text.Length : 1;
            x += part.Width;
        }
        var seen = _line.Count == 0 ? 0 : x - Hanging(_line[^1]);
        Lines.Add(new(first, seen, Letters - before, _line.Count == 0 ? null : _line[0].Run.Look.Align));
        // Lines of one text stand a little apart.
        _leading = height * Leading;
        (_width, _x, _y) = (Math.Max(_width, seen), 0, _y + height + _leading);
        _line.Clear();
    }

    /// <summary>What does not fit on a line that may not wrap ends in three dots.</summary>
    private void Cut(float room)
    {
        IsWhole = false;
        for (var line = 0; line < Lines.Count; line++)
        {
            if (Lines[line].Width <= room) continue;
            var last = line + 1 < Lines.Count ? Lines[line + 1].First : Pieces.Count;
            for (var i = last - 1; i >= Lines[line].First; i--)
            {
                var piece = Pieces[i];
                var left = room - piece.X - WidthOf(piece.Font, Ellipsis);
                if (left <= 0 && i > Lines[line].First)
                {
                    Pieces[i] = piece with { Text = "", Image = null };
                    continue;
                }
                var length = piece.Text.Length;
                while (length > 0 && (WidthOf(piece.Font, piece.Text[..length]) > left || char.IsHighSurrogate(piece.Text[length - 1]))) length--;
                Pieces[i] = piece with { Text = piece.Text[..length].TrimEnd() + Ellipsis, Image = null };
                break;
            }
            Lines[line] = Lines[line] with { Width = room };
        }
    }

    private static float WidthOf(SpriteFontBase font, string text) => font.MeasureString(text).X;
}
