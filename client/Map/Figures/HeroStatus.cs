namespace StrategicalMap;

/// <summary>What a figure on the map is doing.</summary>
public enum HeroStatus { Map, Battle, PostBattle }

public static class HeroStatusExtension
{
    public static HeroStatus ToHeroStatus(this string? text) => text switch
    {
        "battle" => HeroStatus.Battle,
        "post-battle" => HeroStatus.PostBattle,
        _ => HeroStatus.Map,
    };
}
