using System.Text.Json.Nodes;
using Engine;
using UI.Premium;

namespace QMNet
{
    /// <summary>The door to what crystals buy.</summary>
    public static class PremiumAPI
    {
        private static CrystalShop Shop => Project.Get<CrystalShop>();

        public static IReadOnlyList<Premium> Premiums => Shop.Premiums;
        public static JsonArray Gold => Shop.Gold;
        public static JsonArray Shields => Shop.Shields;
        /// <summary>Crystals for the troops lost in a battle.</summary>
        public static int ArmyRetrieveCost => Shop.ArmyRetrieveCost;
        /// <summary>Crystals for each minute that an upgrade still needs.</summary>
        public static int UpgradeRatio => Shop.UpgradeRatio;
        public static int AddHeroCost => Shop.AddHeroCost;
        public static int ClassResetCost => Shop.ClassResetCost;
        public static int BattleRetreatCost => Shop.BattleRetreatCost;
        /// <summary>Milliseconds that an offer stays on a market.</summary>
        public static long LotTimeout => Shop.LotTimeout;
        public static bool IsLoaded => Shop.IsLoaded;
        public static bool IsAdsEnabled => Shop.IsAdsEnabled;

        public static void RequestAll(Action<string>? onFail) => Shop.RequestAll(onFail);

        /// <summary>One without an id when there is none.</summary>
        public static Premium GetPremiumById(string premId)
        {
            if (Premiums.FirstOrDefault(p => p.id == premId) is { } premium) return premium;
            Log.Warning($"Could not find a premium with id {premId}");
            return new(null);
        }
    }
}

namespace UI.Premium
{
    using QMNet;

    /// <summary>A time in which the hero gains more, for crystals.</summary>
    public sealed class Premium(JsonNode? json)
    {
        public string id { get; } = json.Text("id");
        public string type { get; } = json.Text("tpe");
        public int duration { get; } = json.Int("duration");
        public int cost { get; } = json.Int("cost");
        public float expMultiplier { get; } = json.Float("expMultiplicator");
        public float goldMultiplier { get; } = json.Float("resourceMultiplicator");
        public bool isBuyable { get; } = json.Bool("isBuyable");
        public int benefit { get; } = json.Int("benefit");
        public string labelKey { get; } = json.Text("label");
    }
}
