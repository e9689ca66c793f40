/*
 * Builds models from rocks, houses, towers and free height functions, set one after another on a
 * Miniature whose Paint gives the finished Picture. Models joins each name to its builder, and
 * Paint looks it up and passes on the pitch. Parts are placed by x and z on the ground, and doors
 * and gates face negative z. The swirl is the exception: it is written pixel by pixel and ignores
 * the pitch. Variety comes from fixed seeds and Noise, not from chance at run time.
 */
using System.Runtime.CompilerServices;

namespace Engine.Painting;

/// <summary>The models that stand on the boards, about two units wide; each for the pitch of the camera that shows it.</summary>
public static class Scenery
{
    /// <summary>
    /// An eighth of a full turn, for houses that stand across the corner.
    /// </summary>
    private const float Diagonal = MathF.PI / 4;

    /// <summary>Every model by name, to be asked for with <see cref="Paint"/>.</summary>
    public static readonly IReadOnlyDictionary<string, Func<float, Picture>> Models = new Dictionary<string, Func<float, Picture>>
    {
        ["city"] = City, ["village"] = Village, ["dungeon"] = Dungeon, ["portal"] = Portal, ["tower"] = Watchtower, ["camp"] = Camp,
        ["smithy"] = Townhouses.Smithy, ["barracks"] = Townhouses.Barracks, ["market"] = Townhouses.Market,
        ["townhall"] = Townhouses.TownHall, ["gate"] = Townhouses.Gate,
        ["herbs"] = Herbs, ["chest"] = Chest,
        ["swirl"] = _ => Swirl(), ["menhirs"] = Menhirs, ["stump"] = pitch => Trees.Stump(pitch),
        ["rocks1"] = pitch => Rocks(1, pitch), ["rocks2"] = pitch => Rocks(2, pitch), ["rocks3"] = pitch => Rocks(3, pitch),
        ["mountain1"] = pitch => Mountain(1, pitch), ["mountain2"] = pitch => Mountain(2, pitch), ["mountain3"] = pitch => Mountain(3, pitch),
        ["crag1"] = pitch => Mountain(4, pitch, Stuff.Crag), ["crag2"] = pitch => Mountain(5, pitch, Stuff.Crag),
        ["crag3"] = pitch => Mountain(6, pitch, Stuff.Crag),
        ["fir1"] = pitch => Trees.Fir(1, pitch), ["fir2"] = pitch => Trees.Fir(2, pitch), ["fir3"] = pitch => Trees.Fir(3, pitch),
        ["oak1"] = pitch => Trees.Oak(1, pitch), ["oak2"] = pitch => Trees.Oak(2, pitch), ["oak3"] = pitch => Trees.Oak(3, pitch),
        ["snowfir1"] = pitch => Trees.Fir(4, pitch, snow: true), ["snowfir2"] = pitch => Trees.Fir(5, pitch, snow: true),
        ["snowfir3"] = pitch => Trees.Fir(6, pitch, snow: true),
        ["palm1"] = pitch => Trees.Palm(1, pitch), ["palm2"] = pitch => Trees.Palm(2, pitch), ["palm3"] = pitch => Trees.Palm(3, pitch),
        ["mushroom1"] = pitch => Trees.Mushrooms(1, pitch), ["mushroom2"] = pitch => Trees.Mushrooms(2, pitch),
        ["mushroom3"] = pitch => Trees.Mushrooms(3, pitch),
        ["bush1"] = pitch => Trees.Bush(1, pitch), ["bush2"] = pitch => Trees.Bush(2, pitch),
    };

    /// <summary>
    /// An unknown name throws a KeyNotFoundException. Nothing is kept here, so each call runs the
    /// builder again.
    /// </summary>
    public static Picture Paint(string name, float pitch = Miniature.BoardPitch) => Models[name](pitch);

    /// <summary>
    /// Each stone has a seed of its own: 1, 4 and 6 for "rocks1".
    /// </summary>
    private static Picture Rocks(int seed, float pitch) => new Miniature(180, pitch)
        .Rock(-.12f, .08f, .42f, .62f, seed).Rock(.32f, -.1f, .24f, .34f, seed + 3).Rock(-.4f, -.28f, .17f, .2f, seed + 5).Paint(.9f);

    /// <summary>
    /// Models gives seeds 1 to 3 to the mountains and 4 to 6 to the crags, so no crag repeats the
    /// shape of a mountain.
    /// </summary>
    private static Picture Mountain(int seed, float pitch, Stuff stuff = Stuff.Rock)
    {
        return new Miniature(280, pitch).Natural(stuff, 0, 0, 1, Height).Paint(1.5f);

        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        float Height(float x, float z)
        {
            // Two slow noises, each about -.5 to .5, bend the coordinates; without them the foot
            // would be a circle and the crests would run too evenly.
            float warpX = Noise.Fbm(x * 2.2f + seed * 3, z * 2.2f + seed, 3) - .5f, warpZ = Noise.Fbm(x * 2.2f - seed, z * 2.2f + seed * 7, 3) - .5f;
            var r = MathF.Sqrt(x * x + z * z) + warpX * .45f;
            // Ends the mountain at its foot. It also keeps the cone from going negative, for which
            // the broken power below would give NaN.
            if (r > .82f) return 0;
            var cone = 1 - r / .82f;
            var crest = Noise.Ridge(x * 2.1f + seed * 11 + warpX * 1.4f, z * 2.1f + seed * 5 + warpZ * 1.4f, 6);
            // Halfway up, with a cone of .5, the base gives .42 * 1.15 = .48 and the crest counts
            // .8 * .8 = .64. Both fall to zero with the cone, so the slope meets the ground
            // without a step.
            return MathF.Pow(cone, 1.25f) * 1.15f + crest * MathF.Min(cone * 2.4f, .8f) * (.5f + cone * .6f);
        }
    }

    private static Picture City(float pitch)
    {
        // Distance from the middle to the corners of the town wall. Walls, corner towers and gate
        // are all placed by it, so the ring stays closed when it changes.
        const float w = .66f;
        // Each side of the diamond is w * 1.41 = .93 long. A wall reaches w * .72 = .475 to either
        // side of its middle, slightly more than half, so neighbours overlap at the corners. The
        // corner towards negative z has no tower of its own: two towers flank the gate there, and
        // the dark opening lies just before the gate's front.
        return new Miniature(420, pitch)
            // Walls in a diamond, as the squares of the map lie.
            .House(-w / 2, -w / 2, .05f, w * .72f, Diagonal, .3f, -1, Stuff.Stone)
            .House(w / 2, -w / 2, .05f, w * .72f, -Diagonal, .3f, -1, Stuff.Stone)
            .House(-w / 2, w / 2, .05f, w * .72f, -Diagonal, .3f, -1, Stuff.Stone)
            .House(w / 2, w / 2, .05f, w * .72f, Diagonal, .3f, -1, Stuff.Stone)
            .House(-.3f, .02f, .11f, .15f, Diagonal, .26f, .17f)
            .House(-.08f, -.3f, .1f, .14f, -Diagonal, .24f, .16f, top: Stuff.Thatch)
            .House(.2f, -.24f, .1f, .13f, Diagonal, .25f, .16f)
            .House(.36f, .04f, .1f, .14f, -Diagonal, .27f, .17f)
            // The keep and its towers.
            .House(.03f, .18f, .2f, .22f, Diagonal, .66f, .26f, Stuff.Stone, Stuff.Slate)
            .Tower(-.22f, .2f, .1f, .82f, .36f, top: Stuff.Slate)
            .Tower(.28f, .2f, .1f, .78f, .34f, top: Stuff.Slate)
            .Tower(.03f, .4f, .12f, 1.02f, .44f, top: Stuff.Slate)
            // Corner towers and the gate.
            .Tower(-w, 0, .11f, .44f, .27f).Tower(w, 0, .11f, .44f, .27f).Tower(0, w, .11f, .44f, .27f)
            .Tower(-.12f, -w + .03f, .1f, .46f, .28f).Tower(.14f, -w + .03f, .1f, .46f, .28f)
            .House(.01f, -w + .05f, .1f, .05f, 0, .34f, -1, Stuff.Stone)
            .House(.01f, -w - .012f, .045f, .014f, 0, .2f, 0, Stuff.Void)
            .Paint(1.55f);
    }

    /// <summary>
    /// The slate tower stands inside the outline of the stone house behind it, so the two read as
    /// one building; move them together.
    /// </summary>
    private static Picture Village(float pitch) => new Miniature(320, pitch)
        .House(-.36f, .22f, .17f, .24f, Diagonal, .25f, .26f, top: Stuff.Thatch)
        .House(.34f, .26f, .16f, .22f, -Diagonal, .25f, .25f)
        .House(.02f, -.3f, .16f, .2f, -Diagonal, .23f, .24f, top: Stuff.Thatch)
        .House(.02f, .5f, .12f, .16f, Diagonal, .3f, .2f, Stuff.Stone, Stuff.Slate)
        .Tower(.12f, .42f, .08f, .62f, .34f, Stuff.Stone, Stuff.Slate)
        .House(.52f, -.18f, .11f, .13f, Diagonal, .16f, .18f, Stuff.Timber, Stuff.Thatch)
        .Tower(-.42f, -.28f, .07f, .1f, 0)
        .Paint(1.1f);

    /// <summary>
    /// The front of the stone block lies at -.3 - .16 = -.46. The dark doorway reaches from -.487
    /// to -.463, just before it; further back, the block would swallow it.
    /// </summary>
    private static Picture Dungeon(float pitch) => new Miniature(300, pitch)
        .Rock(0, .3f, .6f, 1, 4).Rock(-.46f, .12f, .3f, .62f, 9).Rock(.46f, .1f, .32f, .7f, 12)
        .Rock(.62f, -.42f, .13f, .16f, 3).Rock(-.58f, -.4f, .12f, .13f, 5)
        .House(0, -.3f, .3f, .16f, 0, .6f, -1, Stuff.Stone)
        .Tower(-.27f, -.46f, .085f, .68f, 0).Tower(.27f, -.46f, .085f, .68f, 0)
        .House(0, -.475f, .14f, .012f, 0, .42f, 0, Stuff.Void)
        .Paint(1.25f);

    private static Picture Portal(float pitch)
    {
        var model = new Miniature(280, pitch);
        // Ten stones, 36 degrees apart, on an oval of .66 by .6. The hash gives each a height
        // between .16 and .26.
        for (var i = 0; i < 10; i++)
        {
            var angle = i * MathF.Tau / 10;
            model.Rock(MathF.Cos(angle) * .66f, MathF.Sin(angle) * .6f, .13f, .16f + .1f * Noise.Hash(i, 3), i);
        }
        // The pillars stand .8 apart from middle to middle and leave the space between them free
        // for the swirl.
        return model.Tower(-.4f, .05f, .1f, .92f, .2f, Stuff.Stone, Stuff.Gold).Tower(.4f, .05f, .1f, .92f, .2f, Stuff.Stone, Stuff.Gold).Paint(1.3f);
    }

    /// <summary>
    /// Two towers share one middle: the wide one ends at .86, and the slimmer timber one shows
    /// above it up to 1.02. The door at -.16 lies at the wide tower's front, .05 - .2 = -.15, and
    /// has to move with it.
    /// </summary>
    private static Picture Watchtower(float pitch) => new Miniature(260, pitch)
        .Rock(-.34f, -.2f, .2f, .18f, 2).Rock(.32f, .14f, .22f, .2f, 7)
        .Tower(0, .05f, .2f, .86f, 0).Tower(0, .05f, .13f, 1.02f, .34f, Stuff.Timber, Stuff.Cloth)
        .House(0, -.16f, .06f, .012f, 0, .22f, 0, Stuff.Void)
        .Paint(1.45f);

    /// <summary>
    /// Walls of .02, against about .25 in the village, leave almost nothing but roof, which makes
    /// tents of these houses.
    /// </summary>
    private static Picture Camp(float pitch) => new Miniature(280, pitch)
        .House(-.34f, .2f, .2f, .24f, .5f, .02f, .42f, Stuff.Timber, Stuff.Cloth).House(.34f, .2f, .19f, .22f, -.6f, .02f, .4f, Stuff.Timber, Stuff.Thatch)
        .House(.1f, -.3f, .17f, .2f, .9f, .02f, .36f, Stuff.Timber, Stuff.Cloth).Rock(-.28f, -.34f, .08f, .07f, 4).Rock(-.2f, -.42f, .07f, .06f, 5)
        .Paint(.9f);

    /// <summary>A tuft of tall leaves with a few blossoms.</summary>
    private static Picture Herbs(float pitch)
    {
        var model = new Miniature(150, pitch);
        for (var i = 0; i < 15; i++)
        {
            // Steps of 2.4 radians, close to the golden angle, keep the leaves from forming rows,
            // while the distance grows from .1 to .52 along x. Leaves further out tend to be
            // lower.
            float x = MathF.Cos(i * 2.4f) * (.1f + .03f * i), z = MathF.Sin(i * 2.4f) * (.08f + .025f * i), tall = .5f + .35f * Noise.Hash(i, 6) - .01f * i;
            // A leaf is a steep cone, cut off at .075 from its middle, where it still has nearly
            // half its height; so it rises from the ground with a sharp edge.
            model.Natural(Stuff.Grass, x, z, .12f, (dx, dz) => MathF.Sqrt(dx * dx + dz * dz) is < .075f and var r ? tall * (1 - r * 7) : 0);
            // Leaves 0, 3, 6, 9 and 12 bear a blossom, cloth on the even ones and gold on the odd.
            // It is a flat disc .04 above the tip, or the leaf would poke through.
            if (i % 3 == 0) model.Natural(i % 2 == 0 ? Stuff.Cloth : Stuff.Gold, x, z, .1f, (dx, dz) => dx * dx + dz * dz < .0042f ? tall + .04f : 0);
        }
        return model.Paint(.95f);
    }

    /// <summary>
    /// The lid is a house turned by a quarter, so its ridge runs along the box. The gold bands
    /// reach .215 where the box ends at .2, and the lock reaches -.225, so that the metal stands
    /// out from the wood.
    /// </summary>
    private static Picture Chest(float pitch) => new Miniature(170, pitch)
        .House(0, 0, .36f, .2f, 0, .3f, 0, Stuff.Timber).House(0, 0, .2f, .38f, MathF.PI / 2, .3f, .16f, Stuff.Timber, Stuff.Timber)
        .House(-.24f, 0, .035f, .215f, 0, .4f, 0, Stuff.Gold).House(.24f, 0, .035f, .215f, 0, .4f, 0, Stuff.Gold)
        .House(0, -.2f, .05f, .025f, 0, .3f, 0, Stuff.Gold)
        .Paint(.7f);

    /// <summary>Old stones in a ring, worn by the weather.</summary>
    private static Picture Menhirs(float pitch)
    {
        var model = new Miniature(180, pitch);
        for (var i = 0; i < 5; i++)
        {
            // Five stones, 72 degrees apart; the .3 turns the ring so that it does not stand
            // square to the viewer.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5 + .3f);
            float tall = .4f + .35f * Noise.Hash(i, 8), slant = Noise.Hash(i, 2) - .5f;
            model.Natural(Stuff.Crag, cos * .42f, sin * .36f, .2f, (dx, dz) =>
            {
                // An oval of .15 by .11, whose edge the noise moves by up to .25 either way, so no
                // two sides are even.
                float across = dx / .15f, deep = dz / .11f, r = MathF.Sqrt(across * across + deep * deep) + .5f * (Noise.At(dx * 14 + i * 5, dz * 14) - .5f);
                // The low power keeps the top broad and the sides steep: .81 of the height at r =
                // .5, still .5 at r = .9. Places beyond 1 are sorted out first, since the power of
                // a negative number would be NaN.
                return r > 1 ? 0 : tall * (1 + slant * across * .5f) * MathF.Pow(1 - r, .3f);
            });
        }
        return model.Paint(1);
    }

    /// <summary>The turning light between the pillars of a portal; to be drawn as light.</summary>
    private static Picture Swirl()
    {
        const int width = 160, height = 200;
        var bitmap = Bitmaps.New(width, height);
        var pixels = Bitmaps.Pixels(bitmap);
        for (var y = 0; y < height; y++)
            for (var x = 0; x < width; x++)
            {
                // An oval around the middle with radii of 74 and 94, which leaves six pixels free
                // on each side.
                float u = (x - 80) / 74f, v = (y - 100) / 94f, r = MathF.Sqrt(u * u + v * v), angle = MathF.Atan2(v, u);
                if (r >= 1) continue;
                // Three arms, wound by the distance from the middle. The factor of the angle must
                // be a whole number, or a seam would show on the left, where the angle jumps from
                // pi to -pi.
                var arms = .5f + .5f * MathF.Sin(angle * 3 + r * 9 + 2 * Noise.Fbm(u * 3 + 9, v * 3 + 9, 3));
                // Smooth runs backwards here: 1 on the ring at r = .9 and 0 from .1 away. So all
                // three terms reach zero at r = 1 and the light has no hard edge.
                var light = (1 - r) * .75f + arms * (1 - r) * r * 2.2f + .6f * Noise.Smooth(.1f, 0, MathF.Abs(r - .9f));
                pixels[y * width + x] = Bitmaps.Pack(new(light * .55f, light * .5f, light * 1.05f, light));
            }
        return new(bitmap, new(.5f, 1), 1);
    }
}
