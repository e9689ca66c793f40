/*
 * Builds each house of the square as a chain of simple solids on a Miniature and ends the chain
 * with Paint, which gives the finished picture. Positions are x and z, with smaller z nearer the
 * viewer. Doors and other openings are not cut out: they are thin boxes of the near-black Void,
 * set just before a front wall.
 */
namespace Engine.Painting;

/// <summary>The houses around the square of a city. They turn their fronts to the viewer.</summary>
internal static class Townhouses
{
    /// <summary>
    /// The chimney's mouth is a narrow Void box of height 1.06 inside a tower of 1.05, so only .01
    /// of darkness shows on top.
    /// </summary>
    public static Picture Smithy(float pitch) => new Miniature(400, pitch)
        .House(-.2f, .2f, .36f, .4f, 0, .52f, .36f, Stuff.Stone, Stuff.Slate)
        .Tower(-.56f, .1f, .12f, 1.05f, 0).House(-.56f, .1f, .06f, .06f, 0, 1.06f, 0, Stuff.Void)
        // The open forge under its own roof, with a fire within.
        .House(.46f, .1f, .3f, .34f, 0, .4f, .2f, Stuff.Timber, Stuff.Thatch)
        .House(.46f, -.25f, .2f, .012f, 0, .3f, 0, Stuff.Void)
        .House(-.2f, -.21f, .1f, .012f, 0, .3f, 0, Stuff.Void)
        .House(.1f, -.5f, .07f, .05f, 0, .08f, 0, Stuff.Timber).House(.1f, -.5f, .1f, .035f, 0, .13f, 0, Stuff.Stone)
        .Rock(-.66f, -.42f, .09f, .1f, 3).Rock(-.52f, -.48f, .07f, .08f, 5)
        .Paint(1.3f);

    public static Picture Barracks(float pitch) => new Miniature(400, pitch)
        .House(0, .25f, .62f, .3f, 0, .4f, 0, Stuff.Stone)
        .House(-.3f, .2f, .27f, .36f, 0, .46f, .34f, Stuff.Timber, Stuff.Tile).House(.3f, .2f, .27f, .36f, 0, .46f, .34f, Stuff.Timber, Stuff.Tile)
        .Tower(-.72f, .1f, .13f, .78f, .3f, Stuff.Stone, Stuff.Cloth).Tower(.72f, .1f, .13f, .78f, .3f, Stuff.Stone, Stuff.Cloth)
        .House(0, -.18f, .12f, .1f, 0, .42f, -1, Stuff.Stone).House(0, -.29f, .07f, .012f, 0, .3f, 0, Stuff.Void)
        .House(-.52f, -.5f, .13f, .12f, .3f, .02f, .22f, Stuff.Timber, Stuff.Cloth)
        .Paint(1.25f);

    public static Picture Market(float pitch)
    {
        var model = new Miniature(400, pitch).House(0, .42f, .42f, .26f, 0, .56f, .36f);
        (float X, float Z, Stuff Roof)[] stalls =
            [(-.62f, .1f, Stuff.Cloth), (.62f, .06f, Stuff.Thatch), (-.3f, -.34f, Stuff.Slate), (.32f, -.38f, Stuff.Cloth)];
        // For a stall at z = .1 the front wall stands at .1 - .16 = -.06. The dark panel around
        // -.07 just covers it, and the counter around -.12 stands before both, but only .1 high,
        // so the opening shows above it. The result of House is dropped here: the calls must
        // change the model itself.
        foreach (var (x, z, roof) in stalls)
            model.House(x, z, .2f, .16f, 0, .3f, .14f, Stuff.Timber, roof).House(x, z - .17f, .16f, .012f, 0, .24f, 0, Stuff.Void)
                .House(x, z - .22f, .18f, .05f, 0, .1f, 0, Stuff.Timber);
        return model.Paint(1.2f);
    }

    /// <summary>
    /// The middle tower is two boxes: the narrower one rises from 1.05 to 1.12 and leaves a ledge
    /// around its foot. The two flat boxes at the door are steps, the lower one reaching further
    /// forward.
    /// </summary>
    public static Picture TownHall(float pitch) => new Miniature(440, pitch)
        .House(0, .3f, .72f, .3f, 0, .62f, 0, Stuff.Plaster)
        .House(-.46f, .24f, .25f, .38f, 0, .66f, .3f, Stuff.Plaster, Stuff.Slate).House(.46f, .24f, .25f, .38f, 0, .66f, .3f, Stuff.Plaster, Stuff.Slate)
        .House(0, .1f, .2f, .24f, 0, 1.05f, 0, Stuff.Stone).House(0, .1f, .17f, .2f, 0, 1.12f, .42f, Stuff.Stone, Stuff.Slate)
        .Tower(0, .1f, .04f, 1.62f, .1f, Stuff.Gold, Stuff.Gold)
        .House(0, -.16f, .1f, .012f, 0, .36f, 0, Stuff.Void)
        .House(0, -.26f, .2f, .1f, 0, .05f, 0, Stuff.Stone).House(0, -.34f, .26f, .1f, 0, .03f, 0, Stuff.Stone)
        .Paint(1.75f);

    public static Picture Gate(float pitch) => new Miniature(400, pitch)
        .House(-.78f, .2f, .22f, .07f, 0, .5f, -1, Stuff.Stone).House(.78f, .2f, .22f, .07f, 0, .5f, -1, Stuff.Stone)
        .House(0, .16f, .34f, .16f, 0, .78f, -1, Stuff.Stone)
        .Tower(-.46f, .14f, .2f, .95f, .4f).Tower(.46f, .14f, .2f, .95f, .4f)
        .House(0, -.005f, .19f, .012f, 0, .52f, 0, Stuff.Void)
        .Paint(1.45f);
}
