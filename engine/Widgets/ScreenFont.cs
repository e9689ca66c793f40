using FontStashSharp.Interfaces;
using FontStashSharp.Rasterizers.StbTrueTypeSharp;

namespace Engine.Widgets;

/// <summary>
/// The fonts as a game needs them. Alegreya writes numbers like small letters, which dance up and down in counts and
/// prices; its figures of even height follow ten places later in the font. Gaps between words are a little wider.
/// </summary>
internal sealed class ScreenFont(bool secret) : IFontLoader
{
    private readonly StbTrueTypeSharpLoader _loader = new(new StbTrueTypeSharpSettings());

    public IFontSource Load(byte[] data) => new Source(_loader.Load(data), secret);

    private sealed class Source(IFontSource font, bool secret) : IFontSource
    {
        private const float Gap = .22f;
        private readonly int? _space = font.GetGlyphId(' ');

        public int? GetGlyphId(int codepoint) => codepoint switch
        {
            >= '0' and <= '9' => font.GetGlyphId(codepoint) + 10,
            // The gaps in numbers and times of day, of which fonts lack the narrow one.
            '\u00A0' or '\u202F' => _space,
            '*' when secret => font.GetGlyphId('•'),
            _ => font.GetGlyphId(codepoint),
        };

        public void GetMetricsForSize(float size, out int ascent, out int descent, out int line) =>
            font.GetMetricsForSize(size, out ascent, out descent, out line);

        public void GetGlyphMetrics(int glyph, float size, out int advance, out int x0, out int y0, out int x1, out int y1)
        {
            font.GetGlyphMetrics(glyph, size, out advance, out x0, out y0, out x1, out y1);
            if (glyph == _space) advance = (int)MathF.Ceiling(size * Gap);
        }

        public void RasterizeGlyphBitmap(int glyph, float size, byte[] buffer, int start, int width, int height, int stride) =>
            font.RasterizeGlyphBitmap(glyph, size, buffer, start, width, height, stride);

        public int GetGlyphKernAdvance(int glyph, int next, float size) =>
            glyph == _space || next == _space ? 0 : font.GetGlyphKernAdvance(glyph, next, size);

        public void Dispose() => font.Dispose();
    }
}
