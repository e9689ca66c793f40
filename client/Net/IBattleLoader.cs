using QMNet;

namespace UI;

/// <summary>The screen on which two sides face each other while their battle loads.</summary>
public interface IBattleLoader : ILoader
{
    void Init(BattleStateData battleState);
    /// <summary>Game time at which the loading began.</summary>
    float LoadBeganTime { get; set; }
}
