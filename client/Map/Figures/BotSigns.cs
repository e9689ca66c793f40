using Engine.Boards;
using Engine.Painting;
using Microsoft.Xna.Framework;

namespace StrategicalMap;

/// <summary>The light in which bots shine that are worth a meeting, by the server's word for it.</summary>
public static class BotGlowingStorage
{
    public static readonly IReadOnlyDictionary<string, uint> Attractiveness = new Dictionary<string, uint>
    {
        ["rich"] = 0xFFC850, ["rare"] = 0xB070FF, ["strong"] = 0xFF5038, ["legendary"] = 0xFF9030,
    };
}

/// <summary>Ground on which one is attacked; it glows while the own hero is in danger there.</summary>
/// <param name="size">Cells on a side.</param>
public sealed class BotAggressiveness(Board board, int size, uint colour)
{
    private bool _isStirred;

    /// <summary>How far from the bot its ground reaches.</summary>
    public float Reach => size / 2f;

    public void SetStirred(bool value)
    {
        _isStirred = value;
        board.Change();
    }

    public void Draw(BoardBatch batch, Vector3 at, float time)
    {
        if (!_isStirred) return;
        var beat = .75f + .25f * MathF.Sin(time * 6);
        batch.Lay(board.Atlas.Glow(), at, size * 2.2f, Tone.Light(colour, .3f * beat));
        batch.Lay(board.Atlas.Danger(), at, size * 1.4f, Tone.Xna(colour, .7f * beat));
    }
}

/// <summary>The likelier a bot attacks, the fiercer its ground looks.</summary>
public static class AggressivenessController
{
    private static readonly uint[] aggrTypes = [0xE07830, 0xE85A28, 0xF04020, 0xFF2814];

    /// <summary>Null for those that never attack.</summary>
    /// <param name="aggrChance">In percent.</param>
    public static BotAggressiveness? Make(Board board, int aggrChance, int aggrRadius) =>
        aggrChance < 1 ? null : new(board, Math.Max(0, aggrRadius) + 1, aggrTypes[Level(aggrChance)]);

    public static int Level(int aggrChance) => Math.Clamp((int)MathF.Ceiling(aggrChance / 100f * aggrTypes.Length) - 1, 0, aggrTypes.Length - 1);
}
