using System.Text.Json.Nodes;

namespace QMNet;

/// <summary>Which hero is played, and all of it as the server last sent it whole.</summary>
public sealed class HeroSession
{
    public string HeroId = "";
    public bool IsSuperHero;
    public string[]? BattleInfo;
    /// <summary>How its last battle ended; null when nobody here has seen that.</summary>
    public bool? HasWonLast;
    public JsonNode? PlayerJSON;
    /// <summary>Something was ordered since while nobody listened for what comes of it.</summary>
    public bool IsOutdated;
}
