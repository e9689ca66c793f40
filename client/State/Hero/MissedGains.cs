using System.Text.Json.Nodes;
using QMNet;

namespace Player;

/// <summary>
/// What has come into the purse or the bag while the line was broken, or left the purse, is told as if it came only now: nothing
/// has to be made anew for it.
/// </summary>
public sealed class MissedGains(IEventManager bus, IHeroResources resources, IHeroBag bag, IHeroEquipment equipment) : ICatchUp
{
    /// <summary>Of the last break.</summary>
    public JsonArray Things { get; private set; } = [];
    /// <inheritdoc cref="Things"/>
    public JsonArray Resources { get; private set; } = [];

    public void CatchUp(Action<bool> done)
    {
        var now = new HeroResources().Resources;
        TellOfEnhanced();
        Things = [.. HeroAPI.PlayerJSON.Items("bag").Where(IsNew).Select(thing => thing!.DeepClone())];
        Resources = [.. from id in now.Keys.Union(resources.Resources.Keys)
            let delta = now.GetValueOrDefault(id) - resources.Resources.GetValueOrDefault(id) where delta != 0
            select new JsonObject { ["id"] = id, ["count"] = delta }];
        if (Things.Count > 0) Tell("HeroEvents.ThingsAdded");
        if (Resources.Count > 0) Tell("HeroEvents.ResourcesUpdated");
        done(true);
    }

    private bool IsNew(JsonNode? thing) => bag.FindInBag(thing.Text("id")) == null && equipment.FindInEquipment(thing.Text("id")) == null;

    /// <summary>An enhanced thing has another id, and is the same all the same.</summary>
    private void TellOfEnhanced()
    {
        var now = HeroAPI.PlayerJSON.Items("bag").Concat(HeroAPI.PlayerJSON.Items("equipment")).ToArray();
        var gone = bag.BagContents.Concat(equipment.WornStuff).ExceptBy(now.Select(thing => thing.Text("id")), thing => thing.Id).ToList();
        foreach (var thing in now.Where(IsNew).ToArray())
        {
            if (gone.Find(one => (one.TemplateId, one.Level, one.quality) == (thing.Text("tagId"), thing.Long("level"), thing.Int("quality"))) is not { } before) continue;
            gone.Remove(before);
            bus.RecieveData(new JsonObject { ["$type"] = "HeroEvents.ThingUpgradedEx", ["parentId"] = before.Id, ["thing"] = thing!.DeepClone() }.ToJsonString());
        }
    }

    /// <summary>Tells of them under this name.</summary>
    public void Tell(string name) => bus.RecieveData(
        new JsonObject { ["$type"] = name, ["things"] = Things.DeepClone(), ["resources"] = Resources.DeepClone() }.ToJsonString());
}
