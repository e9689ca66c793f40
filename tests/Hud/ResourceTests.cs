/*
 * Compares what three widgets show with what they are given: a row of resource slots, a price and
 * a storage gauge. Read gathers the visible labels of a widget as pairs of text and colour for the
 * first two tests, and as texts alone for the third. The slot test also has a played hero, whose
 * pushed events change the stock while the slots observe it.
 */
using Engine.Painting;
using Engine.Widgets;
using Player;
using Tests.State;
using UI;

namespace Tests.Hud;

/// <summary>Amounts as the screens show them.</summary>
public class ResourceTests
{
    /// <summary>
    /// A label counts when it is visible itself and its grandparent is not hidden; a label without
    /// a grandparent counts too.
    /// </summary>
    private static (string Text, uint? Colour)[] Read(Pile widget) =>
        [.. widget.GetChildren(true).OfType<RichLabel>().Where(l => l.Visible && l.Parent.Parent?.Visible != false).Select(l => (l.Text, l.Colour))];

    [Fact]
    public void Amounts_are_short_and_red_when_the_hero_has_less() => TestScreen.Run(_ =>
    {
        using var hero = new PlayedHero("""{"resources":[{"id":"gold","count":12000},{"id":"wood","count":5}]}""");
        var slots = new ResourceSlots(hero.Get<IHeroResources>());
        slots.Init(new("gold", 12_000), new("crystal", 1));
        // The hero has 12,000 of 12,000 gold, so its colour stays null, but no crystal at all, so
        // the 1 is red.
        Assert.Equal([("12k", null), ("1", Tone.Bad)], Read(slots));

        slots.UpdateWith(new("wood", 5));
        Assert.Equal(["gold", "crystal", "wood"], slots.Shown);
        // Gold already has its slot, so nothing is added, and the wood of the update before goes.
        slots.UpdateWith(new("gold", 1));
        Assert.Equal(["gold", "crystal"], slots.Shown);

        // Pushed counts are differences: 12,000 - 11,000 leaves 1,000.
        using (slots.ObservePlayer(hero.Get<IResourcesController>()))
            hero.Push("HeroEvents.ResourcesUpdated", """{"resources":[{"id":"gold","count":-11000}]}""");
        Assert.Equal([("1,000", null), ("0", Tone.Bad)], Read(slots));
        // Observing has ended, so the slot keeps its old text.
        hero.Push("HeroEvents.ResourcesUpdated", """{"resources":[{"id":"gold","count":-500}]}""");
        Assert.Equal("1,000", Read(slots)[0].Text);
    });

    [Fact]
    public void A_price_is_one_text_in_the_colour_of_its_state()
    {
        using var project = new TestProject();
        var price = new MultiStateResourceHolder();
        price.Init("gold", 15_999, isHighlighted: true);
        // Shortening cuts off and does not round: 15,999 gives 15k.
        Assert.Equal(("<sprite name=gold> 15k", Tone.Bad), Read(price).Single());
        price.Init("", 0, ResourceHolderStates.Normal);
        Assert.Equal(("0", null), Read(price).Single());
    }

    /// <summary>
    /// Filled includes what is reserved: (30 + 10) / 100 = .4. A capacity of 0 means no limit and
    /// leaves both shares at 0.
    /// </summary>
    [Theory]
    [InlineData(30L, 10L, 100L, .1f, .4f, "×30 100 Available: 30 Reserved: 10")]
    [InlineData(2500L, null, 0L, 0f, 0f, "×2,500 no limit Available: 2k")]
    public void A_storage_tells_what_is_free(long count, long? block, long cap, float reserved, float filled, string texts)
    {
        using var project = new TestProject();
        var info = new ResourceInfo();
        info.Show(count, block, cap);
        Assert.Equal(reserved, info.Shares.Reserved);
        Assert.Equal(filled, info.Shares.Filled, .001f);
        Assert.Equal(texts, string.Join(' ', Read(info).Select(l => l.Text).Where(t => t != "")));
    }
}
