/*
 * Checks small helpers one by one: a ring of the last items, a cursor over made items, a singleton
 * component, a pool, and the making and reading of short texts. The tests share no state of their
 * own; only the singleton needs a project to live in.
 */
using System.Globalization;
using Microsoft.Xna.Framework;

namespace Tests.Shell;

public class UtilitiesTests
{
    [Fact]
    public void A_ring_keeps_the_last_items_in_order()
    {
        // Five items meet room for three, so 1 and 2 fall out and the oldest that is left comes
        // first.
        var ring = new CircularPool<int>(Enumerable.Range(1, 5), 3);
        Assert.Equal([3, 4, 5], ring);
        ring.AddItem(6);
        Assert.Equal([4, 5, 6], ring);
        ring.Clear();
        Assert.Empty(ring);
        ring.AddItem(7);
        ring.AddItem(8);
        Assert.Equal([7, 8], ring);
    }

    [Fact]
    public void A_cursor_goes_round_its_ring_and_tells_when_it_begins_anew()
    {
        var ring = new CircularBuffer<int>(3, i => i * 10);
        var rounds = 0;
        ring.EndReached += () => rounds++;
        Assert.Empty(ring.GetItems());
        Assert.Equal([0, 10], new[] { ring.Next(), ring.Next() });
        Assert.Equal([0, 10], ring.GetStraight());
        // The third and fourth calls give 20 and 0: the step back to the start raises EndReached
        // once. GetStraight ends with the item given last, hence 10, 20, 0.
        Assert.Equal([20, 0], new[] { ring.Next(), ring.Next() });
        Assert.Equal(1, rounds);
        Assert.Equal([10, 20, 0], ring.GetStraight());
    }

    [Fact]
    public void A_lasting_component_is_made_once_and_never_after_its_end()
    {
        using var project = new global::Engine.Project(_ => { });
        var one = Lasting.Instance;
        Assert.NotNull(one);
        Assert.Same(one, Lasting.Instance);
        one.Object.Destroy();
        Assert.Null(Lasting.Instance);
        // The end holds for one project only: a new project makes a new instance.
        using var other = new global::Engine.Project(_ => { });
        Assert.NotNull(Lasting.Instance);
    }

    private sealed class Lasting : Singleton<Lasting>;

    [Fact]
    public void Hidden_items_are_used_again_before_new_ones_are_made()
    {
        var shown = new HashSet<int>();
        var made = 0;
        // Assigning to the discard turns the conditional into a statement, so one lambda both adds
        // and removes.
        var pool = new ReusePool<int>(() => ++made, 2, (item, isShown) => _ = isShown ? shown.Add(item) : shown.Remove(item));
        Assert.Equal([1, 2, 3], new[] { pool.GetItem(), pool.GetItem(), pool.GetItem() });
        pool.Clear();
        Assert.Empty(shown);
        // Clear has hidden 1, 2 and 3; the next call shows 1 again, and the count of made items
        // stays at 3.
        Assert.Equal(1, pool.GetItem());
        Assert.Equal([1], shown);
        Assert.Equal(3, made);
        Assert.Equal([1], pool.Items);
    }

    [Theory]
    [InlineData("private:u:h", "private", "u", "h")]
    [InlineData("private:u", "private", "u", "")]
    [InlineData("region:", "region", "", "")]
    [InlineData("clan", "clan", "", "")]
    public void Chat_ids_fall_into_their_parts(string id, string kind, string user, string hero)
    {
        // Parts that the id lacks come out as empty strings, not as null.
        Assert.Equal(kind, Parser.ParseChatId(id, out var foundUser, out var foundHero));
        Assert.Equal((user, hero), (foundUser, foundHero));
    }

    [Theory]
    [InlineData("en-US", "<sprite name=gold><color=red>12,345</color>")]
    [InlineData("ru-RU", "<sprite name=gold><color=red>12\u00A0345</color>")]
    public void A_price_too_high_is_red(string culture, string expected)
    {
        // The separator of thousands follows the current culture: a comma in one, a no-break space
        // in the other.
        CultureInfo.CurrentCulture = new(culture);
        Assert.Equal(expected, ResourceUtils.GetPriceFormat("gold", 12345, isEnough: false));
        Assert.Equal("#FF0000", Color.Red.ToHexString());
    }
}
