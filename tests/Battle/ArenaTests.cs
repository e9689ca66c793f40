/*
 * Checks that what is seen in the arena and what is clicked on agree, in both views of the camera.
 * The tests play a WatchedBattle, project a cell through CellToPosition, ToBoard and ToScreen to a
 * pixel, and ask which cell lies under it. BattleGrid.CellAt answers for the ground alone,
 * View.CellAt also for the pieces that stand on it. Pass lets battle time go by, and half a second
 * is enough for a whole swing of the camera.
 */
using Microsoft.Xna.Framework;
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
        // Less than a whole swing, so the pitch must lie strictly between those of the two views.
        battle.Pass(.2);
        Assert.True(camera.Viewpoint.Pitch > first.Pitch && camera.Viewpoint.Pitch < second.Pitch);
        // Two toggles in mid-swing turn the goal to the second view and back again, so the camera
        // must still end exactly at the first.
        battle.View.ToggleView();
        battle.View.ToggleView();
        battle.Pass(.5);
        Assert.Equal(first, camera.Viewpoint);
        // What is clicked on is still where it is seen.
        battle.View.ToggleView();
        battle.Pass(.5);
        Assert.Equal(46, battle.View.BattleGrid.CellAt(camera.ToScreen(MovementGrid.ToBoard(battle.View.CellToPosition(46)))));
    });

    [Fact]
    public void Who_stands_in_front_is_meant_wherever_his_card_is_seen() => WatchedBattle.Play(["Archer 41 charges=3", "spider 35", "orc 55"], battle =>
    {
        battle.Screen.Frames(3);
        var (board, orc) = (battle.View.Arena!.Board, battle.View.Find("orc")!.View.Piece);
        // A point a little above the piece: 1.1 times its size along the camera's up direction,
        // from where it is shown.
        var head = board.Camera.ToScreen(orc.Shown + board.Camera.Up * (orc.Size * 1.1f));
        Assert.NotEqual(55, battle.View.BattleGrid.CellAt(head)); // the ground there is another's
        Assert.Equal(55, battle.View.CellAt(head));
        // No piece covers this cell, so the view must fall back on the ground.
        var free = board.Camera.ToScreen(MovementGrid.ToBoard(battle.View.CellToPosition(38)));
        Assert.Equal(38, battle.View.CellAt(free));
        battle.HandOver("Archer");
        battle.Pass(.5);
        battle.Screen.Frames(2);
        battle.Screen.Picture("one behind the other");
    });

    /// <summary>
    /// The troops move with the size: for 6 by 6 they stand in cells 7 and 28. The JSON gives only
    /// the columns; the rows show in the length of the obstacles, here 36 zeros.
    /// </summary>
    [Theory, InlineData(6, 6), InlineData(10, 10), InlineData(17, 9), InlineData(9, 16), InlineData(24, 22)]
    public void The_whole_field_is_seen_whatever_its_size(int width, int rows) => WatchedBattle.Play(
        [$"Rider {width + 1}", $"spider {width * (rows - 1) - 2}"], battle =>
    {
        battle.Screen.Frames(3);
        battle.Screen.Picture($"arena-{width}x{rows}");
        var (arena, window) = (battle.View.Arena!, new Rectangle(0, 0, 1280, 720));
        // The middle of every cell must fall here, from 100 up to but not including 1180 across
        // and from 150 to 630 down. The captains need only be inside the window.
        var field = new Rectangle(100, 150, 1080, 480);
        // One round for each view; the toggle at the end of a round prepares the next.
        for (var view = 0; view < 2; view++)
        {
            foreach (var cell in battle.Model.Map.GetCells())
            {
                var pixel = arena.Board.Camera.ToScreen(MovementGrid.ToBoard(battle.View.CellToPosition(cell)));
                Assert.True(field.Contains(pixel), $"{cell} at {pixel}");
                Assert.Equal(cell, battle.View.BattleGrid.CellAt(pixel));
            }
            foreach (var leader in new[] { arena.LeftCaptain, arena.RightCaptain })
                Assert.True(window.Contains(arena.Board.Camera.ToScreen(MovementGrid.ToBoard(leader))));
            battle.View.ToggleView();
            battle.Pass(.5);
        }
    }, more: $$"""{"arena":{"columns":{{width}},"obstacles":[{{string.Join(',', new int[width * rows])}}]} }""");
}
