/*
 * Checks which talents a hero may learn, how their cards are ordered and chosen, and what the
 * badges count. Talent writes one talent as JSON; Arrange feeds a list of them to the hero's
 * talent manager and builds a TalentSelector on top, with no screen involved. The tests then
 * change the hero or the selection and read the cards. The last one measures the time of an update
 * with many cards.
 */
using System.Diagnostics;
using Player;
using Skills;
using Tests.State;
using UI.Talents;

namespace Tests.Hero;

/// <summary>What the hero may learn, and why not.</summary>
public class TalentRulesTests
{
    /// <summary>
    /// Talents with the same group share one card. Three dollar signs leave the JSON braces as they
    /// are, and an empty requirement becomes an empty list. The price is 100 gold throughout, which
    /// the tests' purses are measured against.
    /// </summary>
    private static string Talent(string id, string group, string requires = "", int level = 1, int priority = 1, string tag = "skill", string type = "skill") =>
        $$$"""
        {"id":"{{{id}}}","groupId":"{{{group}}}","tag":"{{{tag}}}","typeId":"{{{type}}}","level":{{{level}}},"priority":{{{priority}}},
        "requirements":{{{(requires == "" ? "[]" : $"[\"{requires}\"]")}}},"price":{"resourceId":"gold","count":100}}
        """;

    /// <summary>
    /// The tree has to be parsed before ArrangeTalents makes cards of it; the selector is handed
    /// out with its cards in place.
    /// </summary>
    private static TalentSelector Arrange(PlayedHero hero, params IEnumerable<string> talents)
    {
        hero.Get<ITalentManager>().ParseTree($$"""{"talents":[{{string.Join(',', talents)}}]}""");
        var selector = new TalentSelector(hero.Get<ITalentManager>(),
            new(hero.Get<IHeroStateHolder>(), hero.Get<IHeroResources>(), hero.Get<IHeroTalents>()));
        selector.ArrangeTalents();
        return selector;
    }

    /// <summary>
    /// The card speaks for the next talent of group a. With a-1 known that is a-2, which needs
    /// level 10 and b-1: at level 9 without gold or b-1 the level is named first, at level 10 the
    /// missing b-1. With 99 gold there is no warning, yet the talent is not available.
    /// </summary>
    [Theory]
    [InlineData(1, 100, "", "", true)]
    [InlineData(2, 99, "", "", false)] // the price has a warning of its own
    [InlineData(9, 0, "a-1", "level 10", false)]
    [InlineData(10, 100, "a-1", "First learn", false)]
    [InlineData(10, 100, "a-1 b-1", "", true)]
    [InlineData(10, 100, "a-1 b-1 a-2", "all there is", false)]
    public void What_stands_in_the_way_is_told_in_order(int level, int gold, string learned, string warning, bool isAvailable)
    {
        var known = string.Join(',', learned.Split(' ').Select(id => $"\"{id}\""));
        using var hero = new PlayedHero($$"""{"level":{{level}},"resources":[{"id":"gold","count":{{gold}}}],"talents":[{{known}}]}""");
        var selector = Arrange(hero, Talent("a-1", "a"), Talent("a-2", "a", "b-1", 10), Talent("b-1", "b", priority: 2));
        // Group a has priority 1 and b has 2, so the first card is a.
        var card = selector.Cards[0];
        Assert.Equal(("a", isAvailable ? 1 : 0), (card.talentGroup.Id, card.Badge.Count));
        if (warning == "") Assert.Equal("", card.GetNotAvailableWarning());
        else Assert.Contains(warning, card.GetNotAvailableWarning());
    }

    [Fact]
    public void Cards_stand_by_priority_and_what_has_no_chain_has_none()
    {
        using var hero = new PlayedHero("""{"level":5}""");
        var selector = Arrange(hero, Talent("x-1", "x", priority: 5), Talent("y-1", "y", tag: "ability"), Talent("z-1", "z", priority: 1, type: "unit"));
        Assert.Equal(["z", "x"], selector.Cards.Select(card => card.talentGroup.Id));
        // No card passes this filter, but the chosen one stays chosen although it is hidden.
        selector.FilterTalents(TalentType.Spell);
        Assert.Equal((0, "z"), (selector.Cards.Count, selector.Selected!.talentGroup.Id));
        // No group has this name, so the choice stays where it was.
        selector.SelectTalent("Bag");
        Assert.Equal("z", selector.Selected.talentGroup.Id);
        selector.SelectTalent("x"); // the filter would hide it
        // Choosing a hidden card lifts the filter, so both cards are back.
        Assert.Equal((2, "x"), (selector.Cards.Count, selector.Selected.talentGroup.Id));
    }

    [Fact]
    public void A_badge_leads_to_what_can_be_learned_until_it_was_seen()
    {
        using var hero = new PlayedHero("""{"level":5,"resources":[{"id":"gold","count":100}]}""");
        var selector = Arrange(hero, Talent("a-1", "a", level: 9), Talent("b-1", "b", priority: 2));
        // The hero is at level 5: a needs 9 and gets no badge, while b can be learned and paid
        // for.
        selector.SelectNews();
        Assert.Equal("b", selector.Selected!.talentGroup.Id);
        selector.MarkBadgesAsInactive();
        selector.SelectNews();
        // Without badges there is no news to lead to, and the choice falls on the first card.
        Assert.Equal((0, "a"), (selector.News.GetTotalCount(true), selector.Selected.talentGroup.Id));
    }

    [Fact]
    public void The_way_of_a_talent_shows_where_its_tiers_begin()
    {
        using var hero = new PlayedHero("{}");
        // Makes one chain of 30, each talent requiring the one before it, with tiers at 7 and 13.
        // A tier's place is the share of the chain that lies before it, hence 6 and 12 of 30.
        var selector = Arrange(hero, Enumerable.Range(1, 30).Select(i =>
            Talent($"a-{i}", "a", i == 1 ? "" : $"a-{i - 1}", tag: i is 7 or 13 ? "tier" : "skill")));
        var talents = selector.Cards[0].talentGroup;
        Assert.Equal([6 / 30f, 12 / 30f], talents.GetTalentSequence(TalentTag.Tier).Select(tier => TierSlider.GetPlace(talents, tier)));
        // A skill grows on through its tiers.
        Assert.Equal(30, TalentProgressBar.GetLastLevel(talents));
    }

    [Fact]
    public void A_hundred_cards_follow_each_change_of_the_purse()
    {
        using var hero = new PlayedHero("""{"level":60,"resources":[{"id":"gold","count":1}]}""");
        // Makes 100 groups of 30 in a chain: i = 31 becomes g1-1, which requires g1-0.
        var selector = Arrange(hero, Enumerable.Range(0, 3000).Select(i =>
            Talent($"g{i / 30}-{i % 30}", $"g{i / 30}", i % 30 == 0 ? "" : $"g{i / 30}-{i % 30 - 1}")));
        hero.Get<IHeroResources>().UpdateResource("gold", 100);
        selector.TalentUpdated();
        // The purse rose from 1 to 100, the price of one talent. Each card is judged by itself
        // against the whole purse, so all 100 have a badge although the gold pays for one.
        Assert.Equal(100, selector.News.GetTotalCount(true));
        // Takes the fastest of 20 runs, because a pause of the machine can lengthen a single run
        // but not shorten it.
        var best = Enumerable.Range(0, 20).Min(_ =>
        {
            var start = Stopwatch.GetTimestamp();
            selector.TalentUpdated();
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        });
        Assert.InRange(best, 0, 2);
        TestContext.Current.TestOutputHelper?.WriteLine($"{best:0.000} ms");
    }
}
