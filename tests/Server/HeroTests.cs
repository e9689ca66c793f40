/*
 * Checks a hero's growth, army, belongings and standing, along with the catalogues and words that
 * clients show for them. A test usually sends an order to the hero's path, waits for the matching
 * event on the bus and then reads the state again. Console commands supply levels, gold, things
 * and chests that would otherwise have to be earned. Send is used where an answer is wanted, Ask
 * where the refusal itself is examined.
 */
using System.Text.Json.Nodes;
using Practice;

namespace Tests.Server;

public class HeroTests
{
    [Fact]
    public async Task Orders_come_back_as_events_and_stay_in_the_state()
    {
        await using var server = await PracticeServer.Start(new());
        await using var player = await Player.Guest(server.Address, "Rowan");
        // Opened before the first order, so that the events it causes can be heard.
        var bus = await player.Bus();
        var before = await player.Send("GET", player.HeroPath + "/state");

        await player.Send("POST", player.HeroPath + "/select-talent", """{"talent":"strength-1"}""");
        // The payment is read before the talent, in the order in which the bus is expected to
        // bring them.
        var paid = await bus.Next("HeroEvents.ResourcesUpdated");
        Assert.Equal("strength-1", (await bus.Next("HeroEvents.TalentsAdded"))["talents"]![0]!.GetValue<string>());

        // A new hero has a head piece lying in the bag, not yet worn.
        var helmet = before["bag"]!.AsArray().First(t => t!["slotId"]!.GetValue<string>() == "head")!["id"]!.GetValue<string>();
        await player.Send("POST", player.HeroPath + "/put-on", $$"""{"thingId":"{{helmet}}"}""");
        await bus.Next("HeroEvents.ThingPutOn", m => m["thingId"]!.GetValue<string>() == helmet);

        var after = await player.Send("GET", player.HeroPath + "/state");
        Assert.Contains(after["equipment"]!.AsArray(), t => t!["id"]!.GetValue<string>() == helmet);
        Assert.True(after["skills"]!["strength"]!.GetValue<int>() > before["skills"]!["strength"]!.GetValue<int>());
        // The event carries the change and not the new total: 100 gold and a count of -30 must
        // leave 70.
        Assert.Equal(Gold(before) + paid["resources"]![0]!["count"]!.GetValue<int>(), Gold(after));

        static int Gold(JsonNode state) => state["resources"]!.AsArray().First(r => $"{r!["id"]}" == "gold")!["count"]!.GetValue<int>();
    }

    [Fact]
    public async Task Fifth_troop_of_an_older_world_keeps_its_slot_until_it_is_sent_home()
    {
        using var file = new WorldFile();
        // Declared outside the block because the second server needs the same account after the
        // first one is gone.
        Player guest;
        await using (var server = await PracticeServer.Start(new(DataFile: file)))
        {
            await using var player = await Player.Guest(server.Address, "Rowan");
            guest = player;
        }
        // The first server has been disposed, so the file is complete and can be edited.
        var saved = JsonNode.Parse(await File.ReadAllTextAsync(file, TestContext.Current.CancellationToken))!;
        var troops = saved["accounts"]![0]!["heroes"]!.AsArray().Single(h => $"{h!["id"]}" == guest.HeroId)!["troops"]!.AsArray();
        // A JSON node can have just one parent, so adding the first troop itself to the array
        // again would throw.
        var fifth = troops[0]!.DeepClone();
        // Slots count from 0, so 4 is the fifth.
        fifth["slotId"] = 4;
        troops.Add(fifth);
        await File.WriteAllTextAsync(file, saved.ToJsonString(), TestContext.Current.CancellationToken);
        await using (var server = await PracticeServer.Start(new(DataFile: file)))
        {
            await using var player = guest.Return(server.Address);
            using var bus = await player.Bus();
            // The size is 5 as long as the fifth slot is filled, and drops to 4 once that troop is
            // sent home.
            Assert.Equal("5", $"{(await player.Send("GET", player.HeroPath + "/state"))["skills"]!["army-size"]}");
            await player.Send("POST", player.HeroPath + "/retire-troops", """{"slotIds":[4]}""");
            Assert.Equal("4", $"{(await bus.Next("HeroEvents.SkillsAndTalentsUpdated"))["properties"]!["skills"]!["army-size"]}");
        }
    }

    [Fact]
    public async Task Anybody_learns_where_a_hero_stands_among_all()
    {
        await using var server = await PracticeServer.Start(new());
        await using var player = await Player.Guest(server.Address, "Rowan");
        await using var other = await Player.Guest(server.Address, "Maud");
        server.Command("level 50 @Maud");
        Assert.Equal(1, await Place(player, other));
        // Checked as above 1 and not as exactly 2, which leaves room for other heroes between the
        // two.
        Assert.True(await Place(player, player) > 1);
        Assert.Equal(404, (await player.Ask("GET", "/statistics/users/nobody/heroes/none")).Status);

        // The one who asks and the one asked about are separate, so a player can look up somebody
        // else's place.
        static async Task<int> Place(Player asks, Player whom) =>
            (await asks.Send("GET", "/statistics" + whom.HeroPath))["ratings"]!["lvlPosition"]!.GetValue<int>();
    }

    [Fact]
    public async Task Hero_grows_along_the_scales_that_clients_measure_by()
    {
        await using var server = await PracticeServer.Start(new());
        await using var player = await Player.Guest(server.Address, "Rowan");
        var bus = await player.Bus();
        var young = (await player.Send("GET", player.HeroPath + "/state"))["skills"]!;
        // The first grade above nothing at level 1, and the last one at level 60.
        Assert.InRange(Power(young), 1800, 2600);
        Assert.InRange(Count(young, "leadership"), 1200, 1400);

        // Adds 59 levels to the first, which makes 60.
        server.Command("level 59");
        await bus.Next("HeroEvents.LevelUpped");
        // The skills are sent after the level-up, and both are read here so that the bus is past
        // them before the orders start.
        await bus.Next("HeroEvents.SkillsAndTalentsUpdated");
        server.Command("gold 1000000");
        // Five skills of 18 steps make 90 orders. The steps go upwards because a later one is
        // locked until the earlier ones are learned.
        foreach (var skill in new[] { "strength", "stamina", "intellect", "resistance", "leadership" })
            for (var step = 1; step <= 18; step++) await player.Send("POST", player.HeroPath + "/select-talent", $$"""{"talent":"{{skill}}-{{step}}"}""");
        foreach (var tag in new[] { "head-crown", "body-plate", "legs-greaves", "cloak-griffin", "neck-tear", "ring-oath", "weapon-dawn", "shield-mirror" })
        {
            // Makes a thing of level 60, whose id is known just from the ThingsAdded event, and
            // puts it on before the next is made.
            server.Command($"thing {tag} 60");
            var thing = (await bus.Next("HeroEvents.ThingsAdded"))["things"]![0]!;
            Assert.InRange(thing["quality"]!.GetValue<int>(), 1, 5);
            await player.Send("POST", player.HeroPath + "/put-on", $$"""{"thingId":"{{thing["id"]}}"}""");
        }
        var old = (await player.Send("GET", player.HeroPath + "/state"))["skills"]!;
        Assert.InRange(Power(old), 27668, 33044);
        Assert.InRange(Count(old, "leadership"), 12000, 13200);
        // The upper bound is 255, the largest value a byte holds. The lower one keeps out zero,
        // which Gladiators.Spend could not divide by.
        Assert.All((await player.Send("GET", "/units"))["units"]!.AsArray(), unit => Assert.InRange(Count(unit!, "subordination"), 1, byte.MaxValue));

        static int Count(JsonNode from, string key) => from[key]!.GetValue<int>();
        static int Power(JsonNode skills) => new[] { "strength", "stamina", "intellect", "resistance" }.Sum(skill => Count(skills, skill));
    }

    /// <summary>
    /// Each row gives the resource, the body and the code expected for a newcomer, whose level,
    /// talents and army decide the outcome. Negative counts are sent as strings in two rows and
    /// must be refused as counts.
    /// </summary>
    [Theory]
    [InlineData("/select-talent", """{"talent":"strength-3"}""", "talent.locked")]
    [InlineData("/put-on", """{"thingId":"made-up"}""", "thing.unknown")]
    [InlineData("/hire-units", """{"units":[{"unitId":"peasant","count":1,"slotId":0}]}""", "unit.unknown")]
    [InlineData("/hire-units", """{"units":[{"unitId":"peasant","count":15,"slotId":0},{"unitId":"peasant","count":15,"slotId":0}]}""", "army.slot")]
    [InlineData("/retire-troops", """{"slotIds":[0, 1 ]}""", "army.last")]
    [InlineData("/split-troop", """{"sourceId":0,"count":"-5"}""", "army.count")]
    [InlineData("/remove-reserve", """{"units":{"peasant":"-5"}}""", "army.count")]
    public async Task Impossible_orders_are_refused_with_words(string resource, string body, string code)
    {
        await using var server = await PracticeServer.Start(new());
        await using var player = await Player.Guest(server.Address, "Rowan");
        var (status, text) = await player.Ask("POST", player.HeroPath + resource, body);
        Assert.Equal(400, status);
        Assert.Equal(code, JsonNode.Parse(text)!["code"]!.GetValue<string>());
        var words = await player.Send("GET", "/lang/ru");
        // The line break before the key and the "=" after it make sure that the whole key matches
        // and not a part of a longer one.
        Assert.Contains($"\nex.{code}=", words.GetValue<string>());
    }

    [Fact]
    public async Task Talents_of_skills_tell_how_much_they_bring()
    {
        await using var server = await PracticeServer.Start(new());
        await using var player = await Player.Guest(server.Address, "Rowan");
        var words = new List<string>();
        foreach (var language in new[] { "en", "ru" }) words.Add((await player.Send("GET", $"/lang/{language}")).GetValue<string>());
        // Level and gold come first, so that neither stands in the way of the talents chosen
        // below.
        server.Command("level 10 @Rowan");
        server.Command("gold 10000 @Rowan");
        var talents = (await player.Send("GET", "/talents/human/warrior"))["talents"]!.AsArray();
        // Takes the first talent in each group of skills, so a skill is measured once.
        foreach (var talent in talents.Where(t => $"{t!["typeId"]}" == "skill").DistinctBy(t => $"{t!["groupId"]}"))
        {
            var skill = $"{talent!["groupId"]}";
            var before = await Value(skill);
            await player.Send("POST", player.HeroPath + "/select-talent", $$"""{"talent":"{{talent["id"]}}"}""");
            var gain = await Value(skill) - before;
            // The text must promise the gain just measured. If a skill goes from 20 to 25, "+5 "
            // is sought, and the space keeps "+50" from passing. Single also fails when the key is
            // missing or doubled.
            Assert.All(words, text => Assert.Contains($"+{gain} ", text.Split('\n').Single(line => line.StartsWith($"skilltree.talents.info.{skill}="))));
        }

        async Task<int> Value(string skill) => (await player.Send("GET", player.HeroPath + "/state"))["skills"]![skill]!.GetValue<int>();
    }

    [Fact]
    public async Task Chests_open_in_their_time_and_are_never_empty()
    {
        await using var server = await PracticeServer.Start(new());
        await using var player = await Player.Guest(server.Address, "Rowan");
        using var bus = await player.Bus();
        await player.Send("POST", $"/users/{player.UserId}/gacha", " ");
        foreach (var gacha in (await player.Send("GET", $"/users/{player.UserId}/state"))["gachas"]!.AsArray())
        {
            var order = $$"""{"gachaId":"{{gacha!["id"]}}"}""";
            // Given before the order so that the chest can be opened now. The same order straight
            // afterwards is refused as chest.early, because the waiting has begun anew.
            server.Command($"chest {gacha["id"]} @Rowan");
            await player.Send("POST", player.HeroPath + "/gacha", order);
            var found = await bus.Next("HeroEvents.ChestOpened");
            Assert.All(found["resources"]!.AsArray(), resource => Assert.True((int)resource!["count"]! > 0));
            // The check above passes on an empty list, so this one is needed to show that
            // something was found.
            Assert.NotEmpty(found["resources"]!.AsArray());
            Assert.Contains("chest.early", (await player.Ask("POST", player.HeroPath + "/gacha", order)).Text);
        }
    }

    [Fact]
    public async Task Every_name_of_the_world_exists_in_both_languages()
    {
        await using var server = await PracticeServer.Start(new());
        await using var player = await Player.Guest(server.Address, "Rowan");
        var keys = new List<string>();
        await Name("/resources", "resources", "id", "stuff.{0}.name");
        await Name("/units", "units", "typeId", "units.{0}");
        await Name("/races", "races", "id", "races.{0}");
        await Name("/talents/human/warrior", "talents", "groupId", "skilltree.talents.name.{0}");
        await Name("/talents/orc/", "talents", "groupId", "skilltree.talents.info.{0}");
        // The tag lies inside the recipe's result, too deep for Name, which reads a field of the
        // entry itself.
        foreach (var recipe in (await player.Send("GET", "/outfit/recipes"))["recipes"]!.AsArray())
            keys.Add($"stuff.{recipe!["result"]!["tagId"]}.name");
        // Guards the check below, which would pass without meaning if the lists came back nearly
        // empty.
        Assert.True(keys.Count > 100);
        foreach (var language in new[] { "en", "ru" })
        {
            var words = (await player.Send("GET", $"/lang/{language}")).GetValue<string>();
            // Leaves the missing keys in the failure message, with repeated ones named once.
            Assert.Empty(keys.Where(key => !words.Contains($"\n{key}=")).Distinct());
        }

        // Puts the chosen field of each entry into the pattern: a typeId of "troll" turns
        // "units.{0}" into "units.troll".
        async Task Name(string path, string list, string id, string key) =>
            keys.AddRange((await player.Send("GET", path))[list]!.AsArray().Select(e => string.Format(key, e![id])));
    }
}
