namespace Crafting;

/// <summary>What breaking a thing down would give: so many units of some of these resources.</summary>
public readonly record struct DisassembleForesight(int TotalResCount, string[] ResIds);

public readonly record struct DisassembleResult(ResourceResult[] Resources);

/// <param name="Lost">What found no room.</param>
public readonly record struct ResourceResult(string ResId, int Add, int Lost);
