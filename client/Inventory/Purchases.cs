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
        if (!UIManager.TryToPush(UIManager.GetComponent("bank"))) Project.Get<INotifier>().Notify(Lacking("crystal"));
    }

    /// <summary>That the player has too little of a resource; 12 stands for any number that takes the plural.</summary>
    public static string Lacking(string resId) =>
        Say("warning.notenoughresources.name").Fill($"<nobr><sprite name={resId}> {I18N.Instance.GetCase(12, $"value.{resId}")}</nobr>");
}
