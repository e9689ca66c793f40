using System.Text.Json.Nodes;
using Engine;

namespace QMNet;

/// <summary>The door to the signed-in account: its heroes, its purse, and what can be asked of the server for it.</summary>
public static partial class UserAPI
{
    private static UserState State => Project.Get<UserState>();

    public static string premium { get => State.premium; set => State.premium = value; }
    public static long premiumDuration { get => State.premiumDuration; set => State.premiumDuration = value; }
    public static int crystals { get => State.crystals; set => State.crystals = value; }
    public static double quillcoins { get => State.quillcoins; set => State.quillcoins = value; }
    public static List<HeroInfo> heroes => State.heroes;
    public static int maxHeroes => State.maxHeroes;
    public static bool isBanned => State.isBanned;
    public static string superHeroId { get => State.superHeroId; set => State.superHeroId = value; }
    public static int starCount => State.starCount;
    public static JsonArray? gachas => State.gachas;

    public static string userId => LoginAPI.UserId;
    public static bool isSuperHero => superHeroId != "";
    public static bool IsTutorEnded() => LoginAPI.HasUser && !isSuperHero;

    /// <summary>A failure that ends the game: its kind by code, then what the server said.</summary>
    public static string GetFatalError(string err, string code) => $"{I18N.Instance.GetFatalError(code)}:\n{I18N.Instance.GetError(err)}";
}
