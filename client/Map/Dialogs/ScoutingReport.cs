using System.Globalization;
using System.Text.Json.Nodes;
using QMNet;

namespace UI.StrategicMap;

/// <summary>What the player knows of an opponent, as it is shown. A scout may come back with any part of it.</summary>
public sealed record ScoutingReport
{
    public const string Unknown = "???";
    private const int MostDigits = 18;
    /// <summary>What attracts to these bots makes them dangerous at any level.</summary>
    private static readonly string[] DangerousAttractiveness = ["strong", "legendary"];

    public readonly record struct Troop(string UnitId, int Level, string Count);

    public string Level { get; init; } = Unknown;
    public string Gold { get; init; } = Unknown;
    public string Mana { get; init; } = Unknown;
    /// <summary>Strength, stamina, intellect and resistance.</summary>
    public IReadOnlyList<string> Characteristics { get; init; } = [Unknown, Unknown, Unknown, Unknown];
    public IReadOnlyList<Troop> Army { get; init; } = [];
    public bool IsDangerous { get; init; }
    /// <summary>Empty for whoever is no player's hero.</summary>
    public string UserId { get; init; } = "";
    public string HeroId { get; init; } = "";

    /// <summary>With what a scout has found out; what he does not mention stays as it was.</summary>
    public ScoutingReport With(JsonNode found, int ownLevel)
    {
        var level = found.Text("level");
        return this with
        {
            Level = level == "" ? Level : level,
            IsDangerous = int.TryParse(level, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number)
                ? DangerousAttractiveness.Contains(found.Text("attractiveness")) || number - (double)ownLevel > 0.5 * Math.Sqrt(ownLevel)
                : IsDangerous,
            Gold = found.Text("gold") == "" ? Gold : Magnitude(found.Int("gold")),
            Mana = found.Text("mana") == "" ? Mana : found.Text("mana"),
            Characteristics = found.Text("strength") == "" ? Characteristics
                : [found.Text("strength"), found.Text("stamina"), found.Text("intellect"), found.Text("resistance")],
            Army = found.Child("army") == null ? Army : [.. found.Items("army").Select(Read)],
            UserId = found.Text("userId"),
            HeroId = found.Text("heroId"),
        };
    }

    private static Troop Read(JsonNode? troop) => new(troop.Text("unitId"), troop.Int("level"), (troop.Text("count"), troop.Text("exponent")) switch
    {
        ("", "") => Unknown,
        ("", var order) => Say($"scouting.army.order.{order}") is { Length: > 0 } words ? words : Unknown,
        _ => BattlerUnits.CountOf(troop.Int("count")),
    });

    /// <summary>A number of so many zeros: "100", "10k".</summary>
    private static string Magnitude(int zeros)
    {
        zeros = Math.Clamp(zeros, 0, MostDigits);
        return "1" + new string('0', zeros % 3) + new string('k', zeros / 3);
    }
}
