/*
 * Times two acts in the storage window while it holds 1,000 things, 100 in each of ten cities: a
 * search and a change of city. PropertyMeasure.Read fills and opens the window and turns it to
 * City9, then times five rounds, each one the subclass's Act followed by screen.Frames.
 */
using System.Diagnostics;
using Property;
using Tests.Inventory;
using UI;

namespace Tests.Bench;

/// <summary>A thousand things in ten cities.</summary>
public abstract class PropertyMeasure(string what) : HudMeasure(what, 100, "ms")
{
    protected abstract void Act(PropertyDialog window, int round);

    protected override double Read(TestScreen screen)
    {
        var window = UIManager.GetComponent<PropertyDialog>()!;
        for (var i = 0; i < 10; i++) PropertyTests.Far(window, $"land/City{i}", 100);
        UIManager.Push("property");
        screen.Until(() => window.Selected != null, "the bag is shown");
        window.SelectStorage("land/City9");
        screen.Until(() => window.Selected != null, "the server has told how large storages are");
        var round = 0;
        return Best.Of(5, () =>
        {
            var start = Stopwatch.GetTimestamp();
            Act(window, round++);
            screen.Frames();
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        });
    }
}

public sealed class PropertySearching() : PropertyMeasure("a search in 1,000 things shows its first screen")
{
    protected override void Act(PropertyDialog window, int round)
    {
        window.StartSearch();
        window.Search.StartItemsSearch(default);
    }
}

public sealed class PropertyMoving() : PropertyMeasure("another city's things are shown")
{
    /// <summary>
    /// The round counts up from 0, so five rounds visit City0 to City4; none of these is City9,
    /// where Read left the window.
    /// </summary>
    protected override void Act(PropertyDialog window, int round) => window.SelectStorage($"land/City{round}");
}
