/*
 * Checks what the grid shows and orders when cells are touched: the signs for near and far shots,
 * the area of a spell under the finger, and a field without enemies. Each test hands the turn to a
 * troop of a PlayedTurn, calls the grid as the pointer would, and reads the recorded lights and
 * orders.
 */
namespace Tests.Battle;

public class GridTests
{
    /// <summary>
    /// With threshold 3 the spider, three cells away, and the troll, four away, fall on different
    /// sides. A break of 0.5 makes the near shot strong, a break of 1 the far one. The dead wolf
    /// gets no sign, and neither does anybody when there are no charges or a living wolf stands
    /// beside the archer.
    /// </summary>
    [Theory]
    [InlineData("charges=2 threshold=3 break=0.5", "wolf 72 biomass=0", "47", "48")]
    [InlineData("charges=2 threshold=3 break=1", "wolf 72 biomass=0", "48", "47")]
    [InlineData("charges=0 threshold=3", "wolf 72 biomass=0", "", "")]
    [InlineData("charges=2 threshold=9", "wolf 45", "", "")]
    public void Shots_are_strong_up_to_a_distance_or_from_there_on(string archer, string third, string strong, string weak)
    {
        using var turn = new PlayedTurn(["Archer 44 " + archer, "spider 47", "troll 48", third]);
        turn.HandOver("Archer");
        Assert.Equal((strong, weak), (string.Join(' ', turn.Lights.RangeSigns), string.Join(' ', turn.Lights.WeakRangeSigns)));
    }

    [Fact]
    public void A_spells_area_follows_the_finger()
    {
        using var turn = new PlayedTurn(["Rider 44", "spider 47"]);
        turn.HandOver("Rider");
        turn.Input.SpellSelected("s2");
        turn.Grid.HighlightCell(55);
        // The area is cell 55 with radius 1, which is seven cells, and these are taken out of the
        // 64 yellow ones.
        Assert.Equal(((55, 1), 55, 64 - 7), (turn.Area!.Value, turn.Choice!.Value, turn.Lights.Yellow.Count));
        turn.Grid.HighlightCell(null);
        Assert.Equal((true, 64, 1), (turn.Area == null && turn.Choice == null, turn.Lights.Yellow.Count, turn.Flashes));
        turn.Grid.HighlightCell(55);
        turn.Grid.ReleaseCell();
        Assert.Equal((true, 64), (turn.Area == null && turn.Choice == null, turn.Lights.Yellow.Count));
        // Letting go and touching no cell gives no order, but the spell stays chosen and can still
        // be aimed.
        turn.Grid.SelectCell(null);
        Assert.Equal(("", true), (turn.Orders, turn.Input.IsAiming));
    }

    [Fact]
    public void Without_any_target_no_order_is_given()
    {
        using var turn = new PlayedTurn(["Rider 44"]);
        turn.HandOver("Rider");
        turn.Grid.HighlightOpponents(0);
        turn.Grid.SelectCell(0);
        Assert.Equal(("", 1), (turn.Orders, turn.Flashes));
    }
}
