using Engine.Widgets;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Input;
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
        battle.Screen.Point(new Point(640, 20));
        Assert.False(Card(battle, "Rider").IsSeen());
        Assert.Equal(before, battle.Screen.Pixel(cell));
        battle.Screen.Click(cell);
        Assert.Contains("MoveTroop", Assert.Single(battle.Sent));
    });

    private static ItemCard Card(WatchedBattle battle, string troop) => battle.Screen.Get<ItemCard>("info." + troop);

    private static Point Middle(WatchedBattle battle, int cell) =>
        battle.View.Arena!.Board.Camera.ToScreen(MovementGrid.ToBoard(battle.View.CellToPosition(cell))).ToPoint();
}
