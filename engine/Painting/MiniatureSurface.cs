/*
 * Works out the colour of a single point on a model: Top for places seen from above, Wall for
 * upright faces. Both fold light, shadow and pattern into one brightness and hand it to the
 * material's Lit; only snow and lit windows bring colours of their own. Wall first asks Face for
 * the direction and the distance along the wall, and IsBeam and Window then place their patterns
 * by that distance. Nothing is stored between calls, and the patterns come from the fixed Noise
 * table.
 */
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Engine.Painting;

/// <summary>The colour of a model's tops and walls: courses of stone, tiles, beams, lit windows, snow.</summary>
internal static class MiniatureSurface
{
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static Vector3 Top(Miniature.Part part, float x, float z, float h, Vector3 slope, float shadow, float hollow)
    {
        var normal = Vector3.Normalize(slope);
        var lit = Math.Max(0, Vector3.Dot(normal, Miniature.Light));
        // Centred on zero, so that grain darkens as often as it brightens. Height is mixed into
        // the second coordinate, which lets the pattern change on steep places too.
        var grain = Noise.Fbm(x * 14 + 9, z * 9 + h * 12, 3) - .5f;
        if (part.Top.IsRock())
        {
            var rock = part.Top.Lit((lit * .85f * (1 - shadow * .65f) + .16f) * hollow + grain * .22f);
            if (part.Top == Stuff.Crag) return rock;
            // Snow lies on flat, high places.
            var snow = Noise.Smooth(.78f, .98f, h + grain * .35f + normal.Y * .25f - .12f);
            var white = Vector3.Lerp(new(.47f, .56f, .74f), new(1, .98f, .92f), lit * (1 - shadow * .7f) + grain * .2f);
            return Vector3.Lerp(rock, white, snow);
        }
        if (part.Top is Stuff.Tile or Stuff.Slate or Stuff.Thatch or Stuff.Timber)
        {
            // Courses follow the height, not the ground, so they climb the roof. With h = .5 and x
            // - z = .3 the row is 12 and the column floor(6.6 + 6) = 12; each further row shifts
            // by half a tile. The lowest 22% of a row is darkened as its joint.
            var row = h * 24;
            var tile = Noise.Hash((int)MathF.Floor(row) * 7, (int)MathF.Floor((x - z) * 22 + (int)row * .5f));
            grain = grain * .3f + (tile - .5f) * .28f - (row - MathF.Floor(row) < .22f ? .13f : 0);
        }
        return part.Top.Lit((lit * .78f * (1 - shadow * .7f) + .2f) * (.35f + .65f * hollow) + grain * .35f);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static Vector3 Wall(Miniature.Part part, float x, float z, float y, float shadow)
    {
        // Face expects the place relative to the middle of the part.
        var (normal, along) = Face(part, x - part.X, z - part.Z);
        var lit = .3f + .62f * Math.Max(0, Vector3.Dot(normal, Miniature.Light) * 1.25f);
        var row = (int)MathF.Floor(y * 17);
        // Odd courses are shifted by half a stone, so upright joints do not run through: y = .1
        // gives 1.7, hence row 1 and a shift of .5.
        var column = along * 11 + (row & 1) * .5f;
        var grain = (Noise.Hash(row * 13 + 5, (int)MathF.Floor(column)) - .5f) * .16f + (Noise.At(along * 30, y * 30) - .5f) * .1f;
        if (part.Wall == Stuff.Stone && (y * 17 - row < .16f || column - MathF.Floor(column) < .09f)) grain -= .1f;
        // Beams are tested before windows and so win where both would fall on one place.
        if (part.Wall == Stuff.Plaster && IsBeam(part, along, y)) return Stuff.Timber.Lit(lit * .7f + grain);
        // A window is returned as it is, without light or shadow, so it glows on the dark side as
        // well.
        if (Window(part, along, y) is { } candle) return candle;
        // Darker at the foot and under the eave.
        lit *= .72f + .28f * Noise.Smooth(0, .2f, y);
        // Only a part whose top differs from its wall gets the shade of an eave: .62 of the light
        // at the eave itself, all of it from .1 below.
        if (part.Top != part.Wall) lit *= .62f + .38f * Noise.Smooth(0, .1f, part.Eave - y);
        return part.Wall.Lit(lit * (1 - shadow * .3f) + grain);
    }

    /// <summary>Where the wall looks, and how far along it a place lies.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static (Vector3 Normal, float Along) Face(Miniature.Part part, float dx, float dz)
    {
        // Along is angle times radius, so stones keep their width on thick and thin towers. It is
        // zero towards negative z, and the two ends meet at the back.
        if (part.Round) return (Vector3.Normalize(new(dx, 0, dz)), MathF.Atan2(dx, -dz) * part.Width);
        float sin = MathF.Sin(part.Turn), cos = MathF.Cos(part.Turn);
        float u = dx * cos + dz * sin, v = dz * cos - dx * sin;
        // Each distance is measured against the part's own extent, and the larger share names the
        // face. With Width .36, Length .2, u = .36 and v = .1 the shares are 1 and .5: an end
        // wall, along which v runs.
        var end = MathF.Abs(u) / part.Width > MathF.Abs(v) / part.Length;
        var (a, b) = end ? (MathF.Sign(u), 0) : (0, MathF.Sign(v));
        return (new(a * cos - b * sin, 0, a * sin + b * cos), end ? v : u);
    }

    /// <summary>
    /// Posts stand every 1 / 6.2 units, and level beams lie at the foot, at the eave and at 52% of
    /// its height.
    /// </summary>
    private static bool IsBeam(Miniature.Part part, float along, float y) =>
        along * 6.2f - MathF.Floor(along * 6.2f) < .13f || y < .05f || MathF.Abs(y - part.Eave) < .03f || MathF.Abs(y - part.Eave * .52f) < .016f;

    private static Vector3? Window(Miniature.Part part, float along, float y)
    {
        if (part.Eave <= .25f || part.Wall == Stuff.Void) return null;
        // Plaster uses the spacing of the posts in IsBeam: a window covers .43 to .69 of each
        // field, clear of the post that ends at .13. Change both spacings together.
        var (frame, shift, sill) = part.Wall == Stuff.Plaster ? (6.2f, 0, part.Eave * .64f) : (5f, .5f, part.Eave * .68f);
        var across = along * frame + shift;
        across -= MathF.Floor(across);
        if (MathF.Abs(across - .56f) >= .13f || y <= sill || y >= sill + .085f) return null;
        return Vector3.Lerp(new(.25f, .1f, .04f), new(1, .78f, .35f), .45f + .55f * Noise.Hash((int)(along * frame + 90), (int)(part.X * 50) + 80));
    }
}
