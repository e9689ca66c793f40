namespace Practice.Saves;

/// <param name="UnitId">The kind of unit; its level is a skill of the hero.</param>
sealed record Troop(int SlotId, string UnitId, int Count);
