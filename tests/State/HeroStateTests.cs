/*
 * Checks how the hero's state follows pushed events: level and clan, resources, the account's
 * purse, skills, army, chests and things. A test starts a PlayedHero with a small profile, pushes
 * events as JSON, and reads the services of the current scope. The purse and the chests belong to
 * the account and outlive a scope, while the rest is built from the profile at each entry. The
 * last two tests push nothing: they change the data directly, as after a break, and call CatchUp
 * to have the difference told.
 */
using Player;
using QMNet;
using QMSkills;

namespace Tests.State;

public class HeroStateTests
{
    [Fact]
    public void Events_carry_changes_and_are_told_after_they_are_applied()
    {
        using var hero = new PlayedHero("""{"level":5,"experience":900,"upperLevelBound":1000,"raceId":"super-hero","clan":{"clanId":"c1","roleId":""}}""");
        var state = hero.Get<IHeroStateHolder>();
        Assert.True(state.Identity.IsSuperHero);
        // A clan with an empty role is only a request to join, so the hero is not yet counted as a
        // member.
        Assert.True(state.Clan.ClanInfo is { IsRequest: true, IsInClan: false });

        var (events, seen) = (hero.Get<IStateController>(), new List<object>());
        // The handlers read the state and not the event. If one were raised before its change is
        // applied, the old value would land in the list.
        events.OnLevelUpped += () => seen.Add(state.Stats.Level);
        events.OnExperienceAdded += () => seen.Add(state.Stats.Experience);
        events.OnCityEntered += () => seen.Add(state.Location);
        events.OnCityLeft += () => seen.Add(state.Location);
        events.OnClanUpdated += () => seen.Add(state.Clan.ClanInfo.IsAdmin);
        hero.Push("HeroEvents.LevelUpped", """{"value":2}""");
        // The value is a difference and may be negative: 900 - 100 = 800. The level above grows
        // the same way, 5 + 2 = 7.
        hero.Push("HeroEvents.ExperienceAdded", """{"value":-100}""");
        hero.Push("HeroEvents.LevelBoundsUpdated", """{"lowerLevelBound":3000000000,"upperLevelBound":5000000000}""");
        hero.Push("HeroEvents.CityEntered", """{"locationId":"forest","cityId":"City1"}""");
        hero.Push("HeroEvents.CityLeft");
        hero.Push("HeroEvents.ClanUpdated", """{"clan":{"clanId":"c2","roleId":"admin"}}""");
        hero.Push("HeroEvents.ManaUpdated", """{"value":7}""");

        // Leaving the city clears only the city, so the hero is still in the forest.
        Assert.Equal([7, 800L, new Location("forest", "City1"), new Location("forest"), true], seen);
        // The bounds and the mana are replaced, not added. Both bounds lie beyond a 32-bit number.
        Assert.Equal((3_000_000_000, 5_000_000_000, 7), (state.Stats.ExperienceLower, state.Stats.ExperienceUpper, state.Stats.ManaValue));
        // The clan from before the update stays readable, so a listener can compare the two.
        Assert.Equal("c1", state.Clan.PrevClanInfo.ClanId);
    }

    [Fact]
    public void Resources_go_when_nothing_is_left_and_a_quest_that_takes_some_says_so()
    {
        using var hero = new PlayedHero("""{"resources":[{"id":"gold","count":5000000000},{"id":"gold","count":100}]}""", "ru-RU");
        var resources = hero.Get<IHeroResources>();
        // Two entries with one id are added up, not overwritten: 5,000,000,000 + 100.
        Assert.Equal(5_000_000_100, resources.Money);
        hero.Push("HeroEvents.ResourcesUpdated", """{"reason":"craft","resources":[{"id":"gold","count":-5000000000}]}""");
        // 100 gold is left, and something spent on crafting gives no notice.
        Assert.Empty(hero.Notices);
        hero.Push("HeroEvents.ResourcesUpdated",
            """{"reason":"quest","resources":[{"id":"gold","count":-100},{"id":"wood","count":5},{"id":"iron","count":0}]}""");
        // Gold has come to 100 - 100 = 0 and its entry is gone, while iron, which arrives with a
        // count of 0, does have one.
        Assert.DoesNotContain("gold", resources.Resources.Keys);
        Assert.Equal((5, 0), (resources.GetResourceCount("wood"), resources.Resources["iron"]));
        // Only the gold was taken. Wood and iron are in the same message but not in the notice,
        // and the amount is told without its minus.
        Assert.Equal("Отдано для задания: 100 золота", Assert.Single(hero.Notices));
        // An id that no catalogue knows must not break the notice, so a general name stands in for
        // it.
        hero.Push("HeroEvents.ResourceUpdateCapRejected", """{"resource":{"id":"not in any catalogue"}}""");
        Assert.Equal("Больше не унести: неизвестный товар", hero.Notices.Last());
    }

    [Fact]
    public void The_purse_of_the_account_is_counted_once_however_often_the_game_is_entered()
    {
        using var hero = new PlayedHero("""{"level":1}""");
        (UserAPI.crystals, UserAPI.quillcoins) = (100, 2.5);
        // Kept across the next entry to show that the old holder stays at level 1 and the new
        // profile reaches only the new one.
        var first = hero.Get<IHeroStateHolder>();
        hero.EnterAgain("""{"level":9}""");
        Assert.Equal((1, 9), (first.Stats.Level, hero.Get<IHeroStateHolder>().Stats.Level));

        // Pushed after two entries: 100 - 20 = 80. Were the change counted once per entry, 60
        // would be left.
        hero.Push("UserEvents.CrystalUpdated", """{"value":-20,"reason":"quest"}""");
        hero.Push("QuillcoinsEvents.BalanceUpdated", """{"delta":0.75,"reason":"quest"}""");
        var resources = hero.Get<IHeroResources>();
        // Coins are held with their fraction but counted in whole ones: 2.5 + 0.75 = 3.25 gives 3,
        // which is enough for a price of 3 and not for 4.
        Assert.Equal((80, 3), (resources.GetResourceCount("crystal"), resources.GetResourceCount("quillcoins")));
        Assert.True(resources.HasEnoughResource("quillcoins", 3) && !resources.HasEnoughResource("quillcoins", 4));
        // The coins came in and the crystals went out, so a single notice is expected although
        // both events name the quest.
        Assert.Equal("Given up for the quest: 20 crystals", Assert.Single(hero.Notices));
    }

    [Fact]
    public void The_makers_learn_of_levels_and_of_money_from_their_own_tools()
    {
        using var hero = new PlayedHero("""{"level":5}""", server: "master.example:80");
        var told = Path.Combine(hero.Folder, "events.jsonl");
        hero.Push("HeroEvents.LevelUpped", """{"value":2}""");
        hero.Push("UserEvents.CrystalUpdated", """{"value":1,"reason":"shop"}""");
        hero.Push("QuillcoinsEvents.BalanceUpdated", """{"delta":1,"reason":"cp-test"}""");
        // Three pushes leave exactly two lines, in the order of the events: the level reached, 5 +
        // 2 = 7, and one about money. The other money event must leave none.
        Assert.Collection(File.ReadAllLines(told), line => Assert.Matches("LevelUp.*7", line), line => Assert.Contains("Cheater", line));
    }

    [Fact]
    public void Leadership_is_shared_out_in_whole_numbers()
    {
        using var hero = new PlayedHero("""{"skills":{"leadership":10}}""");
        var skills = hero.Get<IHeroSkills>();
        // The push names only the skills that change, so the leadership of 10 from the profile
        // must still be there.
        hero.Push("HeroEvents.SkillsAndTalentsUpdated", """{"properties":{"skills":{"reserve-leadership-factor":50,"archer":3}}}""");
        // A quarter of 10 is 2.5 and counts as 2. The reserve is 50 percent of 10, so 5, and its
        // quarter of 1.25 counts as 1.
        Assert.Equal((2, 5, 1), (skills.QuarterOfLeadership, skills.LeadershipReserve, skills.QuarterOfLeadershipReserve));
        // A skill the hero does not have is 0, whether the game knows its name or not.
        Assert.Equal((3, 0, 0), (skills.GetSkill("archer"), skills.GetSkill(SKILLS.SCOUTING), skills.GetSkill("troll")));
    }

    [Fact]
    public void The_reserve_belongs_to_the_troops_that_are_led()
    {
        using var hero = new PlayedHero("""
            {"troops":[{"slotId":0,"unitId":"elf","count":5},{"slotId":7,"unitId":"ent","count":1},{"slotId":12,"unitId":"orc","count":1}],
             "reserve":[{"unitId":"ent","count":4},{"unitId":"orc","count":9}],"subordination":17}
            """);
        var army = hero.Get<IHeroArmy>();
        // The list follows the troops that are led: elves appear with 0 although no reserve was
        // given for them. The orcs are left out in spite of their 9 in reserve, as their only
        // troop is in slot 12.
        Assert.Equal([("ent", 4), ("elf", 0)], army.GetReserveContents().Select(r => (r.Key, r.Value)));
        int[]? slots = null;
        string[]? units = null;
        hero.Get<IArmyController>().OnTroopsUpdate += changed => slots = changed;
        hero.Get<IArmyController>().OnReserveUpdate += changed => units = changed;

        hero.Push("HeroEvents.ReserveUpdated", """{"units":{"elf":3,"troll":-1}}""");
        Assert.Equal(["elf", "troll"], units!);
        // The numbers are differences: the elves get 0 + 3, and the troll's -1 stops at 0 instead
        // of going below it.
        Assert.Equal((3, 0), (army.ReserveCount("elf"), army.ReserveCount("troll")));
        // The count may also come as a string. With "-5" the five elves are gone and slot 0 is
        // empty.
        hero.Push("HeroEvents.TroopsUpdated", """{"troops":[{"slotId":0,"unitId":"elf","count":"-5"},{"slotId":2,"unitId":"ent","count":2}]}""");
        Assert.Equal([0, 2], slots!);
        // With their last troop gone, the elves drop out of the list, though their reserve of 3
        // was not touched.
        Assert.Equal([("ent", 4)], army.GetReserveContents().Select(r => (r.Key, r.Value)));
        Assert.Equal((2, 2, false), (army.GetCoefArmy("ent"), army.GetUnusedSlotsCount(3), army.GetArmySlot(0).HasUnit()));
    }

    [Fact]
    public void Chests_wait_in_the_order_of_their_price()
    {
        using var hero = new PlayedHero();
        // The chests are part of the account's state, so they are set there first, and the entry
        // below lets a new scope start with them.
        Project.Get<UserState>().Parse(System.Text.Json.Nodes.JsonNode.Parse("""
            {"gachas":[{"id":"a","item":{"id":"x","price":{"resourceId":"crystal","count":50}}},
                       {"id":"b","item":{"id":"x","price":{"resourceId":"gold","count":100}}},
                       {"id":"c","item":{"id":"x","price":{"resourceId":"crystal","count":20}}}]}
            """)!);
        hero.EnterAgain("{}");
        var gacha = hero.Get<IHeroGacha>();
        hero.Push("UserEvents.GachaStarted", """{"gacha":{"id":"c","waitTil":1000}}""");
        hero.Push("UserEvents.GachaReady", """{"id":"a"}""");
        hero.Push("UserEvents.GachaAdded", """{"gacha":{"id":"d"}}""");
        // The chest priced in gold comes before the one in crystals, and the one without a price
        // is last. A chest that is ready leaves the list, and the started one keeps its price of
        // 20 although the event does not repeat it.
        Assert.Equal([("b", 100), ("c", 20), ("d", 0)], gacha.Gachas!.Select(g => (g.id, g.chestCost.value)));
        // The time is given in milliseconds since 1970, so 1000 is one second.
        Assert.Equal(DateTime.UnixEpoch.AddSeconds(1), gacha.Gachas![1].waitTil);
    }

    /// <summary>Chests, tasks and the purse need no new interface: who shows them looks again.</summary>
    [Fact]
    public void What_was_pushed_during_a_break_is_made_good()
    {
        using var hero = new PlayedHero();
        var seen = new List<string>();
        hero.Get<IMiscController>().OnCrystalUpdated += () => seen.Add($"{UserAPI.crystals} crystals");
        // Changes the data without any event, as a fresh answer from the server does after a
        // break. Nobody is told until CatchUp is called.
        Project.Get<UserState>().Parse(System.Text.Json.Nodes.JsonNode.Parse("""{"crystals":7,"gachas":[{"id":"a"}]}""")!);
        HeroAPI.ParsePlayer("""{"tasks":[{"id":"t","$type":"Tasks.PvpTask"}]}""");
        foreach (var feature in hero.Get<IEnumerable<ICatchUp>>().Where(f => f is IMiscController or IGachaController or ITasksController))
            feature.CatchUp(isTrue => seen.Add($"{isTrue}"));
        // Each of the three features reports true, and the crystals are announced before the first
        // report.
        Assert.Equal(["7 crystals", "True", "True", "True"], seen);
        Assert.Equal(("a", "t"), (hero.Get<IHeroGacha>().Gachas!.Single().id, hero.Get<IHeroTasks>().DailyQuests.Single().id));
    }

    [Theory, InlineData("bag"), InlineData("equipment")]
    public void A_thing_that_was_enhanced_during_a_break_is_no_new_one(string place)
    {
        // Three dollar signs are needed because the JSON ends in two braces of its own, which
        // would otherwise be taken for part of a hole.
        static string Ring(string id, int stars) => $$$"""{"id":"{{{id}}}","tagId":"ring","slotId":"accessory","level":3,"enhancement":{"count":{{{stars}}}}}""";
        using var hero = new PlayedHero($$"""{"{{place}}":[{{Ring("old", 1)}}]}""");
        var seen = new List<string>();
        // Bag and equipment write their upgrades in the same form, so one expected list serves
        // both rows, and a ring taken for a new one would show up as "new".
        hero.Get<IBagController>().OnThingsAdded += thing => seen.Add($"new {thing.Id}");
        hero.Get<IBagController>().OnBagThingUpgraded += (thing, delta) => seen.Add($"{thing.Id} {delta}");
        hero.Get<IEquipmentController>().OnThingUpgraded += (thing, delta) => seen.Add($"{thing.Id} {delta}");
        HeroAPI.ParsePlayer($$"""{"{{place}}":[{{Ring("better", 2)}}]}""");
        hero.Get<MissedGains>().CatchUp(_ => { });
        // The ids differ, but the kind, slot and level agree, so the ring counts as the old one
        // with 2 - 1 = 1 star more.
        Assert.Equal(["better 1"], seen);
    }
}
