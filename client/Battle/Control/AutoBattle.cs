namespace Quillmere.Battle;

/// <summary>Remembers in which battle the server plays the player's turns: who comes back to it after a break finds it so.</summary>
public sealed class AutoBattle
{
    public string? BattleId { get; set; }
}
