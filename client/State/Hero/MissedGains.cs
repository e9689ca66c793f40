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
        Things = [.. from thing in HeroAPI.PlayerJSON.Items("bag")
            let id = thing.Text("id") where bag.FindInBag(id) == null && equipment.FindInEquipment(id) == null select thing!.DeepClone()];
        Resources = [.. from id in now.Keys.Union(resources.Resources.Keys)
            let delta = now.GetValueOrDefault(id) - resources.Resources.GetValueOrDefault(id) where delta != 0
            select new JsonObject { ["id"] = id, ["count"] = delta }];
        if (Things.Count > 0) Tell("HeroEvents.ThingsAdded");
        if (Resources.Count > 0) Tell("HeroEvents.ResourcesUpdated");
        done(true);
    }

    /// <summary>Tells of them under this name.</summary>
    public void Tell(string name) => bus.RecieveData(
        new JsonObject { ["$type"] = name, ["things"] = Things.DeepClone(), ["resources"] = Resources.DeepClone() }.ToJsonString());
}
