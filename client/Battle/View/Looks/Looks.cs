namespace Quillmere.Battle;

/// <summary>How a kind of troop moves and strikes. Names of deeds are those of the moments at which they are seen.</summary>
public sealed record TroopLook(Deed Attack, Deed Shot, Deed Hurt, Deed Idle)
{
    /// <summary>Units a second, on foot and in the air.</summary>
    public float Speed { get; init; }
    public float FlySpeed { get; init; }
    /// <summary>Factor for walking, and the next for all other movements.</summary>
    public float RunSpeed { get; init; } = 1;
    public float OtherSpeed { get; init; } = 1;

    /// <summary>Seconds for which a blow holds up what comes next.</summary>
    public float Hit { get; init; }
    /// <summary>Half of the seconds until it is gone.</summary>
    public float Death { get; init; }

    /// <summary>At a foe behind its back.</summary>
    public Deed? Behind { get; init; }
    /// <summary>Over and over on its way, on foot and in the air.</summary>
    public Deed? Run { get; init; }
    public Deed? Fly { get; init; }
    /// <summary>Before it flies or dives, and when it is back on the ground.</summary>
    public Deed? Leave { get; init; }
    public Deed? Arrive { get; init; }
    /// <summary>Without a movement for it, it falls over.</summary>
    public Deed? Dead { get; init; }

    /// <summary>It goes under the ground and comes up where it wants to be.</summary>
    public bool Dives { get; init; }
    /// <summary>It stays in the air for a while after a flight, and may strike from there.</summary>
    public bool Hovers { get; init; }
    /// <summary>Its picture does, while most look to the right.</summary>
    public bool LooksLeft { get; init; }
    /// <summary>Death turns it to stone.</summary>
    public bool Petrifies { get; init; }

    public IEnumerable<Deed> Deeds => new[] { Attack, Shot, Hurt, Idle, Behind, Run, Fly, Leave, Arrive, Dead }.OfType<Deed>();
}

/// <summary>One thing that a troop does, with all that is seen and heard of it.</summary>
/// <param name="Clip">How the card moves.</param>
/// <param name="Light">Seen on itself, after this part of the time; one that goes on ends with the movement.</param>
/// <param name="Beam">The light flies to the foe.</param>
/// <param name="Sound">Begins a moment before the blow, or at once where there is none.</param>
/// <param name="Strike">The light where the blow lands.</param>
/// <param name="Missile">Flies to the foe when the movement reaches its blow.</param>
public sealed record Deed(
    string? Clip = null, string? Light = null, float After = 0, bool Beam = false, string? Sound = null, string? Strike = null, string? Missile = null);
