/*
 * Paints plants out of many short strokes, each with two ends, a width and a colour. Every public
 * method fills its own Foliage, with y upwards and the ground at 0, and ends with Paint at the
 * common Unit. Fir adds its boughs through Bough, Oak and Bush their leaves through Clump, and
 * Fir, Oak and Stump share Trunk. Colours come from ramps read at a brightness that mostly follows
 * Miniature.Light. Irregularity comes from noise fed with seeds and loop counters, so changing
 * those arguments changes how a plant looks.
 */
using System.Numerics;

namespace Engine.Painting;

/// <summary>The trees and bushes of the boards, about one unit wide.</summary>
public static class Trees
{
    private static readonly Ramp Needles = new((0, 0x0C1A14), (.3f, 0x1F4030), (.58f, 0x3F7040), (.8f, 0x7C9E48), (1, 0xCCD078));
    private static readonly Ramp Leaves = new((0, 0x16240F), (.3f, 0x31501F), (.58f, 0x5C7E30), (.8f, 0x96A544), (1, 0xDCD072));
    private static readonly Ramp Golden = new((0, 0x241C0C), (.3f, 0x5A5A1E), (.58f, 0x8E8A30), (.8f, 0xC4A848), (1, 0xF0DC88));
    /// <summary>
    /// Pale already at .68, where Needles is still between two greens: bright tips turn white while
    /// the inside of the fir stays dark.
    /// </summary>
    private static readonly Ramp Snowy = new((0, 0x10202A), (.3f, 0x2C4A56), (.5f, 0x6E8E9A), (.68f, 0xC4D4DE), (1, 0xFFFCF4));
    private static readonly Ramp Fronds = new((0, 0x1A2A10), (.35f, 0x3E6A2C), (.65f, 0x7CA040), (1, 0xD8D880));
    private static readonly Ramp Caps = new((0, 0x1A1430), (.4f, 0x4A3C86), (.7f, 0x8E7CD8), (1, 0xE0D4FF));
    private static readonly Ramp Bark = new((0, 0x1E130C), (.5f, 0x5A3D26), (1, 0xA07A4E));

    private const int Unit = 190;

    /// <summary>Rings of drooping boughs, each bough a spray of needles.</summary>
    public static Picture Fir(int seed, float pitch, bool snow = false)
    {
        var tree = new Foliage(pitch);
        var tall = 1.35f + .18f * Noise.Hash(seed, 90);
        Trunk(tree, .05f, tall * .5f);
        const int rings = 13;
        for (var ring = 0; ring < rings; ring++)
        {
            // From 0 at the lowest ring to 1 at the top. The lowest has 16 boughs with a reach of
            // .435, the top one 6 with .035, which gives the cone.
            var up = ring / (float)(rings - 1);
            var reach = .4f * MathF.Pow(1 - up, .82f) + .035f;
            var height = .16f + up * (tall - .2f);
            var boughs = (int)(6 + 10 * (1 - up));
            for (var i = 0; i < boughs; i++)
            {
                var luck = Noise.Hash(i * 7 + ring, seed * 3 + ring);
                // The last term turns each ring against the one below, so that boughs don't stand
                // in columns.
                var angle = (i + luck * .7f) * MathF.Tau / boughs + ring * 1.3f;
                Bough(tree, snow ? Snowy : Needles, angle, height + .03f * luck, reach * (.82f + .32f * Noise.Hash(ring * 5 + i, seed)), seed + i + ring * 31);
            }
        }
        tree.Add(new(0, tall - .08f, 0), new(0, tall + .05f, 0), .022f, (snow ? Snowy : Needles)[.8f]);
        return tree.Paint(Unit);
    }

    private static void Bough(Foliage tree, Ramp needles, float angle, float height, float reach, int seed)
    {
        var outward = new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle));
        var aside = new Vector3(-outward.Z, 0, outward.X);
        // The side of the tree that looks to the light is bright, and the tips more than the inside.
        var side = Vector3.Dot(Vector3.Normalize(outward + new Vector3(0, .55f, 0)), Miniature.Light);
        const int sprays = 7;
        for (var i = 0; i < sprays; i++)
        {
            var far = (i + 1f) / sprays;
            // The drop grows with the square of the distance, so a bough leaves the trunk almost
            // level and bends down outside: with a reach of .4 the fourth spray hangs about .07
            // lower, the last one .22.
            var at = outward * (reach * far) + new Vector3(0, height - reach * far * far * .55f, 0);
            for (var wing = -1; wing <= 1; wing++)
            {
                var luck = Noise.Hash(seed * 5 + i, wing + 9);
                // The side needles shrink from about .36 of the reach at the trunk to .05 at the
                // tip, so the spray ends in a point.
                var length = reach * (wing == 0 ? .3f : .36f * (1.15f - far)) * (.7f + .6f * luck);
                var to = at + outward * (length * .75f) + aside * (wing * length) - new Vector3(0, length * .45f, 0);
                tree.Add(at, to, .017f + .012f * (1 - far), needles[.06f + .44f * far + .34f * side + (luck - .5f) * .2f]);
            }
        }
    }

    private static void Trunk(Foliage tree, float radius, float tall)
    {
        for (var i = 0; i < 7; i++)
        {
            // Runs from -radius to +radius in seven strokes, all at z = 0: the trunk is a flat
            // fan, wider at the foot than at the top. It looks round only because the bark darkens
            // from .72 on the left to .12 on the right.
            var x = (i / 3f - 1) * radius;
            tree.Add(new(x * 1.25f, 0, 0), new(x * .6f, tall, 0), radius * .5f, Bark[.72f - .1f * i]);
        }
    }

    /// <summary>Clumps of leaves, each lit like a ball.</summary>
    public static Picture Oak(int seed, float pitch)
    {
        var tree = new Foliage(pitch);
        Trunk(tree, .055f, .5f);
        const int clumps = 13;
        for (var i = 0; i < clumps; i++)
        {
            float angle = i * 2.4f + seed, luck = Noise.Hash(i, seed);
            // The first clump is the large core: its underside, .74 - .25 = .49, just takes in the
            // end of the trunk at .5. The others stand around it, lower the further out they are,
            // which rounds the crown.
            var out01 = i == 0 ? 0 : .16f + .15f * luck;
            var middle = new Vector3(MathF.Cos(angle) * out01, i == 0 ? .74f : .86f - out01 * 1.2f + .18f * Noise.Hash(seed, i + 5), MathF.Sin(angle) * out01);
            Clump(tree, seed == 3 && i % 3 == 0 ? Golden : Leaves, middle, i == 0 ? .25f : .14f + .06f * luck, seed * 17 + i);
        }
        return tree.Paint(Unit);
    }

    public static Picture Bush(int seed, float pitch)
    {
        var bush = new Foliage(pitch);
        for (var i = 0; i < 6; i++)
        {
            float angle = i * 2.4f + seed, luck = Noise.Hash(i, seed + 40);
            // Without a trunk the clumps must reach the ground themselves: a middle at .1 with
            // radius .11, or at .18 with .16, puts the underside close to 0.
            var middle = new Vector3(MathF.Cos(angle) * .2f * (i > 0 ? 1 : 0), .1f + .08f * luck, MathF.Sin(angle) * .16f);
            Clump(bush, seed == 2 ? Golden : Leaves, middle, .11f + .05f * luck, seed * 11 + i);
        }
        return bush.Paint(Unit);
    }

    public static Picture Stump(float pitch)
    {
        var stump = new Foliage(pitch);
        Trunk(stump, .11f, .2f);
        // Nine pale strokes side by side across the top of the trunk make the cut face.
        for (var i = 0; i < 9; i++) stump.Add(new(-.07f, .2f, .04f - i * .01f), new(.07f, .2f, .04f - i * .01f), .03f, Bark[.75f + .25f * Noise.Hash(i, 4)]);
        return stump.Paint(Unit);
    }

    /// <summary>A bent trunk with a crown of long leaves.</summary>
    public static Picture Palm(int seed, float pitch)
    {
        var palm = new Foliage(pitch);
        var lean = .16f * (seed % 2 == 0 ? -1 : 1);
        // The lean grows with the square of the height, so the trunk starts upright and bends
        // towards the top. The leaves start from At(1), and so follow any change made here.
        Vector3 At(float up) => new(lean * up * up, up * .95f, 0);
        for (var i = 0; i < 14; i++)
            for (var side = -1; side <= 1; side++)
            {
                var aside = new Vector3(side * .018f, 0, 0);
                palm.Add(At(i / 14f) + aside, At((i + .8f) / 14f) + aside, .036f, Bark[.5f - side * .22f + i % 2 * .12f]);
            }
        for (var leaf = 0; leaf < 11; leaf++)
        {
            var (sin, cos) = MathF.SinCos(leaf * 2.4f + seed);
            Vector3 outward = new(cos, 0, sin), aside = new(-sin, 0, cos);
            var side = Vector3.Dot(Vector3.Normalize(outward + Vector3.UnitY), Miniature.Light);
            for (var i = 1; i < 16; i++)
            {
                var far = i / 16f;
                // The leaf first rises, then droops: about .07 above the crown halfway along, .12
                // below it at the last step.
                var at = At(1) + outward * (far * .46f) + new Vector3(0, .16f * MathF.Sin(far * 2.2f) - .3f * far * far, 0);
                for (var wing = -1; wing <= 1; wing += 2)
                {
                    var tip = at + aside * (wing * .11f * (1.1f - far)) + outward * .05f - new Vector3(0, .05f, 0);
                    palm.Add(at, tip, .016f, Fronds[.2f + .4f * side + .3f * far + wing * .06f]);
                }
            }
        }
        return palm.Paint(Unit);
    }

    /// <summary>Pale giants of the caves.</summary>
    public static Picture Mushrooms(int seed, float pitch)
    {
        var group = new Foliage(pitch);
        for (var i = 0; i < 4; i++)
        {
            float luck = Noise.Hash(i, seed + 60), tall = (i == 0 ? .62f : .22f + .2f * luck), cap = tall * .42f;
            var foot = new Vector3(MathF.Cos(i * 2.2f + seed) * .26f * (i > 0 ? 1 : 0), 0, MathF.Sin(i * 2.2f + seed) * .2f * (i > 0 ? 1 : 0));
            for (var side = -1; side <= 1; side++)
                group.Add(foot + new Vector3(side * tall * .05f, 0, 0), foot + new Vector3(side * tall * .04f, tall, 0), tall * .08f, Caps[.75f - side * .2f]);
            var dabs = (int)(cap * 1300);
            for (var k = 0; k < dabs; k++)
            {
                // The root gives equal areas of the cap equal numbers of dabs; without it they
                // would crowd in the middle. The tallest mushroom, .62, has a cap of .26 and 338
                // dabs.
                var far = MathF.Sqrt((k + .5f) / dabs);
                var (sin, cos) = MathF.SinCos(k * 2.39996f);
                var normal = Vector3.Normalize(new(cos * far, 1.05f - far * .8f, sin * far));
                var at = foot + new Vector3(cos * far * cap, tall + cap * .7f * (1 - far * far), sin * far * cap);
                var spot = Noise.At(cos * far * 4 + 30 + i * 5, sin * far * 4 + 30) > .68f ? .3f : 0;
                group.Add(at, at + new Vector3(cos, -far, sin) * .012f, .03f, Caps[.12f + .62f * Vector3.Dot(normal, Miniature.Light) + spot]);
            }
        }
        return group.Paint(Unit);
    }

    private static void Clump(Foliage tree, Ramp leaves, Vector3 middle, float radius, int seed)
    {
        // Leaves grow with the surface of the ball, so large and small clumps look equally dense:
        // 325 for a radius of .25, 101 for .14.
        var count = (int)(radius * radius * 5200);
        for (var i = 0; i < count; i++)
        {
            // Spread evenly over the ball.
            float y = 1 - 2 * (i + .5f) / count, round = MathF.Sqrt(1 - y * y), angle = i * 2.39996f + seed;
            var normal = new Vector3(MathF.Cos(angle) * round, y, MathF.Sin(angle) * round);
            float luck = Noise.Hash(i, seed), other = Noise.Hash(seed, i + 7);
            var at = middle + normal * radius * (.86f + .22f * luck);
            // The height term brightens the top of a crown and darkens what is near the ground: a
            // clump at .74 gains about .05, one at .1 loses .175.
            var lit = .30f + .42f * Vector3.Dot(normal, Miniature.Light) + (middle.Y - .6f) * .35f + (luck - .5f) * .26f;
            var along = Vector3.Normalize(new(MathF.Cos(other * 9), -.6f, MathF.Sin(other * 9))) * .022f;
            tree.Add(at - along, at + along, .024f + .012f * other, leaves[lit]);
        }
    }
}
