using QMNet;
using QMNet.Analytics;

namespace Quillmere.Battle;

/// <summary>Tells analytics what a hero has paid crystals for in a battle.</summary>
internal static class Purchases
{
    public static void Tell(string type, int price) =>
        AnalyticsEventManager.Instance?.SendEvent(AnalyticEvent.InAppPurchase, new(ParamsObj: new Dictionary<string, object>
        {
            ["purchaseId"] = HeroAPI.HeroIdWithoutDash, ["purchaseType"] = type, ["purchaseCurrency"] = "crystals",
            ["purchaseAmount"] = 1, ["purchasePrice"] = price,
        }));
}
