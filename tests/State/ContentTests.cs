/*
 * Checks the catalogues of units, resources, talents and recipes, and the hero's state that is
 * read with their help. The tests run a PlayedHero against a practice server, against a Peer with
 * prepared answers, or with no server at all. Told turns a hero into sorted text, so that a state
 * built from events can be compared with one read afresh. Loading goes on in the background, so
 * tests that need it wait with Until before they assert.
 */
using ContentManagers;
using Player;
using Practice;
using QMNet;
using QMResources;
using Skills;
using Tests.Net;

namespace Tests.State;

public class ContentTests
{
    [Fact]
    public async Task The_practice_server_fills_all_catalogues()
    {
        await using var server = await PracticeServer.Start(new());
        await using var player = await Server.Player.Guest(server.Address, "Rowan");
        var profile = await player.Send("GET", player.HeroPath + "/state");
        using var hero = new PlayedHero("{}", server: new Uri(server.Address).Authority);
        (LoginAPI.UserId, LoginAPI.Token) = (player.UserId, player.Token);
        HeroAPI.SetHeroId(player.HeroId, false);
        hero.EnterAgain(profile.ToJsonString(), withContent: true);

        var (gate, called) = (hero.Get<IContentAwaiter>(), 0);
        gate.Ready(() => called++);
        hero.Until(() => gate.IsInitialized() && hero.Get<Crafting.IRecipesManager>().Recipes.Any(), "all catalogues are there");
        // This callback comes after the gate has opened and must run at once, since the count is
        // read on the next line without another wait. The one given earlier makes the other half
        // of the 2.
        gate.Ready(() => called++);
        Assert.Equal((2, 0), (called, hero.Errors.Count));
        Assert.False(hero.Get<IResourceManager>().IsTradeable("gold"));
        Assert.True(hero.Get<IResourceManager>().IsTradeable("wood"));

        // What the hero has is known, by name and number.
        var troops = hero.Get<IHeroArmy>().GetArmySlots().Where(s => s.HasUnit())
            .Select(s => hero.Get<ITroopFactory>().GetPlayerUnitParamsByType(s.Uid, hero.Get<IHeroSkills>())).ToArray();
        Assert.NotEmpty(troops);
        Assert.All(troops, unit => Assert.True(unit is { health: > 0, unitName.Length: > 0, price.value: > 0 }));
        Assert.All(hero.Get<IHeroResources>().Resources.Keys, id => Assert.NotEqual("", hero.Get<IResourceManager>().GetResource(id).Name));
        Assert.NotEmpty(hero.Get<IHeroBag>().BagContents);
        Assert.NotEmpty(hero.Get<ITalentManager>().GetUnitsTalents());
        // The minute before now leaves room for the time the test itself takes and for clocks that
        // differ a little.
        Assert.InRange(hero.Get<IHeroTasks>().ResetTime, DateTime.UtcNow.AddMinutes(-1), DateTime.UtcNow.AddDays(1));
    }

    /// <summary>Two tellings of one hero, by code that has nothing in common: the events since the entry, and the state asked for again.</summary>
    [Fact]
    public async Task What_is_pushed_adds_up_to_what_the_server_has()
    {
        await using var server = await PracticeServer.Start(new());
        await using var player = await Server.Player.Guest(server.Address, "Rowan");
        // The line is opened before the first state is read and before any gift is given, so no
        // change made below can slip past it.
        var bus = await player.Bus();
        var before = await player.Send("GET", player.HeroPath + "/state");
        using var hero = new PlayedHero(before.ToJsonString());

        string[] gifts = ["gold 5000", "resource wood 3", "level 4", "experience 10", "mana 3", "thing head-militia 2", "thing head-ranger"];
        foreach (var gift in gifts) server.Command(gift);
        var bag = (await player.Send("GET", player.HeroPath + "/state"))["bag"]!.AsArray();
        // The ids are taken from the server's own answer, since things get them only when they are
        // given.
        var helmets = bag.Where(t => t!["slotId"]!.GetValue<string>() == "head").Select(t => t!["id"]!.GetValue<string>()).ToArray();
        // Each helmet is put on after the other, so with several of them the first is no longer
        // the latest worn when it is dropped below.
        foreach (var helmet in helmets) await player.Send("POST", player.HeroPath + "/put-on", $$"""{"thingId":"{{helmet}}"}""");
        await player.Send("POST", player.HeroPath + "/drop-thing", $$"""{"thingId":"{{helmets[0]}}"}""");
        await player.Send("POST", player.HeroPath + "/select-talent", """{"talent":"strength-1"}""");
        await player.Send("POST", player.HeroPath + "/split-troop", """{"sourceId":0,"count":2}""");
        await player.Send("POST", player.HeroPath + "/retire-troops", """{"slotIds":[1]}""");
        // The shield serves as the end mark: it is the last change asked for, so once its event
        // has been read, those of the earlier changes have been pushed too.
        server.Command("shield 60");
        // The name is empty at first, so at least one message is read. The mark itself is also
        // pushed to the hero before the loop ends.
        for (var name = ""; name != "HeroEvents.ShieldChanged";)
        {
            var message = (await bus.Text())!;
            name = Json.TryParse(message).Text("$type");
            hero.Push(name, message);
        }

        // This must be kept as text now, because entering again disposes the scope that these
        // services come from.
        var told = Told(hero);
        Assert.NotEmpty(hero.Get<IHeroEquipment>().WornStuff);
        var after = await player.Send("GET", player.HeroPath + "/state");
        hero.EnterAgain(after.ToJsonString());
        Assert.Equal(Told(hero), told);
        // The counter-check: the state from before the gifts must read differently. Otherwise the
        // equality above would also hold for a text that shows none of the changes.
        hero.EnterAgain(before.ToJsonString());
        Assert.NotEqual(Told(hero), told);
    }

    /// <summary>
    /// Writes the hero as one line per subject, for comparison only. The shield's duration is set
    /// to 0, as it depends on the moment of asking. Troops carry their slot number in the text, so
    /// sorting does not hide a troop that stands in the wrong slot.
    /// </summary>
    private static string Told(PlayedHero hero) => string.Join('\n',
        hero.Get<IHeroStateHolder>().Stats with { ShieldDuration = 0 },
        Listed(hero.Get<IHeroResources>().Resources.Select(r => r.ToString())),
        Listed(hero.Get<IHeroSkills>().Skills.Select(s => s.ToString())),
        Listed(((HeroTalents)hero.Get<IHeroTalents>()).GetTalents),
        Listed(hero.Get<IHeroBag>().BagContents.Select(t => t.Id)),
        Listed(hero.Get<IHeroEquipment>().WornStuff.Select(t => $"{t.Id} {t.slot} {t.IsEquipped}")),
        Listed(hero.Get<IHeroArmy>().GetArmySlots().Select((s, i) => $"{i}: {s.Uid} {s.Count}")),
        Listed(hero.Get<IHeroArmy>().GetReserveContents().Select(r => r.ToString())));

    /// <summary>
    /// Sorted, because events and a fresh state may bring the same items in a different order.
    /// </summary>
    private static string Listed(IEnumerable<string> items) => string.Join(", ", items.Order());

    /// <summary>
    /// Each row spoils one catalogue in its own way: a body that is no JSON, JSON of the wrong
    /// kind, and a failed status. The number in the message tells which catalogue it was.
    /// </summary>
    [Theory]
    [InlineData("/units", 200, "<html>", "(2003) The list of troops could not be loaded")]
    [InlineData("/resources", 200, "[]", "(2004) The list of resources could not be loaded")]
    [InlineData("/talents/elf/", 500, "", "(2007) The talents could not be loaded")]
    public async Task A_catalogue_that_is_none_ends_on_the_error_screen(string path, int status, string text, string error)
    {
        await using var server = await Peer.Start();
        // All four get a good answer first and the row's path is overwritten afterwards. In the
        // other order the bad answer would be lost.
        foreach (var fine in (string[])["/units", "/resources", "/talents/elf/", "/outfit/recipes"]) server.Answers[$"GET {fine}"] = (200, "{}");
        server.Answers["GET /lang/en"] = (200, "races.elf=Elf");
        server.Answers[$"GET {path}"] = (status, text);
        using var hero = new PlayedHero("""{"raceId":"elf"}""", server: server.Host, withContent: true);
        hero.Until(() => hero.Errors.Count > 0, "the error is shown");
        // Exactly one error may appear, since the other catalogues are answered well, and the gate
        // must stay shut.
        Assert.StartsWith(error, Assert.Single(hero.Errors));
        Assert.False(hero.Get<IContentAwaiter>().IsInitialized());
    }

    [Fact]
    public async Task An_error_that_comes_after_the_player_has_left_is_nobodys()
    {
        await using var server = await Peer.Start();
        using var hero = new PlayedHero(server: server.Host, withContent: true);
        // Leaves while the first entry may still be loading. The list of errors belongs to the
        // PlayedHero and not to the scope, so a late error of the first entry would still be seen
        // in it.
        hero.EnterAgain("{}");
        // Waits until the requests have reached the peer, and Linger then gives their answers time
        // to come back. Without both, the empty list would prove nothing.
        hero.Until(() => server.Requests.Count(request => !$"{request}".Contains("/clans/")) == 5, "all is asked for");
        hero.Linger();
        Assert.Empty(hero.Errors);
    }

    [Fact]
    public void A_unit_takes_the_level_that_the_hero_has_reached_for_it()
    {
        using var hero = new PlayedHero("""{"skills":{"archer":2}}""");
        var units = hero.Get<ITroopFactory>();
        units.ParseUnits("""
            {"units":[{"id":"archer","typeId":"archer","level":1,
                       "attack":{"physic":{"min":2.5,"max":3.5},"farAttack":{"radius":6,"farCount":9,"breakFactor":0.5}}},
                      {"id":"archer2","typeId":"archer","level":2,"price":[{"resourceId":"gold","count":5000000000}]}]}
            """);
        // The type "archer" and the skill of 2 lead to the unit of level 2, whose id is "archer2".
        Assert.Equal("archer2", units.GetPlayerUnitParamsByType("archer", hero.Get<IHeroSkills>()).id);
        var (first, second) = (units.GetUnitParamsByType("archer", 1), units.GetUnitParamsById("archer2"));
        // The price is above the range of a 32-bit number, so it must be kept in a wider one.
        Assert.Equal(5_000_000_000, second.price.value);
        // Halves go to the even neighbour: 2.5 becomes 2 and 3.5 becomes 4. The radius of 6
        // becomes the range.
        Assert.Equal((2, 4, 6, 1, true), (first.pAtkMin, first.pAtkMax, first.range, first.threshold, first.IsRanged));
        // What the JSON leaves out gets a usable value: without an attack the range is 1, the
        // charges 0 and the break factor 1.
        Assert.Equal((1, 0, 1f, 1), (second.range, second.charges, second.breakFactor, first.speed));
        // A level that is not listed gives the shared empty unit instead of null, and a type of
        // null is answered with false instead of an exception.
        Assert.Same(UnitParams.Empty, units.GetUnitParamsByType("archer", 3));
        Assert.False(units.TryGetPlayerUnitParamsByType(null, out _, hero.Get<IHeroSkills>()));
    }
}
