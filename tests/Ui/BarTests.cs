/*
 * Covers three kinds of bar: one whose bounds move each other, one that fills anew for each grade,
 * and a slider set by buttons. The first two are checked as plain objects, while the third needs a
 * running screen, because holding a button depends on frames passing.
 */
using Engine.Widgets;
using UI;

namespace Tests.Ui;

public class BarTests
{
    [Fact]
    public void Bounds_push_each_other_along()
    {
        var bar = new QMSlider(0) { MaxValue = 0 };
        bar.FillerValue = 0;
        // The lower bound gives way to -1, so the range stays one wide and 0 is its full end.
        Assert.Equal((-1, 1), (bar.MinValue, bar.Share));
        bar.MinValue = 5;
        (bar.FillerValue, bar.OverheadValue) = (5.25f, 9);
        // The minimum of 5 pushes the maximum to 6. The filler stands at .25 of that range, and
        // the overhead of 9 is held at 6.
        Assert.Equal((6, .25f, 1, 6), (bar.MaxValue, bar.Share, bar.Beyond, bar.OverheadValue));
    }

    /// <summary>
    /// With bounds .25, .5 and 1, the value .4 lies (.4 - .25) / .25 = .6 into the second grade. A
    /// value on a bound opens the next grade, and below the first bound the bar stays empty.
    /// </summary>
    [Theory]
    [InlineData(.4f, .6f, 2)]
    [InlineData(.5f, 0, 3)]
    [InlineData(1, 1, 3)]
    [InlineData(.1f, 0, 1)]
    public void Each_grade_fills_the_bar_anew(float value, float share, uint colour)
    {
        var bar = new KoreanSlider([7, 8, 9]);
        bar.value = value;
        // Without grades the value stays 0, whatever was set.
        Assert.Equal(0, bar.value);
        bar.Init([new(.25f, 1), new(.5f, 2), new(1, 3)]);
        bar.value = value;
        Assert.Equal((share, colour), (bar.value, bar.Colour), (a, b) => MathF.Abs(a.Item1 - b.Item1) < .001f && a.Item2 == b.Item2);
    }

    [Fact]
    public void A_number_is_chosen_by_knob_and_buttons() => TestScreen.Run(screen =>
    {
        using var game = new TestProject();
        screen.Play(Project.Current);
        var slider = new UsefullSlider { MaxValue = 10 };
        var told = new List<float>();
        slider.Changed += told.Add;
        screen.Screen.Layer(ScreenLayer.Hud).Widgets.Add(slider);
        screen.Frames();
        Assert.False(screen.Get<GameButton>("slider.minus").Enabled);

        // At once, again after 0.3 seconds, then ever faster; at the most the button gives up by itself.
        var plus = TestScreen.Centre(screen.Get<GameButton>("slider.plus"));
        screen.Hold(plus, () =>
        {
            // Twelve frames end before the first repeat, eighteen after it.
            screen.Frames(12);
            Assert.Equal(1, slider.value);
            screen.Frames(6);
            Assert.Equal(2, slider.value);
            screen.Frames(200);
        });
        // Every step is told once, and nothing more after 10 although the button is still held.
        Assert.Equal(Enumerable.Range(1, 10).Select(i => (float)i), told);
        Assert.True(screen.Shows("(10/10)") && !screen.Get<GameButton>("slider.plus").Enabled);
        Assert.Equal(0, screen.Get<GameButton>("slider.plus").Content!.Top);

        slider.MinValue = 2;
        slider.value = 1;
        // A value below the minimum is raised to it, which also switches off the minus button.
        Assert.Equal((2, false), (slider.value, screen.Get<GameButton>("slider.minus").Enabled));
        slider.value = 10;
        slider.MaxValue = 4;
        slider.SetValueFormat("{0} of {2}");
        Assert.Equal(4, slider.value);
        // The format asks for an argument that isn't supplied; the slider shows an error text
        // instead of throwing.
        Assert.True(screen.Shows("ERROR"));
    });
}
