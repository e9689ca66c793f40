using System.Text.Json.Nodes;

namespace QMNet;

/// <summary>What is known of the signed-in account, apart from any one hero.</summary>
public sealed class UserState
{
    public string premium = "none";
    public long premiumDuration;
    public long crystals;
    public double quillcoins;
    public readonly List<HeroInfo> heroes = [];
    public int maxHeroes;
    public bool isBanned;
    /// <summary>The hero of the tutorial; empty once that is over.</summary>
    public string superHeroId = "";
    public int starCount;
    /// <summary>What the player has given last, while the server is being told.</summary>
    public int? StarsToSend;
    public JsonArray? gachas;
    public bool LoginFailed;
    /// <summary>The player knows, in this run, that a guest's heroes live on this device only.</summary>
    public bool WasReminded;
    /// <summary>The last answer that was taken in, and the one that is kept for whoever would ask the same next.</summary>
    public JsonObject? Answer, Kept;

    public static string ParserPlatform => OperatingSystem.IsAndroid() ? "android" : OperatingSystem.IsIOS() ? "ios" : "windowsEditor";

    public void Parse(JsonNode answer)
    {
        isBanned = answer.Bool("isBanned");
        maxHeroes = answer.Int("maxHeroes");
        premiumDuration = answer.Long("premiumDuration");
        crystals = answer.Long("crystals");
        quillcoins = answer.Double("quillcoins");
        premium = answer.Text("premium") is { Length: > 0 } id ? id : "none";
        superHeroId = answer.Text("superHeroId");
        starCount = answer.Child("starsList").Int(ParserPlatform);

        // During the tutorial the account's other heroes do not exist for the player, and there are no chests yet.
        var inTutorial = superHeroId != "";
        heroes.Clear();
        heroes.AddRange(answer.Items("heroes").Take(inTutorial ? 1 : int.MaxValue).Select(hero => new HeroInfo(hero)));
        if (!inTutorial) gachas = answer is JsonObject all && all.ContainsKey("gachas") ? all["gachas"] as JsonArray : [];
    }
}
