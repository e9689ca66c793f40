namespace Quillmere.Battle;

/// <summary>What is lit on the field at one time. Signs stand on some of these cells and tell what an order would mean.</summary>
public sealed record CellLights
{
    public IReadOnlyCollection<int> Blue { get; init; } = [];
    public IReadOnlyCollection<int> LightBlue { get; init; } = [];
    public IReadOnlyCollection<int> Red { get; init; } = [];
    public IReadOnlyCollection<int> LightRed { get; init; } = [];
    public IReadOnlyCollection<int> Green { get; init; } = [];
    public IReadOnlyCollection<int> Gray { get; init; } = [];
    public IReadOnlyCollection<int> Yellow { get; init; } = [];
    public IReadOnlyCollection<int> MeleeSigns { get; init; } = [];
    public IReadOnlyCollection<int> RangeSigns { get; init; } = [];
    public IReadOnlyCollection<int> WeakRangeSigns { get; init; } = [];
}

/// <summary>The field as it shows itself to the player who gives orders.</summary>
public interface ICellLights
{
    /// <summary>In place of all that was lit before.</summary>
    void Light(CellLights lights);
    /// <summary>Lays a spell's area over what is lit; the next lights take it away.</summary>
    void ShowArea(int cell, int radius);
    /// <summary>A touch that means nothing is answered by the whole field.</summary>
    void Flash();
    /// <summary>The cell that would be chosen now.</summary>
    int? Choice { set; }
    /// <summary>The cell of the troop that acts, or the one it is going to strike from.</summary>
    int? Acting { set; }
}
