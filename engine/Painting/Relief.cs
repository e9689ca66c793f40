/*
 * Draws the icon as a mask, fills it to a solid body if the dye asks for that, and sums blurs of
 * both into a height field. Each pixel is then lit by the slope of that field and coloured by
 * layers: rim, hollow, raised figure. All the arrays are size by size in row order, so one index
 * means the same place in each of them.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Engine.Painting;

/// <summary>Turns a flat icon into a rounded, lit and outlined figure.</summary>
public static class Relief
{
    /// <summary>
    /// Y grows downwards in the picture, so this light comes from the upper left and from the
    /// front.
    /// </summary>
    private static readonly Vector3 Light = Vector3.Normalize(new(-.5f, -.68f, .55f));

    public static SKBitmap Paint(Figure figure, int size, float outline = 1) => Paint(figure.Icon, size, figure.Dye, outline);

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static SKBitmap Paint(string icon, int size, Dye dye, float outline = 1)
    {
        using var path = Icons.Get(icon);
        var raised = Field.Mask(size, size, canvas =>
        {
            // A margin of 5% on each side leaves room for the outline, which reaches beyond the
            // figure.
            canvas.Translate(size * .05f, size * .05f);
            canvas.Scale(size * .9f / Icons.Size);
            using var paint = Brushes.Fill(0xFFFFFF);
            canvas.DrawPath(path, paint);
        });
        var body = dye.Filled ? Close(raised, size) : raised;
        // The blur spreads past the body, and that overhang becomes the dark outline. Its radius
        // grows with the picture: 2 at size 128, and never below 1.
        var edge = Field.Blur(body, size, size, Math.Max(1, (int)(size / 64f * outline)));
        var height = Heights(raised, body, size);

        var ramp = dye.Ramp();
        var hollow = Tone.Rgb(dye.Hollow);
        Vector3 rim = new(.09f, .055f, .04f), warm = new(1, .93f, .74f), cool = new(.17f, .1f, .22f);
        var bitmap = Bitmaps.New(size, size);
        var pixels = Bitmaps.Pixels(bitmap);
        // In a picture twice as large, neighbouring heights differ half as much; this factor evens
        // it out, so the relief looks equally deep at any size.
        var steep = size / 26f;
        for (var y = 0; y < size; y++)
            for (var x = 0; x < size; x++)
            {
                var at = y * size + x;
                var cover = Noise.Smooth(.04f, .3f, edge[at]);
                if (cover <= 0) continue;
                // Left minus right and upper minus lower give the sideways lean of the surface
                // normal. At the border the pixel stands in for its missing neighbour.
                float across = height[x > 0 ? at - 1 : at] - height[x < size - 1 ? at + 1 : at];
                float down = height[y > 0 ? at - size : at] - height[y < size - 1 ? at + size : at];
                var lit = Vector3.Dot(Vector3.Normalize(new(across * steep, down * steep, 1)), Light);
                var brush = Noise.Fbm(x * 26f / size, y * 9f / size, 3) - .5f;
                var tone = ramp[y / (float)size + brush * .12f];
                var light = lit - .34f + brush * .2f;
                // Lit places move towards a warm white, the others towards a dark violet of their
                // own tone; the limits .85 and .8 keep some of the dye visible.
                tone = light > 0 ? Vector3.Lerp(tone, warm, Math.Min(light * 1.1f, .85f)) : Vector3.Lerp(tone, cool * tone * 2.6f, Math.Min(-light, .8f));
                var deep = hollow * (.75f + .5f * Math.Max(0, lit) + brush * .3f);
                // From the inside out: the tone where the icon is raised, the hollow where there
                // is only body, the rim where there is neither.
                var colour = Vector3.Lerp(rim, Vector3.Lerp(deep, tone, raised[at]), body[at]);
                // The colour is multiplied by the cover that also serves as alpha, so the outline
                // fades out softly.
                pixels[at] = Bitmaps.Pack(new(colour * cover, cover));
            }
        return bitmap;
    }

    /// <summary>Rounded like a cushion: broad, middle and fine blurs together.</summary>
    private static float[] Heights(float[] raised, float[] body, int size)
    {
        var height = new float[raised.Length];
        void Add(float[] of, int radius, float weight)
        {
            var soft = Field.Blur(of, size, size, radius);
            for (var i = 0; i < height.Length; i++) height[i] += soft[i] * weight;
        }
        // At size 160 the radii are 10, 4, 1 and 13. The wide ones give the bulge, the narrow ones
        // keep the strokes crisp, and the body lifts the filled hollows as well.
        Add(raised, size / 16, 1.3f);
        Add(raised, size / 40, .75f);
        Add(raised, Math.Max(1, size / 110), .28f);
        Add(body, size / 12, 1.4f);
        return height;
    }

    /// <summary>Everything that cannot be reached from outside, small gaps in the outline closed.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static float[] Close(float[] raised, int size)
    {
        // Blurring makes strokes spill into narrow gaps. Where the result stays above .22, the
        // flood below cannot pass.
        var near = Field.Blur(raised, size, size, Math.Max(1, size / 70));
        var outside = new bool[raised.Length];
        var open = new Stack<int>();
        void Visit(int at)
        {
            // A place is marked before it is pushed, so it enters the stack at most once and the
            // flood ends.
            if (outside[at] || near[at] > .22f) return;
            outside[at] = true;
            open.Push(at);
        }
        // The flood starts from all four borders, so it goes around a figure that touches one of
        // them. A stack is used instead of recursion, which could run too deep on large pictures.
        for (var i = 0; i < size; i++) { Visit(i); Visit((size - 1) * size + i); Visit(i * size); Visit(i * size + size - 1); }
        while (open.TryPop(out var at))
        {
            int x = at % size, y = at / size;
            if (x > 0) Visit(at - 1);
            if (x < size - 1) Visit(at + 1);
            if (y > 0) Visit(at - size);
            if (y < size - 1) Visit(at + size);
        }
        var inside = new float[raised.Length];
        for (var i = 0; i < inside.Length; i++) inside[i] = outside[i] ? 0 : 1;
        // The flood halts a little before the strokes, which leaves the inside too wide. Blurring
        // it and keeping only values from .62 upwards draws the edge back in.
        inside = Field.Blur(inside, size, size, Math.Max(1, size / 70));
        // The larger value wins, so closing never takes anything away from the icon itself.
        for (var i = 0; i < inside.Length; i++) inside[i] = Math.Max(raised[i], Noise.Smooth(.62f, .9f, inside[i]));
        return inside;
    }
}
