/*
 * Checks how things are read from JSON, which picture and description they get, and how bag and
 * equipment change with pushed events. Profile gives the hero two things in the bag and one worn,
 * and the tests that load it build their expected numbers on it. Events go in through Push; the
 * outcome is read from IHeroBag and IHeroEquipment, which are one object here, and from the events
 * of IBagController and IEquipmentController. An event that changes a thing gives it a new id, so
 * later steps must use the id the previous one left behind.
 */
using Containers;
using Player;

namespace Tests.State;

public class ThingsTests
{
    /// <summary>
    /// "b" and "c" belong to the same slot, and strength is listed twice for "c" so that adding up
    /// can be seen.
    /// </summary>
    private const string Profile = """
        {"bag":[{"id":"a","tagId":"helm","slotId":"head","level":3},{"id":"b","tagId":"sword","slotId":"handRight"}],
         "equipment":[{"id":"c","tagId":"sword","slotId":"handRight","level":4,"modifierId":"old",
                       "enhancement":{"count":3},"endurance":{"durability":10,"fatigue":2},
                       "improvements":[{"skill":"strength","value":3},{"skill":"strength","value":2},{"skill":"craft","value":1}]}],
         "skills":{"max-bag-size":2}}
        """;

    [Fact]
    public void A_thing_is_read_whole()
    {
        using var hero = new PlayedHero(Profile);
        var thing = hero.Get<IHeroEquipment>().GetSlotStuff(Equipment.Slot.RightHand)!;
        Assert.Equal(("c", "sword", "old"), (thing.Id, thing.TemplateId, thing.template.modifier));
        // Endurance is what is left: durability 10 less fatigue 2 gives 8.
        Assert.Equal((4, 3, 8, true), (thing.Level, thing.CraftCount, thing.Endurance, thing.IsEquipped));
        // Entries for the same skill are added up: 3 + 2.
        Assert.Equal(5, thing.Improvements["strength"]);
        Assert.Equal("equipment/sword-4", thing.template.Image.Name);
        // Slot names are matched with their case, "handRight" being the valid one; a name that is
        // not recognised falls back to Bag.
        Assert.Equal(Equipment.Slot.Bag, Equipment.GetSlotByName("HandRight"));
        // A resource has no level of its own, so Level carries its amount, which may exceed an
        // int.
        var gold = Equipment.ParseResourceJson(System.Text.Json.Nodes.JsonNode.Parse("""{"id":"gold","count":5000000000}"""), hero.Get<IStuffFactory>());
        Assert.Equal((Equipment.Slot.Bag, 5_000_000_000, "resources/gold"), (gold.slot, gold.Level, gold.template.Image.Name));
    }

    /// <summary>
    /// A known tag decides the picture, whatever imageId says. For an unknown tag imageId chooses
    /// the kind, with "*" when it matches none; without imageId, the picture is named after tag and
    /// level.
    /// </summary>
    [Theory]
    [InlineData("""{"tagId":"sword","level":2,"imageId":"1"}""", "equipment/sword-2")]
    [InlineData("""{"tagId":"orb","level":2,"imageId":"1"}""", "equipment/helm")]
    [InlineData("""{"tagId":"orb","level":2,"imageId":"700"}""", "equipment/*")]
    [InlineData("""{"tagId":"orb","level":2}""", "equipment/orb-2")]
    public void A_thing_looks_like_its_kind(string thing, string picture)
    {
        using var hero = new PlayedHero();
        Assert.Equal(picture, Equipment.ParseFromJson(System.Text.Json.Nodes.JsonNode.Parse(thing), hero.Get<IStuffFactory>()).template.Image.Name);
    }

    /// <summary>
    /// "golden-cap" begins with "gold" but is no resource: the whole id has to match, not its
    /// start.
    /// </summary>
    [Theory]
    [InlineData("gold", "resources/gold")]
    [InlineData("golden-cap", "equipment/golden-cap")]
    [InlineData("sword-14", "equipment/sword-14")]
    public void Only_a_resource_looks_like_one(string template, string picture)
    {
        using var hero = new PlayedHero();
        Assert.Equal(picture, Equipment.FromTemplateId(template, hero.Get<IStuffFactory>()).template.Image.Name);
    }

    [Fact]
    public void Things_move_between_body_and_bag_as_the_server_says()
    {
        using var hero = new PlayedHero(Profile);
        var (bag, worn, seen) = (hero.Get<IHeroBag>(), hero.Get<IHeroEquipment>(), new List<string>());
        Assert.Same(bag, worn);
        // FreeSlots is not held at zero: the 2 allowed by max-bag-size less the 3 of BagSlots
        // gives -1.
        Assert.Equal((3, -1), (bag.BagSlots, bag.FreeSlots));
        // The count is taken inside the handler, which shows that things are added and reported
        // one by one: 3 in the bag at "d", 4 at "e".
        hero.Get<IBagController>().OnThingsAdded += t => seen.Add($"{t.Id} of {bag.BagContents.Count()}");
        hero.Get<IBagController>().OnThingDropped += t => seen.Add($"{t.Id} dropped");
        hero.Get<IEquipmentController>().OnThingTakenOff += t => seen.Add($"{t.Id} off");
        hero.Get<IEquipmentController>().OnThingPutOn += t => seen.Add($"{t.Id} on");

        hero.Push("HeroEvents.ThingsAdded", """{"things":[{"id":"d"},{"id":"e"}]}""");
        hero.Push("HeroEvents.ThingTakenOff", """{"thingId":"c"}""");
        hero.Push("HeroEvents.ThingPutOn", """{"thingId":"b"}""");
        // An id the hero does not have changes nothing and is not reported, here as in the last
        // drop below.
        hero.Push("HeroEvents.ThingPutOn", """{"thingId":"nobody's"}""");
        // "b" is worn by now, so a drop has to look beyond the bag. Two drops are pushed, but only
        // this one leads to a notice.
        hero.Push("HeroEvents.ThingDropped", """{"thingId":"b","reason":"broken-thing"}""");
        hero.Push("HeroEvents.ThingDropped", """{"thingId":"nobody's","reason":"broken-thing"}""");
        Assert.Equal(["d of 3", "e of 4", "c off", "b on", "b dropped"], seen);
        // "c" went to the end of the bag when it was taken off.
        Assert.Equal(["a", "d", "e", "c"], bag.BagContents.Select(t => t.Id));
        Assert.Empty(worn.WornStuff);
        Assert.Single(hero.Notices);
    }

    [Fact]
    public void A_changed_thing_is_found_by_its_old_id_and_goes_on_under_the_new_one()
    {
        using var hero = new PlayedHero(Profile);
        var worn = hero.Get<IHeroEquipment>();
        hero.Push("HeroEvents.FatigueUpdated.v1", """{"parentId":"c","thingId":"c2","value":9}""");
        // The value replaces the old fatigue and is not added to it: 10 - 9 = 1, where adding
        // would give 10 - 11 = -1.
        Assert.Equal(1, worn.FindInEquipment("c2")?.Endurance);

        // Nobody listens yet; the thing must change all the same.
        hero.Push("HeroEvents.ThingUpgradedEx", """{"parentId":"a","thing":{"id":"a2","parentId":"a","enhancement":{"count":1}}}""");
        Assert.Equal(1, hero.Get<IHeroBag>().FindInBag("a2")?.CraftCount);

        var deltas = new List<int>();
        hero.Get<IEquipmentController>().OnThingUpgraded += (_, delta) => deltas.Add(delta);
        // The parent is "c2", the id left by the fatigue event; "c" would no longer be found.
        hero.Push("HeroEvents.ThingUpgradedEx", """{"parentId":"c2","thing":{"id":"c3","parentId":"c2","improvements":[{"skill":"strength","value":4}]}}""");
        // The delta is the change in CraftCount: the new thing brings no enhancement, so 0 - 3 =
        // -3.
        Assert.Equal([-3], deltas);
        // Improvements are merged by skill: strength becomes 4 instead of 5, and craft, which the
        // event does not mention, stays at 1.
        Assert.Equal((4, 1), (worn.FindInEquipment("c3")!.Improvements["strength"], worn.FindInEquipment("c3")!.Improvements["craft"]));
    }

    [Fact]
    public void A_thing_tells_what_it_is_and_who_may_wear_it()
    {
        using var hero = new PlayedHero(Profile);
        I18N.Instance.SetServerStrings("stuff.sword.name=Sword\ntag.old=of old");
        var thing = hero.Get<IHeroEquipment>().FindInEquipment("c")!;
        // The modifier "old" is put after the name through the string "tag.old". Strength appears
        // once, with its sum, and the text ends with a line break.
        Assert.Equal("""
            <b>Sword of old</b>
            Right hand
            <sprite="hero_options" name=strength>Strength 5
            <sprite="hero_options" name=craft>Crafting 1

            """, Equipment.GetInfo(thing));
        // The second argument is compared with the thing's level 4: 3 is too low and yields a
        // reason, while an equal level is enough and leaves the reason empty.
        Assert.False(hero.Get<IHeroEquipment>().IsEquipmentAvailable(thing, 3, "", "", out var why));
        Assert.Equal("<color=red>Needs level 4</color>", why);
        Assert.True(hero.Get<IHeroEquipment>().IsEquipmentAvailable(thing, 4, "", "", out why));
        Assert.Equal("", why);
    }
}
