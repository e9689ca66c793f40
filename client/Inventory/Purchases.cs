using QMNet;
using QMNet.Analytics;

namespace UI.Inventory;

/// <summary>What goes with everything that is bought for crystals.</summary>
internal static class Purchases
{
    /// <summary>Tells those who improve the game.</summary>
    public static void Tell(string what, long price, string? id = null)
    {
        var purchase = new Dictionary<string, object>
        {
            ["purchaseId"] = id ?? HeroAPI.HeroIdWithoutDash, ["purchaseType"] = what, ["purchaseCurrency"] = "crystals", ["purchaseAmount"] = 1,
            ["purchasePrice"] = price,
        };
        AnalyticsEventManager.Instance?.SendEvent(AnalyticEvent.InAppPurchase, new(ParamsObj: purchase));
    }

    /// <summary>The player has fewer crystals than it takes.</summary>
    public static void GoToBank()
    {
        UIManager.Close();
        if (!UIManager.TryToPush(UIManager.GetComponent("bank"))) Project.Get<INotifier>().Notify(ResourceHolder.Lacking("crystal"));
    }
}
