using Quillmere.Battle;

namespace Tests.Battle;

public sealed class ArenaTests
{
    [Fact]
    public void The_view_swings_over_and_back_from_wherever_it_is() => WatchedBattle.Play(["Rider 41", "spider 46"], battle =>
    {
        var camera = battle.View.Arena!.Board.Camera;
        var first = camera.Viewpoint;
        battle.Screen.Click("battle.view");
        battle.Pass(.5);
        var second = camera.Viewpoint;
        Assert.NotEqual(first, second);
        battle.View.ToggleView();
        battle.Pass(.2);
        Assert.True(camera.Viewpoint.Pitch > first.Pitch && camera.Viewpoint.Pitch < second.Pitch);
        battle.View.ToggleView();
        battle.View.ToggleView();
        battle.Pass(.5);
        Assert.Equal(first, camera.Viewpoint);
        // What is clicked on is still where it is seen.
        battle.View.ToggleView();
        battle.Pass(.5);
        Assert.Equal(46, battle.View.BattleGrid.CellAt(camera.ToScreen(MovementGrid.ToBoard(battle.View.CellToPosition(46)))));
    });
}
