namespace Quillmere.Battle;

/// <summary>All that has happened, the newest first. Nothing is drawn for it until somebody looks.</summary>
public sealed class BattleLogTable
{
    private readonly List<LogTableLine> _lines = [];

    public event Action? Changed;

    public IReadOnlyList<LogTableLine> Lines => _lines;

    public void AddTurnLog(string text) => Add(new LogTableTurnLine(text));
    public void AddTextLog(LogTableUnitData? unit, string text) => Add(new LogTableTextLine(unit, text));
    public void AddDamageLog(LogTableUnitData? damager, LogTableUnitData target, LogDamageData damageData) =>
        Add(new LogTableDamageLine(damager, target, damageData));

    private void Add(LogTableLine line)
    {
        _lines.Insert(0, line);
        Changed?.Invoke();
    }
}
