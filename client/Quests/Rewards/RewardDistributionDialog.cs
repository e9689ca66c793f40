/*
 * Lets the player split the bag's contents into what stays and what is dropped. Open deals the
 * things into two storages, Bag and RewardPanel; TransferItem moves the selected one across, and
 * AcceptReward closes the dialog or, after a confirmation, drops whatever lies in RewardPanel.
 * Moving changes only the two storages; the server hears of it in Drop. Both storages share one
 * selection, kept by Choose, which tells listeners through Changed.
 */
using Engine.Widgets;
using Player;
using QMNet;
using QMNet.Packets.Hero;
using QMResources;
using QMSkills;

namespace UI.Quests;

/// <summary>The hero carries more than the bag holds: the player says what stays, and the rest is thrown away.</summary>
public sealed class RewardDistributionDialog : UIDialog
{
    private IHeroBag _heroBag = null!;
    private IHeroSkills _heroSkills = null!;
    private IWarningMessage _warningMessage = null!;
    private ItemRenderer _renderer = null!;
    private WindowFrame? _frame;
    private SellableItem? _selectedItem;

    /// <summary>Another card is chosen, or none.</summary>
    internal event Action? Changed;

    internal ItemStorage Bag { get; private set; } = null!;
    internal ItemStorage RewardPanel { get; private set; } = null!;
    internal Equipment? Selected => _selectedItem?.Thing;
    internal bool IsSelectedInBag { get; private set; }

    protected internal override WindowFrame Frame => _frame ??= RewardDistributionLayout.Make(this, _renderer);

    /// <summary>What is worn has its place in the bag, too.</summary>
    private long Room => _heroSkills.GetSkill(SKILLS.BAGCAPACITY) - _heroBag.WornSlots;
    private long FreeSlots => Room - Things(Bag).Count();
    private Equipment[] ItemsToDrop => [.. Things(RewardPanel)];

    internal void TransferItem()
    {
        if (Selected is not { } thing || Busy.IsBusy) return;
        var (from, to) = IsSelectedInBag ? (Bag, RewardPanel) : (RewardPanel, Bag);
        // Only the way into the bag is limited, and at 0 free slots it is already closed. Taking
        // things out is possible even when the bag is overfull.
        if (!IsSelectedInBag && FreeSlots <= 0)
        {
            _warningMessage.Show(Say("rewardscreen.nobagslots"));
            return;
        }
        from.ThingDropped(thing);
        to.ThingAdded(thing);
        // The selection stays on the side the thing came from, so several can be moved in a row;
        // the other side is tried only when nothing is left there.
        if (!from.SelectFirstItem()) to.SelectFirstItem();
    }

    internal void AcceptReward()
    {
        // The list is taken once here, so the things dropped after the confirmation are the same
        // ones whose prices were summed in the question.
        if (FreeSlots < 0) _warningMessage.Show(Say("rewardscreen.distribution.needmorespace"));
        else if (ItemsToDrop is not { Length: > 0 } things) Leave();
        else _warningMessage.Show(
            Say("rewardscreen.distribution.dropwarning").Fill($"<sprite name=gold>{ResourceHolderFormat.PriceFormat(things.Sum(thing => thing.Price.value))}"),
            Say("rewardscreen.distribution.accept"), Say("rewardscreen.distribution.cancel"), () => Drop(things));
    }

    protected internal override void Accept() => AcceptReward();

    protected internal override void Open()
    {
        var things = _heroBag.BagContents.ToArray();
        // With a capacity of 30, 5 worn and 27 things, Room is 25: the first 25 go to Bag, the
        // last 2 to RewardPanel. Room can fall below zero when more is worn than fits, and the
        // clamp keeps the ranges below valid.
        var kept = (int)Math.Clamp(Room, 0, things.Length);
        var nothing = new Dictionary<string, long>();
        Bag.Init(things[..kept], nothing, getFreeSlots: () => (int)Math.Clamp(FreeSlots, 0, int.MaxValue));
        RewardPanel.Init(things[kept..], nothing);
        // Cleared first, or a card from an earlier opening would stay selected when both storages
        // are empty.
        Choose(null, false);
        if (!Bag.SelectFirstItem()) RewardPanel.SelectFirstItem();
    }

    private static IEnumerable<Equipment> Things(ItemStorage items) => items.Cards.Select(card => card.Thing).OfType<Equipment>();

    private void Initialize(IHeroBag heroBag, IHeroSkills heroSkills, IResourceManager resourceManager, ItemRenderer renderer, IWarningMessage warningMessage,
        IBagController bagController)
    {
        (_heroBag, _heroSkills, _renderer, _warningMessage) = (heroBag, heroSkills, renderer, warningMessage);
        (Bag, RewardPanel) = (new(resourceManager, newestLast: true), new(resourceManager, newestLast: true));
        Bag.OnItemSelected += card => Choose(card, true);
        RewardPanel.OnItemSelected += card => Choose(card, false);
        bagController.OnThingsAdded += Add;
        bagController.OnThingDropped += Remove;
    }

    private void Choose(SellableItem? card, bool isInBag)
    {
        // The old card is released before the new one is marked; the other way round, choosing the
        // same card again would leave it unmarked.
        _selectedItem?.Selected = false;
        card?.Selected = true;
        (_selectedItem, IsSelectedInBag) = (card, isInBag);
        Changed?.Invoke();
    }

    private void Add(Equipment thing)
    {
        // What arrives while the dialog is open starts among the things to drop. While it is
        // closed nothing is needed, since Open reads the bag anew.
        if (UIManager.IsOpen(this)) RewardPanel.ThingAdded(thing);
    }

    private void Remove(Equipment thing)
    {
        if (!UIManager.IsOpen(this)) return;
        Bag.ThingDropped(thing);
        RewardPanel.ThingDropped(thing);
        if (Selected == thing) Choose(null, false);
    }

    /// <summary>What is gone leaves the grid at once, so that another try after a refusal means only what is left.</summary>
    private void Drop(Equipment[] things) => Order((taken, refused) =>
    {
        // Each thing has its own request, and End counts the answers. If the second of three is
        // refused, the other two leave the grid, and only after the third answer is refused
        // called, with the first error. The array must not be empty, or End would never run;
        // AcceptReward sees to that.
        var (left, failure) = (things.Length, (string?)null);
        foreach (var thing in things) HeroAPI.SendHeroData(new Drop(thing.Id).json, "drop-thing", _ =>
        {
            Remove(thing);
            End();
        }, error =>
        {
            failure ??= error;
            End();
        });

        void End()
        {
            if (--left > 0) return;
            if (failure == null) taken();
            else refused(failure);
        }
    }, Leave);
}
