namespace QMNet.Analytics;

/// <summary>Tells what was bought for crystals.</summary>
public static class Purchases
{
    /// <param name="id">What exactly it was; without it the hero counts.</param>
    public static void Tell(string type, long price, string? id = null) =>
        AnalyticsEventManager.Instance?.SendEvent(AnalyticEvent.InAppPurchase, new(ParamsObj: new Dictionary<string, object>
        {
            ["purchaseId"] = id ?? HeroAPI.HeroIdWithoutDash, ["purchaseType"] = type, ["purchaseCurrency"] = "crystals",
            ["purchaseAmount"] = 1, ["purchasePrice"] = price,
        }));
}
