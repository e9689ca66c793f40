using System.Text.Json;
using System.Text.Json.Serialization;

namespace Quillmere.Battle;

public enum TutorUnitState { CanMove, CanAttack, CanShoot, ShootBlocked }
public enum HintType { UseSpell }
public enum SpellTargetType { Enemies, Allies }

/// <summary>For a kind of troop in a state.</summary>
public sealed record HintData(string UnitId, TutorUnitState State, string HintId, byte Count)
{
    /// <summary>How many more times it may be shown.</summary>
    public byte Count { get; set; } = Count;
}

public sealed record TurnHintData(int TurnNumber, HintType Type, string HintId);

public sealed record SpellTargetData(string SpellId, SpellTargetType TargetType);

/// <summary>What is explained in a battle. Hints are used up, so each battle reads them anew.</summary>
public sealed record BattleTutorSettings
{
    private static readonly JsonSerializerOptions Format = new(JsonSerializerDefaults.Web)
    {
        ReadCommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true, Converters = { new JsonStringEnumConverter() },
    };

    /// <summary>The key of a text with a place for the round.</summary>
    public string TurnSwitchHint { get; init; } = "";
    public IReadOnlyList<HintData> UnitHints { get; init; } = [];
    public IReadOnlyList<TurnHintData> TurnHints { get; init; } = [];
    public IReadOnlyList<SpellTargetData> SpellHints { get; init; } = [];

    public static Dictionary<string, BattleTutorSettings> Load() => Read(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "battle", "lessons.json")));
    public static Dictionary<string, BattleTutorSettings> Read(string json) =>
        JsonSerializer.Deserialize<Dictionary<string, BattleTutorSettings>>(json, Format)!;

    /// <param name="firstEnemy">The kind of the opponent's first troop.</param>
    public static string GetSettingsId(bool isTutorialHero, string? firstEnemy) => (isTutorialHero, firstEnemy) switch
    {
        (true, "spider") => "TutorFirst",
        (true, "troll") => "TutorSecond",
        (true, "dragon_dark") => "TutorThird",
        _ => "Default",
    };

    public HintData? GetHintData(string unitId, TutorUnitState state) => UnitHints.FirstOrDefault(hint => hint.UnitId == unitId && hint.State == state);
    public TurnHintData? GetTurnHintData(int currentTurn) => TurnHints.FirstOrDefault(hint => hint.TurnNumber == currentTurn);
    public SpellTargetData? GetSpellHintData(string spellId) => SpellHints.FirstOrDefault(hint => hint.SpellId == spellId);
}
