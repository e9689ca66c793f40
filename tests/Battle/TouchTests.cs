/*
 * Checks how touches and the pointer become choices and orders in a player's turn. Begin gives the
 * word to the Rider and loads a small scene whose CellSelector reads the made-up Touches and works
 * on the turn's own grid. Each call of Be or Point sets the input and advances the loop by one
 * step of 20 ms, after which the turn can be asked for its orders, flashes and choice.
 */
using Autofac;
using Engine.Scenes;
using Microsoft.Xna.Framework;
using Quillmere.Battle;
using UI;

namespace Tests.Battle;

public class TouchTests
{
    /// <summary>The finger goes from place to place and is lifted at the last; "button" and "sky" are no cells.</summary>
    [Theory]
    [InlineData("45", "{MoveTroop,troopId:Rider,cellIndex:45}", 0)]
    [InlineData("43 34 45", "{MoveTroop,troopId:Rider,cellIndex:45}", 0)]
    [InlineData("button 45", "", 0)]
    [InlineData("45 button", "", 0)]
    [InlineData("45 sky", "", 2)]
    public void A_touch_belongs_to_where_it_began_and_counts_where_it_ends(string way, string order, int flashes)
    {
        using var turn = new PlayedTurn(["Rider 44", "spider 77"]);
        var touches = Begin(turn);
        // "43 34 45" becomes Began at 43, Moved to 34 and to 45, and then Ended at 45, so a way of
        // one place begins and ends there.
        foreach (var (i, place) in way.Split(' ').Index()) touches.Be(place, i == 0 ? TouchPhase.Began : TouchPhase.Moved);
        touches.Be(way.Split(' ')[^1], TouchPhase.Ended);
        Assert.Equal((order, flashes, (int?)null), (turn.Orders, turn.Flashes, turn.Choice));
        // No Began comes before this move, so it must not be taken for a touch.
        touches.Be("45", TouchPhase.Moved); // nothing of it is left
        Assert.Null(turn.Choice);
    }

    [Fact]
    public void The_pointer_shows_what_a_touch_would_mean()
    {
        using var turn = new PlayedTurn(["Rider 44", "spider 77"]);
        var touches = Begin(turn);
        int? ChoiceAt(string place)
        {
            touches.Point(place);
            return turn.Choice;
        }
        // The places are pointed at one after another while the comparison runs, so each null also
        // shows that the choice before it was cleared.
        Assert.Equal([45, null, 54, null], new[] { "45", "sky", "54", "button" }.Select(ChoiceAt));
        Assert.Equal(("", 0), (turn.Orders, turn.Flashes));
    }

    private static Touches Begin(PlayedTurn turn)
    {
        turn.HandOver("Rider");
        var touches = new Touches();
        // Loading takes some steps of the loop, hence the wait; a touch made earlier would find no
        // selector.
        Project.Current.Scenes.LoadOnTop("field", () => new Field(touches, turn.Grid));
        Patience.Until(() => Project.Current.Scenes.IsLoaded("field"), "the field is there", Project.Current.Loop.Advance);
        return touches;
    }

    private sealed class Field(Touches touches, GridController grid) : Scene
    {
        protected override void Install(ContainerBuilder builder)
        {
            builder.RegisterInstance(touches).As<ITouches>();
            builder.RegisterInstance(grid);
        }

        /// <summary>
        /// A place carries its cell in X. Sky and button are negative and give no cell, and neither
        /// does 0, so cell 0 cannot be used in these tests.
        /// </summary>
        protected override void Build(SceneObject root) => root.Add("touch").Add(new CellSelector(at => at.X > 0 ? (int)at.X : null));
    }

    private sealed class Touches : ITouches
    {
        private const int Sky = -1, Button = -2;
        private Finger[] _fingers = [];

        public ReadOnlySpan<Finger> Fingers => _fingers;
        public (float Notches, Vector2 At) Wheel => default;
        public Vector2? Pointer { get; private set; }
        public bool IsOverInterface(Vector2 position) => position.X == Button;

        public void Be(string place, TouchPhase phase)
        {
            // The finger is there for a single step and then removed, or a later step would see
            // the same phase again.
            _fingers = [new(PlaceOf(place), default, phase)];
            Project.Current.Loop.Advance(TimeSpan.FromMilliseconds(20));
            _fingers = [];
        }

        public void Point(string place)
        {
            // Unlike a finger, the pointer stays where it is until the next call.
            Pointer = PlaceOf(place);
            Project.Current.Loop.Advance(TimeSpan.FromMilliseconds(20));
        }

        private static Vector2 PlaceOf(string place) => new(place == "sky" ? Sky : place == "button" ? Button : PlayedBattle.Cells(place)[0], 0);
    }
}
