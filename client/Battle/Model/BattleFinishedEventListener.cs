using Player;
using QMNet;

namespace Quillmere.Battle;

/// <summary>Notes for the reward screens whether the bag can take the loot.</summary>
public sealed class BattleFinishedEventListener
{
    public BattleFinishedEventListener(IBattleNetManager battleNet, BagOverflowState bagOverflowState, IHeroBag heroBag) =>
        battleNet.AddSceneContextHandler("Battle.Finished", m => bagOverflowState.isOverflow = m.Items("loot").Count > heroBag.FreeSlots);
}
