/*
 * Checks the information view of a battle: it must keep touches from becoming orders, show the
 * state of each troop on its card, and leave the field unchanged when it closes. The first test
 * compares one pixel of the field before, during and after, and the second compares the places of
 * tips and cards. Card, Area and Middle turn troops, widgets and cells into what the screen can be
 * asked about.
 */
using Engine.Widgets;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Input;
using Myra.Graphics2D.UI;
using Quillmere.Battle;

namespace Tests.Battle;

public sealed class InformationTests
{
    [Fact]
    public void Whoever_only_looks_gives_no_orders_and_finds_the_field_as_it_was() => WatchedBattle.Play(["Rider 41 charges=2", "spider 46"], battle =>
    {
        battle.Pass(7);
        battle.HandOver("Rider");
        battle.Pass(.5);
        battle.Screen.Frames(2);
        // Cell 42 lies beside the Rider, so the same click is harmless while the view is open and
        // becomes a MoveTroop order at the end. That proves that the view held it back.
        var cell = Middle(battle, 42);
        var before = battle.Screen.Pixel(cell);
        battle.Screen.Click("battle.info");
        Assert.NotEqual(before, battle.Screen.Pixel(cell));
        battle.Screen.Click(cell);
        Assert.Empty(battle.Sent);

        battle.Screen.Click("info.Rider");
        Assert.Equal((true, "3/0"), (Card(battle, "Rider").IsChosen, Card(battle, "Rider").Count));
        battle.Screen.Picture("information");
        battle.Screen.Click("info.Rider");
        Assert.False(Card(battle, "Rider").IsChosen);
        battle.Push("Battle.TroopDestroyed", """{"troopId":"spider"}""");
        Assert.Equal((false, "0/0"), (Card(battle, "spider").Enabled, Card(battle, "spider").Count));

        battle.Screen.Press(Keys.Escape);
        // The pointer leaves the cards before the pixel is read, so that nothing shown beneath it
        // enters the comparison.
        battle.Screen.Point(new Point(640, 20));
        Assert.False(Card(battle, "Rider").IsSeen());
        Assert.Equal(before, battle.Screen.Pixel(cell));
        battle.Screen.Click(cell);
        Assert.Contains("MoveTroop", Assert.Single(battle.Sent));
    });

    /// <summary>Whoever compares the troops of a column still sees the next one.</summary>
    [Fact]
    public void The_tip_of_a_troop_covers_no_other() => WatchedBattle.Play(["Rider 41", "Archer 51", "Knight 61", "spider 46"], battle =>
    {
        string[] troops = ["Rider", "Archer", "Knight"];
        battle.Screen.Click("battle.info");
        // This is the live list of the layer, not a copy, so it can be asked again until the tip
        // has come.
        var tips = battle.Screen.Screen.Layer(ScreenLayer.Tooltips).Widgets;
        foreach (var troop in troops)
        {
            battle.Screen.Point("info." + troop);
            battle.Screen.Until(() => tips.Count == 1, "the tip is there");
            battle.Screen.Frames();
            // The troop's own card is among those checked, so the tip may not cover that one
            // either.
            Assert.DoesNotContain(troops, other => Area(tips[0]).Intersects(Area(Card(battle, other))));
            battle.Screen.Picture("tip of " + troop);
            battle.Screen.Point(new Point(640, 20));
        }
    });

    /// <summary>
    /// Bounds are relative to the parent, and tips and cards have different parents. Only the size
    /// is taken from there, and the corner is turned into global coordinates.
    /// </summary>
    private static Rectangle Area(Widget widget) => new(widget.ToGlobal(Point.Zero), widget.Bounds.Size);

    private static ItemCard Card(WatchedBattle battle, string troop) => battle.Screen.Get<ItemCard>("info." + troop);

    private static Point Middle(WatchedBattle battle, int cell) =>
        battle.View.Arena!.Board.Camera.ToScreen(MovementGrid.ToBoard(battle.View.CellToPosition(cell))).ToPoint();
}
