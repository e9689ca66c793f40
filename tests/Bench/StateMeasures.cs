/*
 * Times two kinds of work on the game's state: parsing large catalogues and applying pushed
 * events. CataloguesReady writes three catalogues with List and gives them to Parse, while
 * EventsApplied sends its events through Push. Both run five rounds through Best.Of, and each
 * round makes its own PlayedHero before the clock starts.
 */
using System.Diagnostics;
using System.Text.Json.Nodes;
using QMResources;
using Skills;
using Tests.State;

namespace Tests.Bench;

public sealed class CataloguesReady() : Measure("2,000 units, 500 resources, 1,000 talents: ready", 300, "ms")
{
    public override double Take()
    {
        var resources = List("resources", 500, i => new() { ["id"] = $"resource-{i}", ["isTradeable"] = true });
        // Ten talents form a chain in each of 100 groups. For i = 14 the id is unit1-4, a tier of
        // level 4 that requires unit1-3; i = 10 begins the chain and requires nothing.
        var talents = List("talents", 1000, i => new()
        {
            ["id"] = $"unit{i / 10}-{i % 10}", ["groupId"] = $"unit{i / 10}", ["typeId"] = "unit", ["tag"] = i % 5 == 4 ? "tier" : "skill", ["level"] = i % 10,
            ["requirements"] = i % 10 == 0 ? new JsonArray() : new JsonArray($"unit{i / 10}-{i % 10 - 1}"), ["price"] = new JsonObject { ["resourceId"] = "gold", ["count"] = i },
        });
        // Ten levels for each of 200 types: i = 14 gives the id unit14, the type unit1 and level
        // 5.
        var units = List("units", 2000, i => new()
        {
            ["id"] = $"unit{i / 10}{i % 10}", ["typeId"] = $"unit{i / 10}", ["raceId"] = "human", ["level"] = i % 10 + 1, ["health"] = i, ["speed"] = 5, ["initiative"] = 7,
            ["attack"] = JsonNode.Parse("""{"physic":{"min":2,"max":5},"magic":{"min":1,"max":2},"farAttack":{"radius":6,"threshold":4,"farCount":9,"breakFactor":0.5}}"""),
            ["price"] = new JsonArray(new JsonObject { ["resourceId"] = "gold", ["count"] = i }),
        });
        return Best.Of(5, () => Parse(resources, talents, units));
    }

    private static double Parse(string resources, string talents, string units)
    {
        using var hero = new PlayedHero();
        var (resourceManager, talentManager, troopFactory) = (hero.Get<IResourceManager>(), hero.Get<ITalentManager>(), hero.Get<ITroopFactory>());
        // The managers are fetched before this, so the clock counts the three parses and not the
        // making of the hero.
        var time = Stopwatch.StartNew();
        resourceManager.ParseResources(resources);
        talentManager.ParseTree(talents);
        troopFactory.ParseUnits(units);
        return time.Elapsed.TotalMilliseconds;
    }

    private static string List(string key, int count, Func<int, JsonObject> make) =>
        new JsonObject { [key] = new JsonArray([.. Enumerable.Range(0, count).Select(make)]) }.ToJsonString();
}

public sealed class EventsApplied() : Measure("1,000 pushed events applied", 20, "ms")
{
    public override double Take() => Best.Of(5, Push);

    private static double Push()
    {
        using var hero = new PlayedHero("""{"troops":[{"slotId":0,"unitId":"elf","count":500}]}""");
        // ToArray writes the 200 texts now; left lazy, they would be put together inside the timed
        // loop.
        var things = Enumerable.Range(0, 200).Select(i =>
            $$"""{"things":[{"id":"thing{{i}}","tagId":"sword","slotId":"handRight","level":{{i}},"improvements":[{"skill":"strength","value":3}]}]}""").ToArray();
        var time = Stopwatch.StartNew();
        // Five events in each of 200 rounds make the 1,000 of the title.
        foreach (var added in things)
        {
            hero.Push("HeroEvents.ThingsAdded", added);
            hero.Push("HeroEvents.ResourcesUpdated", """{"resources":[{"id":"gold","count":5},{"id":"wood","count":1}]}""");
            hero.Push("HeroEvents.ExperienceAdded", """{"value":10}""");
            hero.Push("HeroEvents.TroopsUpdated", """{"troops":[{"slotId":0,"unitId":"elf","count":"-1"}]}""");
            hero.Push("HeroEvents.SkillsAndTalentsUpdated", """{"properties":{"skills":{"strength":12,"leadership":30}}}""");
        }
        return time.Elapsed.TotalMilliseconds;
    }
}
