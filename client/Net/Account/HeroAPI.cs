using System.Text.Json.Nodes;
using Engine;

namespace QMNet;

/// <summary>The door to the hero that is played.</summary>
public static partial class HeroAPI
{
    private static HeroSession Session => Project.Get<HeroSession>();

    public static string HeroId { get => Session.HeroId; set => Session.HeroId = value; }
    public static bool IsSuperHero { get => Session.IsSuperHero; set => Session.IsSuperHero = value; }
    public static string[]? BattleInfo => Session.BattleInfo;
    /// <summary>The hero as it was when its state was last asked for; what happened since has been pushed, not written here.</summary>
    public static JsonNode? PlayerJSON => Session.PlayerJSON;
    public static string HeroIdWithoutDash => HeroId.Replace("-", "");

    public static void SetHeroId(string heroId, bool isSuperHero) => (HeroId, IsSuperHero) = (heroId, isSuperHero);
    public static void ClearBattleInfo() => Session.BattleInfo = null;
    public static void ParsePlayer(string text) => Session.PlayerJSON = Json.TryParse(text);
}
