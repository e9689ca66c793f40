/*
 * Holds the table of pictures to two promises: the game's own pictures.json loads without a fault,
 * and a key that is unlisted or names a wrong icon still gets something to draw. The later tests
 * build small tables from JSON text and do not need that file.
 */
using Engine.Painting;

namespace Tests.Painting;

public sealed class PictureTableTests
{
    private static readonly PictureTable Game = PictureTable.Load(Art.Path("pictures.json"));

    [Fact]
    public void Every_picture_of_the_game_has_an_icon()
    {
        Assert.Empty(Game.Faults);
        Assert.All(Game.All, entry => Assert.NotEmpty(entry.Value.Dye.Tones));
    }

    [Fact]
    public void A_wrong_icon_is_told_and_replaced()
    {
        var table = new PictureTable("""{ "units": { "ghost": "no-such-icon", "wolf": "wolf-head" } }""");
        Assert.Contains("units/ghost", Assert.Single(table.Faults));
        using var outline = Icons.Get(table["units/ghost"].Icon);
        Assert.False(outline.IsEmpty);
    }

    /// <summary>
    /// "sword-14" and "rusty-sword" hold "sword" as a whole word, while "sw" is only a piece of it
    /// and falls to the "*" of its group. "places" has no "*", so the unknown icon is left.
    /// </summary>
    [Theory]
    [InlineData("things/sword", "broadsword")]
    [InlineData("things/sword-14", "broadsword")]
    [InlineData("things/rusty-sword", "broadsword")]
    [InlineData("things/swordfish", "spear-feather")]
    [InlineData("things/sw", "knapsack")]
    [InlineData("things/anvil", "knapsack")]
    [InlineData("places/sword", Icons.Unknown)]
    [InlineData("sword", Icons.Unknown)]
    public void An_unlisted_id_takes_the_nearest_name(string key, string icon) => Assert.Equal(icon, new PictureTable(
        """
        {
            "things": { "*": "knapsack", "sword": "broadsword steel", "swordfish": "spear-feather 80A0C0" },
            "places": { "city": "castle" },
            "dyes": { "steel": "262B38: FFFFFF 7E8CA4" }
        }
        """)[key].Icon);
}
