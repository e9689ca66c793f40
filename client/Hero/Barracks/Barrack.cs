/*
 * Runs the dialog for hiring and dismissing troops. Initialize wires the parts: a choice in either
 * list goes to Selection, whose Changed leads to Refresh, which recomputes Panel and then raises
 * Changed for the layout. Opening the dialog loads the offers of the hero's location unless they
 * are already there. Hire, HireAll and a confirmed dismissal run as orders through the
 * controllers, which are also told of troop and reserve updates.
 */
using ContentManagers;
using Engine.Widgets;
using Player;
using QMNet;
using QMNet.Analytics;
using Skills;
using StrategicalMap;
using UI.Talents;
using UI.Troops;

namespace UI.Barracks;

/// <summary>
/// Where creatures are hired and sent home. Whom the player has chosen is <see cref="Selection"/>'s, and what can be done about
/// them <see cref="Panel"/>'s.
/// </summary>
public sealed class Barrack : NoisyDialog
{
    private IHeroStateHolder _heroState = null!;
    private IHeroArmy _heroArmy = null!;
    private IHeroSkills _heroSkills = null!;
    private IContentAwaiter _contentAwaiter = null!;
    private IWarningMessage _warningMessage = null!;
    private ConfirmDialog _question = null!;
    private LevelGates _gates = null!;
    private Doorway _doorway = null!;
    private HiringController _hiring = null!;
    private DismissController _dismiss = null!;
    private Func<Barrack, WindowFrame> _makeFrame = null!;
    private WindowFrame? _frame;

    /// <summary>Somebody else is chosen, or there is something new to say of them.</summary>
    internal event Action? Changed;

    public BarrackContainer Barracks { get; private set; } = null!;
    public BarrackArmyTab HeroArmy { get; private set; } = null!;
    public ControlPanelController Panel { get; private set; } = null!;
    public ArmySelection Selection { get; private set; } = null!;
    public ArmyItem? SelectedItem => Selection.SelectedItem;

    /// <summary>
    /// Made on first use, not in Initialize, because the layout reads Barracks, HeroArmy, Panel and
    /// Selection while it is built.
    /// </summary>
    protected internal override WindowFrame Frame => _frame ??= _makeFrame(this);

    /// <summary>How much of it the army takes.</summary>
    internal string Leadership => $"{ResourceHolderFormat.PriceFormat(_heroArmy.Subordination)} / {ResourceHolderFormat.PriceFormat(_heroSkills.Leadership)}";

    internal bool CanLearn => SelectedItem is { Uid: var uid } && Barracks.IsOwn(uid);

    /// <summary>Villages and places where troops are hired have nothing else inside.</summary>
    public void ManageCityEntered(string cityId)
    {
        // The kind of place is read from its id: one containing Village or Hire opens the dialog
        // at once, others do not.
        if (_contentAwaiter.IsInitialized() && (cityId.Contains("Village") || cityId.Contains("Hire"))) PushWindow();
    }

    protected internal override void Open()
    {
        base.Open();
        AudioSource?.Play();
        // Orders still pending from an earlier visit are given up before the offers are shown
        // again.
        _hiring.GiveUp();
        _dismiss.GiveUp();
        Enter();
    }

    protected internal override void Show() => Enter();

    protected internal override void Close()
    {
        _question.Close();
        // A place with nothing else inside is left together with the dialog. An id containing City
        // keeps the hero there, and without a city id there is nothing to leave.
        if (_heroState.Location.CityId is { Length: > 0 } cityId && !cityId.Contains("City")) _doorway.Leave();
        // Clearing also empties a slot in which creatures for hire were merely previewed.
        Selection.Clear();
    }

    protected override void Refuse(string error)
    {
        // Refreshed after the refusal is reported, so buttons and captions match the state that
        // the failed order left.
        base.Refuse(error);
        Refresh();
    }

    internal void Hire()
    {
        if (SelectedItem is not { } card) return;
        // Either part may be null, meaning nothing goes there; when both are, no order is sent.
        var (army, reserve) = Panel.GetOrders(card);
        // They stay the chosen ones: with others in their place a double click would hire those, too.
        if (army != null || reserve != null) Order((taken, refused) => _hiring.Hiring(army, reserve, taken, refused), Refresh);
    }

    internal void HireAll()
    {
        // Taken once, before the order starts, as a refresh may recompute the panel meanwhile.
        var plan = Panel.Everybody;
        Order((taken, refused) => _hiring.Hiring(plan.Army, plan.Reserve, taken, refused), Refresh);
    }

    internal void AskToDismiss()
    {
        // Uid and slot are copied now, because the card may show another troop by the time the
        // question is answered. Creatures for hire and empty slots do not get past this pattern.
        if (SelectedItem is not { IsArmyItem: true, Uid: var uid, NumberSlot: var slot } troop) return;
        DismissController.Ask(_question, troop, Say("recruiting.button.dismiss"),
            () => Order((taken, refused) => _dismiss.Dismiss(uid, slot, taken, refused), () => Selection.DismissArmy(slot)));
    }

    internal void OpenTalentsQuestion()
    {
        if (SelectedItem is not { Uid: var uid }) return;
        var level = _gates.LevelOf("talents");
        // The gate is inclusive: with a gate at 5, a hero of level 4 is warned and one of level 5
        // is asked whether to go to the talents.
        if (_heroState.Stats.Level < level) _warningMessage.Show(Say("recruiting.warning.talents-low-lvl").Fill(level));
        else
            _question.Show(Say("recruiting.warning.not-learn.title"), Say("recruiting.warning.not-learn.message"),
                Say("recruiting.warning.not-learn.to-talents"), () => UIManager.Push<TalentsDialog>()?.SelectTalent(uid));
    }

    internal void OnTroopsUpdate(int[] slots)
    {
        // The cards are brought up to date first, since Refresh reckons from the selected one; the
        // controllers hear of the update last.
        HeroArmy.TroopsUpdated(slots);
        Refresh();
        _hiring.OnTroopsUpdate();
        _dismiss.OnTroopsUpdate();
    }

    internal void OnReserveUpdate()
    {
        Refresh();
        _hiring.OnReserveUpdate();
        _dismiss.OnReserveUpdate();
    }

    /// <summary>The hero has learned something: creatures are stronger, and there may be room for more of them.</summary>
    internal void OnSkillsUpdated()
    {
        if (Barracks.Place == null) return; // nobody has looked in yet
        Barracks.TalentsAdded();
        HeroArmy.TroopsArmyInit();
        Refresh();
    }

    internal void Refresh()
    {
        // The panel comes first: listeners to Changed read their captions and permissions from it.
        Panel.Update(SelectedItem);
        Changed?.Invoke();
    }

    private void Initialize(IHeroStateHolder heroState, IHeroArmy heroArmy, IHeroSkills heroSkills, IHeroResources heroResources, ITroopFactory troopFactory,
        ITalentManager talentManager, TroopRoom room, IContentAwaiter contentAwaiter, IWarningMessage warningMessage, LevelGates gates,
        Doorway doorway, ItemRenderer renderer)
    {
        (_heroState, _contentAwaiter, _warningMessage, _gates, _doorway) = (heroState, contentAwaiter, warningMessage, gates, doorway);
        (_heroArmy, _heroSkills) = (heroArmy, heroSkills);
        _question = Object.Get<ConfirmDialog>()!;
        (_hiring, _dismiss) = (new(heroArmy), new(heroArmy, room));
        (Barracks, HeroArmy) = (new(troopFactory, room, talentManager), new(heroArmy, room));
        Panel = new(new(heroArmy, heroResources, room), Barracks, _dismiss);
        // Selection subscribes to both lists in its constructor, so they must exist by now, and
        // Initialize must not replace them afterwards.
        Selection = new(Barracks, HeroArmy);
        Selection.Changed += Refresh;
        _makeFrame = dialog => BarrackLayout.Make(dialog, renderer, room, new BarrackInfo(room, talentManager, heroArmy));
    }

    private void Enter()
    {
        AnalyticsEventManager.Instance?.SendEvent(AnalyticEvent.BarracksEntered, new(_heroState.Stats.Level));
        HeroArmy.TroopsArmyInit();
        var place = _heroState.Location;
        // Offers already loaded for this very location are reused without asking the server.
        if (Barracks.Place == place) Choose();
        else
        {
            // This also sets Place to null, so if the request fails the next visit finds no match
            // and asks again.
            Barracks.ClearUnits();
            Selection.Clear();
            Ask<IReadOnlyList<string>>((found, failed) => BarracksAPI.GetBarracks(place.LocationId, place.CityId, found, failed), units =>
            {
                // The place is the one noted before the request, so the offers are filed under
                // where they were asked for.
                Barracks.ParseBarracks(place, units);
                Choose();
            });
        }
    }

    private void Choose()
    {
        // Needed although selecting refreshes too: with no offers SelectedFirstUnit does nothing,
        // and the view would keep its old state.
        Refresh();
        Barracks.SelectedFirstUnit();
    }
}
