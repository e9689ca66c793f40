namespace Quillmere.Battle;

/// <summary>How a kind of troop moves and strikes.</summary>
/// <param name="Speed">Units a second.</param>
/// <param name="Attack">Names a <see cref="Clip"/>, as the next three do.</param>
/// <param name="Strike">The light of a blow, where it lands.</param>
/// <param name="Hit">Seconds for which a blow holds up what comes next.</param>
/// <param name="Death">Half of the seconds until it is gone.</param>
/// <param name="RunSpeed">Factor for walking, and the next for all other movements.</param>
public sealed record TroopLook(float Speed, string Attack, string Shot, string Hurt, string Idle, string Missile, string Strike, float Hit, float Death, float RunSpeed = 1, float OtherSpeed = 1);

/// <summary>How a spell or a lasting effect looks; the lights are named.</summary>
public sealed record SpellLook(string Kind, string? Cast = null, string? Hit = null, string? Stay = null, float CastTime = .6f, float HitDelay = .25f, float EndTime = 1.5f);
