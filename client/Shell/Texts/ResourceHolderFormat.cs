using System.Globalization;

public enum ResourceHolderFormats { Default = 0, Price = 1, ShortenedPrice = 2 }

/// <summary>How amounts are written.</summary>
public static class ResourceHolderFormat
{
    public static string Format(ResourceHolderFormats format, long value) => format switch
    {
        ResourceHolderFormats.Price => PriceFormat(value),
        ResourceHolderFormats.ShortenedPrice => ShortenedPrice(value),
        _ => DefaultFormat(value),
    };

    public static string DefaultFormat(long value) => value.ToString(CultureInfo.InvariantCulture);
    /// <summary>With the thousands apart, as the player's language parts them.</summary>
    public static string PriceFormat(long value) => value.ToString("N0", QmCultureInfo.CurrentCulture);
    /// <summary>From ten thousand on in thousands.</summary>
    public static string ShortenedPrice(long value) => value < 10_000 ? PriceFormat(value) : PriceFormat(value / 1000) + "k";
}
