/*
 * Builds the models behind the hero's profile (equipment, bag, army, talents, statistics),
 * registers a page for each of them, and turns what the player does on those pages into server
 * orders. Initialize has to run first, since the fields and models are null until then. Pages call
 * the internal methods here; these check the model, open a question form where one is needed, and
 * pass the request with its done and failed callbacks to Order. The outcome of an equipment order
 * is not written into the models here; it arrives through controller events.
 */
using Player;
using QMNet;
using QMResources;
using Skills;
using UI.Talents;
using UI.Troops;

namespace UI.Profile;

/// <summary>The hero with all that belongs to it, page by page. What a page shows is its own model's; orders go through here.</summary>
public sealed class FullProfile : TabbedDialog
{
    private IHeroStateHolder _heroState = null!;
    private Wardrobe _wardrobe = null!;
    private EquipmentSelectionDialog _selection = null!;
    private DivideArmyForm _divideArmyForm = null!;
    private ConfirmDialog _dismissArmyForm = null!;
    private IHeroArmy _heroArmy = null!;
    private DismissController _dismiss = null!;

    public EquipmentTab Equipment { get; private set; } = null!;
    public Bag Bag { get; private set; } = null!;
    public HeroArmy Army { get; private set; } = null!;
    public TalentsDialog Talents { get; private set; } = null!;
    public ProfileTab Statistics { get; private set; } = null!;
    internal BagLoadState BagLoad { get; private set; } = null!;

    internal string HeroName => _heroState.Identity.Nickname;
    /// <summary>The card that stands for the hero.</summary>
    internal string ModelId => _heroState.Identity.Race + _heroState.Identity.ClassId;

    protected override string Title => Say("profile.name");

    /// <summary>
    /// Bag load, army and the two GiveUp calls come before base.Open, so the base opens on models
    /// that are already refreshed. Army.TroopsUpdate also moves the choice back to the first troop,
    /// so a choice from the last visit does not survive.
    /// </summary>
    protected internal override void Open()
    {
        BagLoad.UpdateBagLoadState();
        _dismiss.GiveUp();
        Army.TroopsUpdate();
        Talents.Learner.GiveUp();
        base.Open();
    }

    protected internal override void Close()
    {
        base.Close();
        // The hero may have been called away in the middle of a question.
        _selection.Hide();
        _divideArmyForm.Hide();
        _dismissArmyForm.Close();
        Talents.HideTalentTable();
    }

    internal void ChangeClass() => UIManager.Push("class_adder");

    /// <summary>
    /// Opening the choice counts as having seen the news, so the mark goes out even if nothing is
    /// put on. It returns with the next refresh of that slot, such as after a level, if the bag
    /// still holds something better. An empty slot passes null as its equipment.
    /// </summary>
    internal void Choose(EquipmentSlot slot)
    {
        slot.Badge.Count = 0;
        _selection.ShowDialog(slot.Slot, slot.Equipment);
    }

    /// <summary>
    /// One order may cover two requests: if the slot is taken, Wardrobe takes the worn thing off
    /// first and puts this one on when that has succeeded. Done runs after the second request,
    /// failed after whichever one fails.
    /// </summary>
    internal void Put(Equipment thing) => Order((done, failed) => _wardrobe.Put(thing, done, failed));
    internal void TakeOff(Equipment thing) => Order((done, failed) => _wardrobe.TakeOff(thing, done, failed));

    /// <summary>
    /// The two null-forgiving marks lean on CanPutOn: it must be true only while a thing is
    /// selected, so keep that rule if its conditions change.
    /// </summary>
    internal void PutOnChosen()
    {
        if (Bag.CanPutOn(out _)) Put(Bag.Selected!.Thing!);
    }

    /// <summary>
    /// The slot number is taken when the form opens, not when the player confirms. A troop update
    /// in between moves the selection to the first troop, and the order must still name the slot
    /// that was asked about.
    /// </summary>
    internal void AskToSplit()
    {
        if (Army is { CanSplit: true, Selected: { NumberSlot: var slot } troop })
            _divideArmyForm.Show(troop, count => Order((done, failed) => _heroArmy.SplitTroop(slot, count, _ => done(), failed)));
    }

    /// <summary>
    /// As with splitting, uid and slot are fixed at the time of the question, so a selection that
    /// changes while the form is open does not redirect the order.
    /// </summary>
    internal void AskToDismiss()
    {
        if (Army is not { CanDismiss: true, Selected: { Uid: var uid, NumberSlot: var slot } troop }) return;
        DismissController.Ask(_dismissArmyForm, troop, Say("profile.army.dismiss"),
            () => Order((done, failed) => _dismiss.Dismiss(uid, slot, done, failed)));
    }

    internal void OnTroopsUpdate()
    {
        Army.TroopsUpdate();
        _dismiss.OnTroopsUpdate();
    }

    internal void OnReserveUpdate()
    {
        Army.TroopsUpdate();
        _dismiss.OnReserveUpdate();
    }

    /// <summary>Others fight and grow all the time, so their table is read whenever the player looks at it.</summary>
    private void EnterStatistics()
    {
        // This repaints the page at once with the ratings of the last visit, while the request for
        // new ones is under way. If that fails, PlayerRating calls failed and then found with
        // zeros.
        Statistics.Update();
        Ask<PlayerPosition>((found, failed) => RatingsAPI.PlayerRating(UserAPI.userId, HeroAPI.HeroId, found, failed), Statistics.UpdateRating);
    }

    private void Initialize(IHeroStateHolder heroState, IHeroEquipment heroEquipment, IHeroSkills heroSkills, IHeroBag heroBag,
        IHeroResources heroResources, IResourceManager resourceManager, IResourcesController resources, IBagController bag,
        IHeroArmy heroArmy, TroopRoom room, ITalentManager talentManager, ITroopFactory troopFactory, ItemRenderer renderer, Doors doors)
    {
        doors.Add("profile", PushWindow, News);
        (_heroState, _heroArmy, _wardrobe, _dismiss) = (heroState, heroArmy, new(heroEquipment), new(heroArmy, room));
        // The order matters from here on: _dismiss is set above because HeroArmy receives it, and
        // the models must exist before the pages are added.
        Equipment = new(heroState, heroEquipment, heroSkills, heroBag);
        Bag = new(heroState, heroEquipment, heroBag, resourceManager);
        BagLoad = new BagLoadState(heroResources, heroBag, heroSkills).Follow(resources, bag, Life);
        Army = new(heroArmy, heroSkills, room, _dismiss);
        Statistics = new(heroState, heroSkills);
        Talents = Object.Get<TalentsDialog>()!;
        Talents.OnLearn += id => Order((done, failed) => Talents.Learner.LearnRequest(id, done, failed));
        (_divideArmyForm, _dismissArmyForm) = (Object.Get<DivideArmyForm>()!, Object.Get<ConfirmDialog>()!);
        _selection = Object.Get<EquipmentSelectionDialog>()!;
        _selection.OnPut += Put;
        _selection.OnTakeOff += TakeOff;
        // The page content is a lambda, so no widgets are made at this point, but News, Enter and
        // Leave are read from the models immediately and would throw on a model not yet assigned.
        AddPage(new("equipment", Say("profile.equipment.header"), () => EquipmentPage.Make(this, renderer)) { News = Equipment.News, Leave = Equipment.MarkBadgesAsSeen });
        AddPage(new("bag", Say("profile.bag.header"), () => BagPage.Make(this, renderer)) { Leave = Bag.ClearFilter });
        AddPage(new("army", Say("profile.army.header"), () => ArmyPage.Make(this, renderer, room, new(room, talentManager, heroArmy))) { News = Army.News });
        AddPage(new("talents", Say("profile.talents.header"), () => TalentsPage.Make(this, renderer, troopFactory, talentManager))
        {
            News = Talents.Selector.News, Enter = Talents.Selector.SelectNews, Leave = Talents.Selector.MarkBadgesAsInactive,
        }, Talents);
        AddPage(new("statistics", Say("profile.statistics.header"), () => StatisticsPage.Make(this)) { Enter = EnterStatistics });
    }
}
