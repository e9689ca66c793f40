using Containers;

namespace Quillmere.Battle;

/// <summary>Who or what a line is about.</summary>
/// <param name="Grade">The tier, which colours the badge.</param>
/// <param name="UnitsCount">0 where there is nothing to count: then the name tells.</param>
/// <param name="UnitName">As markup.</param>
public sealed record LogTableUnitData(PictureKey Icon, int Grade, int StarsCount, long UnitsCount, string UnitName, bool IsBelongsToPlayer);

/// <summary>One thing that has happened, as it will be shown when somebody scrolls there. Two of them are never the same.</summary>
public abstract class LogTableLine;

/// <summary>A new round: everything above it belongs there.</summary>
public sealed class LogTableTurnLine(string message) : LogTableLine
{
    public string Message => message;
}

public sealed class LogTableTextLine(LogTableUnitData? unit, string message) : LogTableLine
{
    public LogTableUnitData? Unit => unit;
    public string Message => message;
}

/// <param name="damager">Null when nobody knows it.</param>
public sealed class LogTableDamageLine(LogTableUnitData? damager, LogTableUnitData target, LogDamageData damage) : LogTableLine
{
    public LogTableUnitData? Damager => damager;
    public LogTableUnitData Target => target;
    public LogDamageData Damage => damage;
}
