using QMNet;

/// <summary>One offer on a city's market.</summary>
/// <param name="TradeTime">When it was put up, in local time.</param>
/// <param name="SellerUserId">Empty when the server names nobody.</param>
public sealed record LotInfo(string Id, long Price, string Currency, IItem Item, DateTime TradeTime, string SellerUserId, string LocationId, string CityId)
{
    public LotInfo(IItem item, long price, string lotId, string currency, long tradeTime, string sellerUserId, string locationId, string cityId)
        : this(lotId, price, currency, item, TimeUtils.FromUnixToLocal(tradeTime), sellerUserId, locationId, cityId) { }

    /// <summary>Never while nobody knows how long offers last.</summary>
    public bool IsExpired => PremiumAPI.LotTimeout > 0 && (ServerClock.UtcNow - TradeTime.ToUniversalTime()).TotalMilliseconds > PremiumAPI.LotTimeout;

    /// <summary>What is offered, and how much of it, for a text.</summary>
    public string Title => Engine.Widgets.Markup.Escape(Item.Name.TrimExt()) + (Item is ResourceItem ? $" ×{ResourceHolderFormat.PriceFormat(Item.Value)}" : "");
}
