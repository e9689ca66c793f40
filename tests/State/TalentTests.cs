/*
 * Checks how a talent tree is parsed, put in order and cut into tiers, and how talents and skills
 * are shown to the player. Talent and Tree build the JSON that ParseTree takes; the tests then
 * question the ITalentManager of a fresh PlayedHero. What the hero has learned is passed in as a
 * predicate, or comes from the profile and the TalentsAdded event through IHeroTalents. The last
 * test needs no hero, only a TestProject, which fixes the language of the text.
 */
using Player;
using QMSkills;
using Skills;

namespace Tests.State;

public class TalentTests
{
    /// <summary>
    /// Two dollar signs keep single braces as plain JSON, and only double ones are filled in.
    /// Without requires the requirements are an empty array, which marks the beginning of a chain.
    /// </summary>
    private static string Talent(string id, string tag = "skill", string? requires = null, string group = "archer") =>
        $$"""{"id":"{{id}}","groupId":"{{group}}","tag":"{{tag}}","typeId":"unit","requirements":[{{(requires == null ? "" : $"\"{requires}\"")}}]}""";

    private static string Tree(params string[] talents) => $$"""{"talents":[{{string.Join(',', talents)}}]}""";

    [Fact]
    public void A_chain_is_cut_into_tiers()
    {
        using var hero = new PlayedHero();
        var talents = hero.Get<ITalentManager>();
        talents.ParseTree(Tree(
            Talent("a"), Talent("b", requires: "a"), Talent("c", requires: "b"), Talent("t1", "tier", "c"),
            Talent("d", requires: "t1"), Talent("e", requires: "d"), Talent("t2", "tier", "e"),
            Talent("f", requires: "t2"), Talent("x", "ability", group: "magic")));

        (int, int, int) Progress(string learned) => (talents.GetTalentGroup("archer")!.GetCurrentTier(learned.Contains), Of(learned).Item1, Of(learned).Item2);
        // Splits into whole ids, while Progress hands string.Contains to GetCurrentTier and so
        // matches parts of the text. Both agree only as long as no id used here is contained in
        // another.
        IntIntTuple Of(string learned) => talents.GetTalentGroup("archer")!.GetProgressionIndexes(id => learned.Split(' ').Contains(id));
        // The last number is the steps up to and including the next tier talent: a, b, c, t1 make
        // 4; d, e, t2 make 3; after t2 none follows, hence 0. The middle one is the place of the
        // last talent learned, -1 for none. It starts at 0 with "a", and again with each tier
        // talent, so "d" and "f" both give 1.
        Assert.Equal((0, -1, 4), Progress(""));
        Assert.Equal((0, 1, 4), Progress("a b"));
        Assert.Equal((1, 1, 3), Progress("a b c t1 d"));
        Assert.Equal((2, 1, 0), Progress("a b c t1 d e t2 f"));
        Assert.Equal(new(1, 4), talents.GetUnitTierAndProgression("archer", 5));
        Assert.Equal((2, 0), (talents.TalentCount, talents.GetTalentGroup("magic")!.GetTalentCount()));
        // The tier talents come after the others in this list, although they stand in the middle
        // of the chain.
        Assert.Equal(["t1", "t2"], talents.GetUnitsTalents().TakeLast(2));
        Assert.Equal("units/archer", talents.GetTalent("f")!.Image.Name);
    }

    [Fact]
    public void One_tier_talent_makes_no_tiers_and_a_chain_without_a_beginning_stays_as_it_came()
    {
        using var hero = new PlayedHero();
        var talents = hero.Get<ITalentManager>();
        talents.ParseTree(Tree(Talent("b", requires: "a"), Talent("a"), Talent("t", "tier", "b"), Talent("second"),
            Talent("y", requires: "x", group: "loop"), Talent("x", requires: "y", group: "loop")));
        // The order follows the requirements, not the JSON, where "b" comes before "a". "second"
        // is another beginning without a successor and is left out.
        Assert.Equal(["a", "b", "t"], talents.GetTalentGroup("archer")!.GetTalentSequence(TalentTag.Skill).Select(t => t.id));
        // "x" and "y" require each other, so there is no beginning to start from and the order of
        // the JSON is kept.
        Assert.Equal(["y", "x"], talents.GetTalentGroup("loop")!.GetTalentSequence(TalentTag.Skill).Select(t => t.id));
        Assert.Equal(-1, talents.GetTalentGroup("archer")!.GetCurrentTier(_ => false));
    }

    [Theory]
    [InlineData("archer", "spider", "units/archer")]
    [InlineData("newcomer", "spider", "units/spider")] // only the server knows it
    [InlineData("newcomer", "", "units/newcomer")]
    public void Talents_look_like_what_they_improve(string group, string image, string picture)
    {
        using var hero = new PlayedHero();
        // Neither tag nor requirements are given, so parsing has to cope without them. The picture
        // of a known group wins over imageId; for an unknown group imageId is used, and if that is
        // empty, the group's own name.
        hero.Get<ITalentManager>().ParseTree(Tree($$"""{"id":"a","groupId":"{{group}}","typeId":"unit","imageId":"{{image}}"}"""));
        Assert.Equal(picture, hero.Get<ITalentManager>().GetTalent("a")!.Image.Name);
    }

    /// <summary>
    /// The rows fit (level - 1) / 6 and (level - 1) % 6: 13 gives 12 / 6 = 2 and 0 stars. For level
    /// 0, C# division cuts -1 / 6 to 0 while the remainder stays -1, which stands for no star.
    /// </summary>
    [Theory]
    [InlineData(0, 0, -1)]
    [InlineData(6, 0, 5)]
    [InlineData(7, 1, 0)]
    [InlineData(13, 2, 0)]
    public void Six_levels_make_a_tier(int level, int tier, int stars)
    {
        using var hero = new PlayedHero();
        Assert.Equal((tier, stars), (hero.Get<ITalentManager>().GetTier(level), hero.Get<ITalentManager>().GetStarsCount(level)));
    }

    [Fact]
    public void What_a_talent_needs_is_named()
    {
        using var hero = new PlayedHero("""{"talents":["a"]}""");
        I18N.Instance.SetServerStrings("skilltree.talents.name.archer=Archery");
        var talents = hero.Get<ITalentManager>();
        talents.ParseTree(Tree(Talent("a"), Talent("b", requires: "a"), Talent("c", requires: "b")));
        var (known, last) = (hero.Get<IHeroTalents>(), talents.GetTalent("c")!);
        // "c" needs "b", which the hero lacks. The name given is that of the group, looked up with
        // "archer", not that of the talent "b".
        Assert.Equal((false, "Archery"), (known.IsTalentAvailable(last), known.GetTalentRequiermentName(last)));
        // The same talent twice in one event must do no harm.
        hero.Push("HeroEvents.TalentsAdded", """{"talents":["b","b"]}""");
        Assert.Equal((true, ""), (known.IsTalentAvailable(last), known.GetTalentRequiermentName(last)));
    }

    [Fact]
    public void Skills_are_told_line_by_line()
    {
        using var project = new TestProject();
        // The fee is shown as its distance from 100: 100 - 120 = -20%. Mana is too large for an
        // int. Of the skills not given, Leadership is still shown with 0, while Crafting is left
        // out.
        var text = SkillsManager.FormatSkills(new Dictionary<string, long> { ["strength"] = 12, ["crystal-market-fee"] = 120, ["max-mana"] = 5_000_000_000 });
        Assert.StartsWith("<sprite=\"hero_options\" name=\"strength\"> Strength: 12\r\n", text);
        Assert.Contains("Leadership: 0\r\n\n", text);
        Assert.Contains("Mana: 5000000000\r\n", text);
        Assert.Contains("for crystals: -20%\r\n", text);
        Assert.DoesNotContain("Crafting", text);
        Assert.Equal("", SkillsManager.GetSkillValue(SKILLS.DIPLOMACY, "diplomacy", 7));
    }
}
