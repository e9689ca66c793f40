using Player;

namespace UI.Quests;

/// <summary>The server may always give, so the bag may overflow. As soon as there is peace the player is asked what to keep.</summary>
public sealed class BagCheck : Engine.Scenes.Component
{
    private IHeroBag _heroBag = null!;

    private void Initialize(IHeroBag heroBag, IBagController bag)
    {
        _heroBag = heroBag;
        bag.OnThingsAdded += Check;
    }

    /// <summary>A battle is over, with its spoils in the bag.</summary>
    protected override void OnEnable() => Check(null);

    private void Check(Equipment? _)
    {
        if (_heroBag.FreeSlots >= 0 || UIManager.GetComponent<RewardDistributionDialog>() is not { } dialog || UIManager.IsOpen(dialog)) return;
        UIManager.GetComponent<Occasions>()?.Await(dialog, isModest: true, () => { if (_heroBag.FreeSlots < 0) dialog.PushWindow(); });
    }
}
