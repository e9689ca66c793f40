namespace Practice.Saves;

/// <param name="UnitId">The kind of unit; its level is a skill of the hero.</param>
internal sealed record Troop(int SlotId, string UnitId, int Count);
