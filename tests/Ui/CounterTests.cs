/*
 * Checks counters, characteristic bars and list elements that come alive when seen. The counter
 * tests need no screen: Make ties a DelayCounter to a bare game loop, and the returned function
 * moves that loop on in steps of 20 milliseconds while the ticks gather in a list. The others run
 * on a test screen, where widgets get their layout and waits are written as conditions.
 */
using System.Globalization;
using Autofac;
using Engine.Loop;
using Engine.Widgets;
using Quillmere.Gallery;
using Quillmere.Shell;
using UI;
using static Engine.Widgets.Ui;

namespace Tests.Ui;

/// <summary>Values that grow before the player's eyes.</summary>
public class CounterTests
{
    /// <summary>
    /// The last step is shortened to land on the target: after 9 comes 10, not 12. A negative step
    /// counts down, and equal ends tell nothing.
    /// </summary>
    [Theory]
    [InlineData(0, 10, 3, "3 6 9 10")]
    [InlineData(10, 0, -2.5f, "7.5 5 2.5 0")]
    [InlineData(5, 5, 0, "")]
    public void A_counter_ends_exactly_where_it_should(float from, float to, float step, string ticks)
    {
        var (counter, told, advance) = Make();
        counter.Init(from, to, step);
        counter.Start();
        // Twenty steps are more than the longest case needs, so a tick past the end would show up.
        advance(20);
        Assert.Equal(ticks, string.Join(' ', told));
    }

    [Fact]
    public void It_goes_on_after_a_stop_and_never_counts_twice_at_once()
    {
        var (counter, told, advance) = Make();
        counter.Init(0, 10, 1);
        counter.Start();
        advance(3);
        counter.Stop();
        advance(3);
        // The three steps after the stop leave no trace.
        Assert.Equal("1 2 3", string.Join(' ', told));
        counter.Start();
        counter.Stop();
        counter.Start();
        // Had both starts left a count running, two steps would tell four numbers instead of two.
        advance(2);
        Assert.Equal("1 2 3 4 5", string.Join(' ', told));
        // The count is still under way at 5 of 10. Init and Start replace it, so 1 and 2 follow
        // and then nothing.
        counter.Init(0, 2, 1);
        counter.Start();
        advance(5);
        Assert.Equal("1 2 3 4 5 1 2", string.Join(' ', told));
    }

    [Fact]
    public void Characteristics_are_drawn_against_each_other() => TestScreen.Run(screen =>
    {
        using var game = new TestProject(install: builder => builder.RegisterModule<GameInstaller>());
        screen.Play(Project.Current);
        Project.Current.Scenes.LoadOnTop("gallery", () => new GalleryScene());
        screen.Until(() => Project.Current.Scenes.IsLoaded("gallery"), "the gallery opens");
        // The last digit is left open, as the time runs on while the gallery opens.
        Assert.True(screen.Shows("01:02:0"), "a thing is being enhanced");
        screen.Picture("gallery bag");
        for (var i = 0; i < 4; i++) screen.Click("next");
        // The picture waits for the final number, so it doesn't catch the ring halfway.
        screen.Until(() => screen.Shows("+12"), "the ring has grown");
        screen.Picture("gallery counters");

        // Level, the four, and how full the bars are: in order, then all together.
        (int Level, long[] Four, string Shares, string Percent)[] cases =
        [
            (1, [10, 8, 6, 4], "0.71 0.57 0.43 0.29", "35.7%"),
            (1, [40, 5, 5, 5], "1 0.19 0.19 0.19", "72.7%"),
            (1, [130, 0, 0, 0], "1 0 0 0", "100.0%"),
            (61, [0, 0, 0, 1], "0 0 0 0", "0.0%"),
        ];
        foreach (var (level, four, shares, percent) in cases)
        {
            var bars = new CharacteristicBars();
            bars.FillProgressBars(level, new[] { "strength", "stamina", "intellect", "resistance" }.Zip(four).ToDictionary(s => s.First, s => s.Second), 5);
            var drawn = Find<Bar>(bars).ToArray();
            // The first bar is left out here, as it belongs to none of the four; the invariant
            // culture keeps the decimal point.
            Assert.Equal(shares, string.Join(' ', drawn[1..5].Select(bar => bar.Share.ToString("0.##", CultureInfo.InvariantCulture))));
            Assert.Equal(0, drawn[0].Share); // nobody can be led
            Assert.Contains(Find<RichLabel>(bars), label => label.Text == percent);
        }
    });

    [Fact]
    public void What_is_scrolled_into_view_comes_to_life_once() => TestScreen.Run(screen =>
    {
        using var game = new TestProject();
        screen.Play(Project.Current);
        var told = new List<int>();
        Element[] elements = [.. Enumerable.Range(0, 6).Select(i => new Element(() => told.Add(i)))];
        // Six elements of height 100 in a view of 250: the first three are seen at once, the third
        // by half.
        var view = new ScrollView(Column(0, elements.Select(element => element.LayoutRect))).Sized(200, 250);
        var layer = screen.Screen.Layer(ScreenLayer.Dialogs);
        layer.Widgets.Add(view);
        new AnimatorController(view, Project.Current.Loop.Routines).Init(elements);
        screen.Until(() => told.Count == 3, "the list has its place");
        // The view now reaches from 160 to 410, so the fifth element shows just ten pixels and
        // still counts.
        view.Offset = 160;
        screen.Until(() => told.Count == 5, "two more are seen");
        view.Offset = 0;
        screen.Frames(5);
        // Scrolling back wakes nobody twice, and the sixth, which was never in view, stays silent.
        Assert.Equal([0, 1, 2, 3, 4], told);
        layer.Widgets.Remove(view);
    });

    private sealed class Element(Action animate) : IAnimatableElement
    {
        /// <summary>
        /// Created once, so the column and the animator look at the same widget.
        /// </summary>
        public Myra.Graphics2D.UI.Widget LayoutRect { get; } = new Bar(0).Sized(100, 100);
        public void Animate() => animate();
    }

    /// <summary>
    /// Walks the tree depth first and yields a child before its own descendants, so the results
    /// follow layout order. Children of another type become null and are dropped by OfType; the
    /// starting widget isn't included.
    /// </summary>
    private static IEnumerable<T> Find<T>(Myra.Graphics2D.UI.Widget widget) where T : class =>
        widget.GetChildren().SelectMany(child => Find<T>(child).Prepend(child as T)).OfType<T>();

    private static (DelayCounter Counter, List<string> Told, Action<int> Advance) Make()
    {
        // Errors are thrown on, so a failure inside a routine fails the test.
        var loop = new GameLoop(error => throw error);
        var (counter, told) = (new DelayCounter(loop.Routines), new List<string>());
        counter.OnTick += value => told.Add(value.ToString(CultureInfo.InvariantCulture));
        return (counter, told, steps => { for (var i = 0; i < steps; i++) loop.Advance(TimeSpan.FromMilliseconds(20)); });
    }
}
