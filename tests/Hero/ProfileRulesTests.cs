/*
 * Checks the rules behind the profile without a screen: when an army counts as weak, how a divided
 * troop's shares are rounded, and which thresholds belong to a level. The army rule runs on a
 * PlayedHero made from JSON and changed by a pushed event, while the other two call static
 * methods.
 */
using Player;
using QMSkills;
using Tests.State;
using UI.Profile;
using UI.Troops;

namespace Tests.Hero;

/// <summary>What the profile makes of the hero's numbers.</summary>
public class ProfileRulesTests
{
    [Theory]
    [InlineData(100, 75, true)]
    [InlineData(100, 76, false)]
    [InlineData(0, 0, false)] // nobody to lead, nothing to advise
    public void A_weak_army_is_pointed_out_until_it_has_grown(int leadership, int taken, bool isLow)
    {
        using var hero = new PlayedHero($$$"""{"skills":{"leadership":{{{leadership}}},"army-size":4},"subordination":10}""");
        var room = new TroopRoom(hero.Get<IHeroArmy>(), hero.Get<IHeroSkills>(), hero.Get<ITroopFactory>());
        var army = new UI.Profile.HeroArmy(hero.Get<IHeroArmy>(), hero.Get<IHeroSkills>(), room, new(hero.Get<IHeroArmy>(), room));
        // The hero starts with 10 taken, which is low for a leadership of 100 and gives one piece
        // of news; with nobody to lead there is none.
        Assert.Equal(leadership > 0 ? 1 : 0, army.News.Count);
        hero.Push("HeroEvents.SubordinationUpdated", $$"""{"subordination":{{taken}}}""");
        // The hint is worked out anew here, after the push: 75 of 100 is still low, 76 is not.
        army.UpdateHint();
        Assert.Equal((isLow, !isLow, isLow ? 1 : 0), (army.IsLowArmy, army.News.IsGoodState, army.News.Count));
    }

    /// <summary>
    /// The left share belongs to those who stay: if 1 of 8 moves, 87.5 becomes 88% and 12.5 becomes
    /// 12%, so the sum remains 100.
    /// </summary>
    [Theory]
    [InlineData(1, 3, "67%", "33%")]
    [InlineData(1, 8, "88%", "12%")] // halves go to the even number
    [InlineData(1, 2, "50%", "50%")]
    public void Both_parts_of_a_troop_have_their_share(int moving, int all, string left, string right) =>
        Assert.Equal((left, right), DivideArmyForm.GetShares(moving, all));

    /// <summary>
    /// The first threshold grows by 100 a level. Levels out of range take the nearest end: 0 gets
    /// 1800, the step for level 1, and 61 gets the same as 60.
    /// </summary>
    [Theory]
    [InlineData(9, 2600, 4712)]
    [InlineData(10, 2700, 6924)]
    [InlineData(59, 7600, 31280)]
    [InlineData(60, 7700, 33044)]
    [InlineData(61, 7700, 33044)]
    [InlineData(0, 1800, 3912)]
    public void Each_level_has_its_measure(int level, int first, int last)
    {
        var thresholds = CharacteristicsDB.GetThresholds(level);
        Assert.Equal((7, first, last), (thresholds.Count, thresholds[0], thresholds[^1]));
    }
}
