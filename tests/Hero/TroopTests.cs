/*
 * Checks the rules by which troops find a slot, are hired, are listed in the barracks and are sent
 * home from the reserve, mostly on the logic classes without a screen. Lead builds a hero from a
 * short text such as "wolf 5, , wolf 7", and Room, Recruits and Slots wrap that hero's services in
 * the class under test. The numbers follow from the skills set in Lead and the catalogue in Units.
 * The last part drives an ArmyOrder through Probe, which holds back the answers so that they can
 * come in any order.
 */
using Player;
using Skills;
using Tests.Map;
using Tests.Net;
using Tests.State;
using UI.Barracks;
using UI.Troops;

namespace Tests.Hero;

/// <summary>A hero with room for 25 points of leadership in each slot and 12 in the reserve behind it. Wolves take 3 and cost 20.</summary>
public class TroopTests
{
    /// <summary>
    /// The catalogue covers the odd cases on purpose: the ghost has no subordination, the golem
    /// costs iron, which Lead gives to nobody, and the rat has no price.
    /// </summary>
    private const string Units = """
        {"units":[{"id":"wolf","typeId":"wolf","level":1,"subordination":3,"price":[{"resourceId":"gold","count":20}]},
                  {"id":"bear","typeId":"bear","level":1,"subordination":5,"price":[{"resourceId":"gold","count":10}]},
                  {"id":"ghost","typeId":"ghost","level":1,"price":[{"resourceId":"gold","count":0}]},
                  {"id":"golem","typeId":"golem","level":1,"subordination":5,"price":[{"resourceId":"iron","count":2}]},
                  {"id":"rat","typeId":"rat","level":1,"subordination":1}]}
        """;

    /// <summary>
    /// An empty uid asks for a free slot. Seven wolves take 21 of 25 and an eighth makes 24, so
    /// they have room; a ninth would need 27. Four bears take 20 and a fifth would make exactly 25,
    /// so the next bear goes to free slot 2. Null means that no slot is left.
    /// </summary>
    [Theory]
    [InlineData("wolf 8, , wolf 7", "wolf", 2)] // to its like before a free slot
    [InlineData("wolf 8, , wolf 8", "wolf", 1)] // eight leave one point free, which is nobody's
    [InlineData("wolf 8, wolf 8, bear 1, bear 1", "wolf", null)]
    [InlineData("bear 4, wolf 1", "bear", 2)] // a slot that one more would fill to the brim counts as full
    [InlineData("wolf 1, bear 1", "", 2)]
    [InlineData("ghost 1", "ghost", 1)] // who takes no leadership has no measure
    public void Creatures_go_where_there_is_room_for_one_more(string troops, string uid, int? slot)
    {
        using var hero = Lead(troops, 0);
        Assert.Equal(slot, Slots(hero).FindArmy(uid)?.NumberSlot);
    }

    [Fact]
    public void Slots_follow_the_army_and_what_the_hero_learns()
    {
        using var hero = Lead("wolf 5, , wolf 7", 0);
        var slots = Slots(hero);
        // Five wolves fill 15 of 25 points and count as low, while seven with 21 do not.
        Assert.Equal([true, false, false, false], slots.Cards.Select(card => card.IsArmyItem && card.IsLow));
        // The search starts behind the given slot, skips empty ones and wraps round: from 0 and 1
        // it reaches 2, from 2 and 3 it comes back to 0.
        Assert.Equal([2, 2, 0, 0], Enumerable.Range(0, 4).Select(slot => slots.FindNextArmy(slot)!.NumberSlot));
        // Counts in the push are differences, so -7 empties slot 2 and the search from slot 0 ends
        // at slot 0 itself. Slot 9 has no card yet, and neither 9 nor -1 may upset the update.
        hero.Push("HeroEvents.TroopsUpdated", """{"troops":[{"slotId":2,"unitId":"wolf","count":-7},{"slotId":9,"unitId":"bear","count":1}]}""");
        slots.TroopsUpdated([2, 9, -1]);
        Assert.Equal(0, slots.FindNextArmy(0)!.NumberSlot);

        // An army size of 30 still yields ten cards. The first card must stay the same object, and
        // the bear pushed to slot 9 earlier now appears on its new card.
        hero.Push("HeroEvents.SkillsAndTalentsUpdated", """{"properties":{"skills":{"army-size":30}}}""");
        var first = slots.Cards[0];
        slots.TroopsArmyInit();
        Assert.Equal((10, first, "bear"), (slots.Cards.Count, slots.Cards[0], slots.Cards[9].Uid));
    }

    /// <summary>
    /// Five wolves leave room for three more, since eight take 24 of 25; at 20 each that is 60
    /// gold. With 50 gold only two can be paid, hence 40 and not enough. The reserve figure ignores
    /// gold: 12 / 3 gives 4 wolves for one slot, and 8 when two slots hold wolves. Zero because of
    /// a full slot still counts as enough gold, zero because of an empty purse does not.
    /// </summary>
    [Theory]
    [InlineData("wolf 5", 70, 3, 4, 60, true)]
    [InlineData("wolf 5", 50, 2, 4, 40, false)]
    [InlineData("wolf 5", 10, 0, 4, 0, false)]
    [InlineData("wolf 8, wolf 2", 999, 0, 8, 0, true)]
    [InlineData("bear 4", 10, 1, 2, 10, true)] // to the brim
    [InlineData("rat 5", 0, 20, 12, 0, true)] // without a price
    [InlineData("ghost 1", 999, 0, 0, 0, true)]
    public void A_troop_gets_as_many_as_there_is_room_and_gold_for(string troops, int gold, int count, int reserve, int price, bool isEnough)
    {
        using var hero = Lead(troops, gold);
        var state = Recruits(hero).Count(Slots(hero).Cards[0]);
        Assert.Equal((count, reserve, price, isEnough), (state.CountArmy, state.CountReserve, state.Price.value, state.IsEnoughGold));
    }

    [Fact]
    public void The_whole_army_shares_one_purse_and_takes_nobody_whom_the_hero_cannot_lead()
    {
        // Slots are served in order from one purse of 90: three wolves cost 60, the 30 left buy
        // three of the four bears that would fit, and the second wolf slot gets none. The rat's
        // slot is null because the filter rejects it. Behind them the reserve has room for 12 / 5
        // = 2 bears and, with two wolf slots, 2 * 4 = 8 wolves.
        using var hero = Lead("wolf 5, bear 1, wolf 6, rat 3", 90);
        var plan = Recruits(hero).CountAll(uid => uid != "rat");
        Assert.Equal(["wolf 3", "bear 3", "wolf 0", ""], plan.Army.Select(slot => slot == null ? "" : $"{slot.Uid} {slot.Count}"));
        Assert.Equal(["bear 2", "wolf 8"], plan.Reserve.Select(slot => $"{slot.Uid} {slot.Count}").Order());
        Assert.Equal(("gold", false, "gold 90"), (plan.Lacking, plan.IsComplete, Prices(plan)));

        // Troops whose kind is not for hire here are no more complete for that.
        Assert.False(Recruits(hero).CountAll(_ => false).IsComplete);
        // Four bears could take a fifth, but a slot that one more would fill to the brim already
        // counts as full, so this army is complete although nobody is for hire.
        using var full = Lead("wolf 8, bear 4", 90);
        Assert.True(Recruits(full).CountAll(_ => false).IsComplete);

        // The last slot can be paid for, but one before it could not.
        using var poor = Lead("wolf 1, bear 3", 30);
        Assert.Equal("gold", Recruits(poor).CountAll(_ => true).Lacking);

        // Gold does not buy everybody.
        using var rich = Lead("wolf 7, golem 1", 999);
        // The eighth wolf is bought for 20 gold, while the golem needs iron. Only what is really
        // spent is listed among the prices.
        var rest = Recruits(rich).CountAll(_ => true);
        Assert.Equal(("iron", "gold 20"), (rest.Lacking, Prices(rest)));

        static string Prices(RecruitAll plan) => string.Join(", ", plan.Prices.Select(price => $"{price.resId} {price.value}"));
    }

    [Fact]
    public void Barracks_show_first_whom_the_hero_can_lead_and_then_its_own_people()
    {
        using var hero = Lead("wolf 1", 0);
        hero.Get<ITalentManager>().ParseTree("""{"talents":[{"id":"ghost-1","groupId":"ghost","typeId":"unit","imageId":"ghost"}]}""");
        var barracks = new BarrackContainer(hero.Get<ITroopFactory>(), Room(hero), hero.Get<ITalentManager>());
        // The hero's skills name wolf and bear, so they lead the list. The ghost follows because
        // the talent tree has a unit talent for it, then rat and golem without one. Within a group
        // the given order stays, and "stranger" is dropped because the catalogue does not know it.
        barracks.ParseBarracks(null, ["rat", "stranger", "ghost", "wolf", "golem", "bear"]);
        Assert.Equal(["wolf", "bear", "ghost", "rat", "golem"], barracks.Cards.Select(card => card.Uid));
    }

    [Theory]
    [InlineData(100, "remove-reserve|{\"units\":{\"wolf\":5}}")]
    [InlineData(0, "")] // nothing is known of this hero yet
    public async Task What_the_reserve_cannot_hold_any_more_is_sent_home_when_the_game_begins(int leadership, string sent)
    {
        await using var server = await Peer.Start();
        // Two wolf slots allow 2 * 4 = 8 wolves in reserve, so 5 of the 13 must go. One bear slot
        // allows 2 bears, which is just what is there, so bears are not in the order.
        using var hero = Lead("wolf 1, wolf 1, bear 1", 0, server.Host, """{"unitId":"wolf","count":13},{"unitId":"bear","count":2}""");
        hero.Push("HeroEvents.SkillsAndTalentsUpdated", $$"""{"properties":{"skills":{"leadership":{{leadership}} } } }""");
        _ = new ReserveBalancer(new PlayedMap.Connections(), hero.Get<IHeroArmy>(), hero.Get<IHeroSkills>(), Room(hero));
        // When no order is expected there is nothing to wait for, so the hero lingers instead, to
        // give an unwanted one the chance to show up.
        if (sent != "") hero.Until(() => Orders().Any(), "the order has come");
        else hero.Linger();
        Assert.Equal(sent, string.Join(", ", Orders()));

        // Others ask for their own things when the game begins.
        IEnumerable<string> Orders() => server.Requests.Where(request => request.Contains("reserve")).Select(request => request[(request.LastIndexOf('/') + 1)..]);
    }

    /// <summary>
    /// "t" and "r" are the pushed changes of troops and reserve, "T" and "R" the answers to the requests; "-" means that the
    /// reserve has become small enough by itself.
    /// </summary>
    [Theory]
    [InlineData(true, false, "T t", "troops done")]
    [InlineData(true, false, "t T", "troops done")]
    [InlineData(true, true, "t T R r t r", "troops reserve done")]
    [InlineData(true, true, "r T r R", "troops reserve done")]
    [InlineData(true, true, "- t T", "troops reserve done")]
    [InlineData(true, true, "- T r t", "troops reserve done")]
    [InlineData(false, true, "t r", "reserve done")]
    [InlineData(true, true, "!", "troops failed")]
    [InlineData(true, false, "t !", "troops done")]
    public void An_order_ends_once_with_what_its_last_part_changes(bool hasTroops, bool hasReserve, string events, string expected)
    {
        // With both parts, the pushed change of troops is not needed: "r T r R" ends without any
        // "t". When the reserve is small its request is still made, but neither "R" nor "r" is
        // needed, as "- t T" shows. A failure after the change has been seen leaves the order
        // done, and changes after the end must not report it twice.
        var order = new Probe(hasTroops, hasReserve);
        foreach (var one in events.Split(' '))
        {
            if (one == "t") order.OnTroopsUpdate();
            else if (one == "r") order.OnReserveUpdate();
            else if (one == "!") order.Fail("no");
            else if (one == "-") order.IsReserveSmall = true;
            else order.Answer(one);
        }
        Assert.Equal(expected, string.Join(' ', order.Told));
    }

    /// <summary>
    /// The position in the text is the slot number. An empty entry between commas is left out of
    /// the troops but still counts, so in "wolf 5, , wolf 7" the second pack stands in slot 2.
    /// </summary>
    private static PlayedHero Lead(string troops, int gold, string server = "127.0.0.1:1", string reserve = "")
    {
        var slots = troops.Split(", ").Index().Where(t => t.Item != "").Select(t => (t.Index, Words: t.Item.Split(' ')))
            .Select(t => $$"""{"slotId":{{t.Index}},"unitId":"{{t.Words[0]}}","count":{{t.Words[1]}}}""");
        // 100 points over 4 slots give 25 each; the reserve gets 50 percent of that, 12.5, of
        // which 12 count.
        var hero = new PlayedHero($$$"""
            {"skills":{"leadership":100,"reserve-leadership-factor":50,"army-size":4,"wolf":1,"bear":1},"resources":[{"id":"gold","count":{{{gold}}}}],
             "troops":[{{{string.Join(',', slots)}}}],"reserve":[{{{reserve}}}]}
            """, server: server);
        hero.Get<ITroopFactory>().ParseUnits(Units);
        return hero;
    }

    private static TroopRoom Room(PlayedHero hero) => new(hero.Get<IHeroArmy>(), hero.Get<IHeroSkills>(), hero.Get<ITroopFactory>());
    private static Recruitment Recruits(PlayedHero hero) => new(hero.Get<IHeroArmy>(), hero.Get<IHeroResources>(), Room(hero));

    private static BarrackArmyTab Slots(PlayedHero hero)
    {
        var slots = new BarrackArmyTab(hero.Get<IHeroArmy>(), Room(hero));
        slots.TroopsArmyInit();
        return slots;
    }

    /// <summary>
    /// Turns the requests of an order into callbacks kept for the test, and writes down in Told
    /// what was asked and how it ended.
    /// </summary>
    private sealed class Probe : ArmyOrder
    {
        private readonly Dictionary<string, Action<string>> _answers = [];
        public List<string> Told { get; } = [];
        /// <summary>
        /// Belongs to the request made last, since Take replaces it. Before the first request it
        /// does nothing.
        /// </summary>
        public Action<string> Fail { get; private set; } = _ => { };
        public bool IsReserveSmall { get; set; }

        /// <summary>
        /// Starts the order at once, so the first request is in Told before any event is played.
        /// The initialisers above have run by then, which Take relies on.
        /// </summary>
        public Probe(bool hasTroops, bool hasReserve) =>
            Run(hasTroops ? Take("T", "troops") : null, hasReserve ? TakeReserve : null, () => Told.Add("done"), _ => Told.Add("failed"));

        /// <summary>
        /// Throws when the part has not been requested yet, so an "R" in a case also proves that
        /// the reserve was asked for by then.
        /// </summary>
        public void Answer(string part) => _answers[part]("");

        /// <summary>
        /// The result tells the order whether a change of the reserve is still to be awaited.
        /// </summary>
        private bool TakeReserve(Action<string> onComplete, Action<string> onFail)
        {
            Take("R", "reserve")(onComplete, onFail);
            return !IsReserveSmall;
        }

        /// <summary>
        /// Only builds the request; nothing is noted or stored until the order calls it.
        /// </summary>
        private Request Take(string part, string name) => (onComplete, onFail) =>
        {
            Told.Add(name);
            (_answers[part], Fail) = (onComplete, onFail);
        };
    }
}
