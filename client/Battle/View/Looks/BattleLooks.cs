/*
 * Turns three JSON texts into lookup tables once, in the constructor; afterwards they are only
 * read. Each row is first completed from the rows it inherits from, then deserialized into its
 * record. Troops and spells are found by the beginning of an id, while clips, missiles and lights
 * need their full name and throw when it is missing.
 */
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Quillmere.Battle;

/// <summary>
/// How troops, spells and their lights look and move: the tables under content/battle. Ids come from the server and may be
/// unknown or longer than those of a table: then the longest name answers with which the id begins, else "*".
/// </summary>
public sealed class BattleLooks
{
    private const string Any = "*";
    private static readonly JsonSerializerOptions Format =
        new(JsonSerializerDefaults.Web) { ReadCommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };
    private static readonly JsonDocumentOptions Text = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    private readonly Dictionary<string, TroopLook> _troops;
    private readonly Dictionary<string, SpellLook> _spells;
    private readonly Dictionary<string, LightLook> _lights;
    private readonly Dictionary<string, Clip> _clips;
    private readonly Dictionary<string, MissileLook> _missiles;

    public BattleLooks(string troops, string spells, string effects)
    {
        static JsonNode Parse(string json) => JsonNode.Parse(json, documentOptions: Text)!;
        var (moves, magic, air) = (Parse(troops), Parse(spells), Parse(effects));
        _troops = Read<TroopLook>(moves["troops"]);
        _clips = Read<Clip>(moves["clips"]);
        _missiles = Read<MissileLook>(air["missiles"], magic["missiles"]);
        _lights = Read<LightLook>(air["lights"], magic["lights"]);
        var visuals = Read<SpellLook>(magic["visuals"]);
        // Each spell row is only the name of a visual, so spells that name the same one share a
        // single SpellLook. A name without a visual throws here, at loading.
        _spells = magic["spells"]!.AsObject().ToDictionary(spell => spell.Key, spell => visuals[(string)spell.Value!], StringComparer.OrdinalIgnoreCase);
    }

    public static BattleLooks Load()
    {
        static string File(string name) => System.IO.File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "battle", name));
        return new(File("troops.json"), File("spells.json"), File("effects.json"));
    }

    public TroopLook Troop(string type) => Match(_troops, type) ?? _troops[Any];
    public SpellLook Spell(string fxId) => Match(_spells, fxId) ?? _spells[Any];
    /// <summary>Null for an effect that is not seen.</summary>
    public SpellLook? Effect(string effectType) => Match(_spells, effectType);
    public IEnumerable<SpellLook> Spells => _spells.Values;
    public Clip Clip(string name) => _clips[name];
    public MissileLook Missile(string name) => _missiles[name];
    public LightLook Light(string name) => _lights[name];
    public IEnumerable<TroopLook> Troops => _troops.Values;
    public IEnumerable<LightLook> Lights => _lights.Values;

    /// <summary>
    /// Cuts the id from its end until a key fits: with keys "orc" and "orcChief", "orcChief2" gives
    /// "orcChief" and "orcs" gives "orc". An empty id gives null.
    /// </summary>
    private static T? Match<T>(Dictionary<string, T> table, string id) where T : class
    {
        for (var length = id.Length; length > 0; length--)
            if (table.TryGetValue(id[..length], out var look)) return look;
        return null;
    }

    private static Dictionary<string, T> Read<T>(params JsonNode?[] tables)
    {
        // Names must be unique across the given tables, even apart from case, or Add throws.
        // Inheritance stays within one table.
        var rows = new Dictionary<string, T>(StringComparer.OrdinalIgnoreCase);
        foreach (var table in tables)
            foreach (var (name, _) in table!.AsObject())
            {
                var row = Whole(table, name);
                // Set after the merge, so that a row bears its own key and not an inherited name.
                row["name"] = name;
                rows.Add(name, row.Deserialize<T>(Format)!);
            }
        return rows;
    }

    /// <summary>What a row leaves out it has from the one it is "like", else from the row "*".</summary>
    private static JsonObject Whole(JsonNode table, string name)
    {
        // An absent row counts as empty, which lets a table do without "*".
        if (table[name] is not JsonObject row) return [];
        var whole = name == Any ? [] : Whole(table, row["like"]?.GetValue<string>() ?? Any);
        // Own values replace inherited ones whole, nested objects and nulls included. The clone is
        // needed because a JsonNode can have only one parent.
        foreach (var (key, value) in row) whole[key] = value?.DeepClone();
        return whole;
    }
}
