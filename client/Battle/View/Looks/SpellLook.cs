using Engine.Painting;

namespace Quillmere.Battle;

/// <summary>How a spell or a lasting effect looks. The lights are named, times are in seconds and come in this order.</summary>
public sealed record SpellLook(string Name)
{
    /// <summary>The look of spells that nobody has given one.</summary>
    public const string Empty = "EmptyFX";

    /// <summary>Around the leader who casts, for so long.</summary>
    public string? Cast { get; init; }
    public float CastTime { get; init; }
    /// <summary>Flies from the leader to the first one hurt.</summary>
    public string? Missile { get; init; }
    /// <summary>Over the whole field until all are struck.</summary>
    public string? Sky { get; init; }

    /// <summary>Where the effect lies, else on the first one touched; and how long nothing else happens.</summary>
    public string? Burst { get; init; }
    public float Before { get; init; }
    /// <summary>The same, only when somebody is hurt or healed.</summary>
    public float HitDelay { get; init; }
    /// <summary>On each as its number appears.</summary>
    public string? Hit { get; init; }
    /// <summary>Before each of them, and what all share.</summary>
    public float Each { get; init; }
    public float Volley { get; init; }
    public float After { get; init; }
    /// <summary>Of the ground, in the units of the battle: with each of them, or once.</summary>
    public float Shake { get; init; }
    public float ShakeTime { get; init; }

    /// <summary>For as long as the effect lasts, and whenever its troop is hurt meanwhile.</summary>
    public string? Stay { get; init; }
    public string? Struck { get; init; }
    /// <summary>How far it may lie aside from its cell, in the units of the battle.</summary>
    public float Astray { get; init; }
    /// <summary>Its troop has this colour, and perhaps stands in ice.</summary>
    public string? Tint { get; init; }
    public float TintStrength { get; init; } = .5f;
    public float TintTime { get; init; } = .6f;
    public bool IsFrozen { get; init; }

    public uint Tone => PictureTable.ReadColour(Tint ?? "FFFFFF");
    public IEnumerable<string> Lights => new[] { Cast, Sky, Burst, Hit, Stay, Struck }.OfType<string>();
}
