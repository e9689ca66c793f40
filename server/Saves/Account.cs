using System.Text.Json.Serialization;

namespace Practice.Saves;

internal sealed class Account
{
    public required string Id { get; init; }

    /// <summary>Only its hash is kept, so the file signs nobody in.</summary>
    public required string TokenHash { get; init; }

    /// <summary>Of those who came back by e-mail or a social network, from whatever device.</summary>
    public List<string> OtherTokenHashes { get; init; } = [];

    public List<Identity> Identities { get; init; } = [];

    /// <summary>Played by the server; made anew at every start.</summary>
    [JsonIgnore]
    public bool IsScripted { get; init; }

    public List<Hero> Heroes { get; init; } = [];

    public int MaxHeroes { get; set; } = 2;

    public bool IsBanned { get; set; }

    public int Crystals { get; set; } = 500;

    public double Quillcoins { get; set; }

    public string Premium { get; set; } = "none";

    public long PremiumEnd { get; set; }

    public Dictionary<string, int> Stars { get; init; } = [];

    /// <summary>What features keep for this account.</summary>
    public Sections Own { get; init; } = [];
}
