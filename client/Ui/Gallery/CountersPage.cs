/*
 * Shows a hero's skills as comparison bars, as sliders that grow and as circles of change. Grow
 * starts the sliders and the animated circle together, once while the page is built and again at
 * each click of the button; the other two circles stay as they were set.
 */
using Engine.Widgets;
using static Engine.Widgets.Ui;
using static Quillmere.Gallery.GalleryScene;

namespace Quillmere.Gallery;

/// <summary>A hero in numbers: against others of its level, and growing.</summary>
internal static class CountersPage
{
    public static Widget Make()
    {
        var routines = Engine.Project.Current.Loop.Routines;
        var skills = new Dictionary<string, long> { ["strength"] = 1340, ["stamina"] = 620, ["intellect"] = 410, ["resistance"] = 580, ["leadership"] = 1500 };
        var bars = new UI.CharacteristicBars();
        bars.FillProgressBars(1, skills, 1120);
        // One slider for each key, in the dictionary's order. Grow relies on this when it pairs
        // sliders and values by position.
        UI.HeroStatSlider[] stats = [.. skills.Keys.Select(id => new UI.HeroStatSlider(id))];
        var gain = Text("+0", TextStyle.Count);
        var circle = new UI.CircleDeltaBar(110) { Middle = gain };
        var animator = new UI.CircleInfoAnimator(gain, circle, routines);
        Grow();
        return Window(Sample("Growing", "Рост"), Columns(26, bars, Column(12,
            Column(8, stats),
            Row(16, circle, Still(.7f, -.25f), Still(.3f, .4f)),
            Button(Sample("Once more", "Ещё раз"), Grow).Named("gallery.grow")))).At(Spot.Middle);

        void Grow()
        {
            foreach (var (stat, value) in stats.Zip(skills.Values))
            {
                // Each stat starts 60 below its value, so strength goes from 1280 to 1340.
                stat.UpdateStat(1600, value - 60, value);
                stat.Animate();
            }
            animator.Animate("+", 20, 32, 40);
        }
    }

    private static UI.CircleDeltaBar Still(float value, float delta)
    {
        var bar = new UI.CircleDeltaBar(110);
        bar.Init(value, delta);
        return bar;
    }
}
