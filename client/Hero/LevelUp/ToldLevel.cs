namespace UI.LevelUp;

/// <summary>What the player has last been told of the hero's growth. A level that came while nobody listened is told of later.</summary>
public sealed class ToldLevel
{
    /// <summary>0 when this hero has only just entered.</summary>
    public int Level { get; set; }
    public Dictionary<string, long> Skills { get; } = [];
}
