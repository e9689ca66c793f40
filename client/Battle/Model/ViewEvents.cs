namespace Quillmere.Battle;

/// <summary>Somebody walks to this cell.</summary>
public sealed record TroopMoved(string participantId, string troopId, int cell);

public sealed record TroopAttacked(string participantId, string troopId, bool ranged, int targetCell, BattleAction[] actions);

/// <summary>Something has happened to or by a troop without a blow or a spell.</summary>
public sealed record TroopActed(string troopId, BattleAction[] actions);

/// <summary>A new round begins.</summary>
public sealed record TurnSwitched(float damageFactor, int turnCount);

public sealed record DefensiveStanceUpdate(string troopId, bool value);

public sealed record NewMessage(string participantId, string msg);

/// <param name="EntityId">Of the lasting effect that acts again, if it is one.</param>
/// <param name="FxId">What it looks like.</param>
/// <param name="SpellId">Names it and its picture; orders go by another id.</param>
/// <param name="ParticipantId">Whose leader casts; empty when nobody does.</param>
public sealed record Spelled(string EntityId, string FxId, string SpellId, string Caster, BattleAction[] Actions, string ParticipantId, int SpellLevel);

public sealed record ActiveTroopUpdated(string ActiveParticipantId, string ActiveTroopId);
