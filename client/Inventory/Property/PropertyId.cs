namespace Property;

/// <summary>Where the hero's things are. Whatever is none of these is the storage of a city.</summary>
public static class PropertyId
{
    public const string BAG = "bag", CRAFT = "craft", MARKET = "market";

    public static bool IsSpecial(string? propertyId) => propertyId is BAG or CRAFT or MARKET;

    public static string NameOf(string propertyId) => IsSpecial(propertyId)
        ? Say("property.group." + propertyId) : I18N.Instance.GetServerOrClientString($"teleport.name.{propertyId}");
}
