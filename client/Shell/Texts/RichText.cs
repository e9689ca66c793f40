using Microsoft.Xna.Framework;

public static class ColorConvertation
{
    /// <summary>For the colour tag of rich text.</summary>
    public static string ToHexString(this Color color) => $"#{color.R:X2}{color.G:X2}{color.B:X2}";
}

public static class ResourceUtils
{
    /// <summary>An amount behind the sign of its resource; red when the player has less.</summary>
    public static string GetPriceFormat(string resId, long count, bool isEnough = true) =>
        isEnough ? $"<sprite name={resId}>{count:N0}" : $"<sprite name={resId}><color=red>{count:N0}</color>";
}
