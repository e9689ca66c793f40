/*
 * Builds small trees of badges by hand and checks how counts, pulses and the good or bad state of
 * a child reach its parents. The last test stands apart and checks how prices are shortened. No
 * screen is needed, as the badges answer directly when asked.
 */
namespace Tests.Ui;

public class BadgeTests
{
    [Fact]
    public void News_rise_to_the_root_and_leave_with_their_badge()
    {
        var (menu, tab, a, b) = (new Badge(BadgePulse.WhenItGrows), new Badge(BadgePulse.WhenItAppears), new Badge(), new Badge());
        var (grown, appeared) = (0, 0);
        menu.OnPulse += () => grown++;
        tab.OnPulse += () => appeared++;
        menu.AddChild(tab);
        tab.AddChild(a);
        tab.AddChild(b);
        (a.Count, b.Count) = (2, 3);
        // The menu pulses for both rises, 0 to 2 and 2 to 5; the tab pulses just for the first,
        // from nothing to something.
        Assert.Equal((5, 2, 1), (menu.GetTotalCount(true), grown, appeared));
        a.SetActive(false);
        // An inactive badge leaves its parents' total but keeps its own.
        Assert.Equal((3, 2), (menu.GetTotalCount(true), a.GetTotalCount(true)));
        a.Count = 4;
        // Setting a count brings the inactive badge back: 4 + 3 = 7, one more rise for the menu.
        Assert.Equal((7, 3, 1), (menu.GetTotalCount(true), grown, appeared));

        var told = 0;
        b.OnValueUpdated += _ => told++;
        tab.RemoveChild(b);
        b.Count = 9;
        // The removed badge still tells its own listeners, while the menu keeps the 4 of its
        // remaining child.
        Assert.Equal((4, 1), (menu.GetTotalCount(true), told));
    }

    [Fact]
    public void Bad_news_colour_all_above_them_but_only_when_there_are_some()
    {
        var (menu, tab, item) = (new Badge(), new Badge(), new Badge());
        menu.AddChild(tab);
        tab.AddChild(item);
        item.SetState(false);
        Assert.True(menu.IsGoodState);
        item.Count = 1;
        Assert.False(menu.IsGoodState);
        tab.RemoveChild(item);
        Assert.True(menu.IsGoodState);
    }

    [Fact]
    public void A_reserve_stands_for_what_is_not_loaded_yet()
    {
        var contacts = new LoadableContentBadge { PreloadedReserve = 3 };
        contacts.AddChild(new Badge { Count = 1 }, wasReserved: true);
        // The reserved child takes its one out of the reserve, so the total stays 1 + 2 = 3.
        Assert.Equal((3, 2), (contacts.GetTotalCount(true), contacts.PreloadedReserve));
    }

    /// <summary>
    /// Thousands are cut off, not rounded: 15,999 becomes 15k. Negative prices stay whole.
    /// </summary>
    [Theory]
    [InlineData(9_999, "9,999")]
    [InlineData(15_999, "15k")]
    [InlineData(1_234_567, "1,234k")]
    [InlineData(-20_000, "-20,000")]
    public void Prices_are_shortened_from_ten_thousand_on(long value, string text)
    {
        using var project = new TestProject();
        Assert.Equal(text, ResourceHolderFormat.Format(ResourceHolderFormats.ShortenedPrice, value));
    }
}
