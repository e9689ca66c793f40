using System.Collections;
using System.Text.Json.Nodes;
using ContentManagers;
using Engine.Loop;
using Engine.Scenes;
using Player;
using QM.SceneManagement;
using QMNet;
using QMNet.Packets.Reflection;
using UI;
using UI.StrategicMap;

namespace StrategicalMap;

/// <summary>
/// Leads the map: brings it from the connection to the own hero standing there, hands the player's taps and the server's
/// messages to those who deal with them, and leaves for the city or starts anew when the server says so.
/// </summary>
public sealed class Controller : Component
{
    private const float LongestLoad = 60, Reminder = 20;

    private IScenesManager scenesManager = null!;
    private ILoader loader = null!;
    private IHeroStateHolder heroState = null!;
    private IHeroQuests heroQuests = null!;
    private IReflectionNetManager reflection = null!;
    private IConnectionInstaller connectionInstaller = null!;
    private ILocationManager locationManager = null!;
    private IContentAwaiter contentAwaiter = null!;
    private INotifier notifier = null!;
    private IErrorHandler _errorHandler = null!;

    private Map strategicMap = null!;
    private Crowd _crowd = null!;
    private LocationTemplate? someLoc;
    private Encounters? _encounters;
    private Attacks _attacks = null!;
    /// <summary>Since the line was lost the server has not told where the hero is.</summary>
    private bool _isCutOff;

    /// <summary>The own hero stands on the map.</summary>
    public event Action<HeroBehaviour>? HeroPlaced;

    public HeroBehaviour? hero => _crowd.Own;
    /// <summary>The own hero's way; null until it is placed.</summary>
    public HeroWalk? Walk { get; private set; }

    private GameLoop Loop => Object.Scene.Host.Loop;

    public void MapClickedAt(GridPosition gp)
    {
        if (_isCutOff) return;
        _encounters?.EndChase();
        Walk?.GoTo(gp);
    }

    public void TargetSelected(string id)
    {
        if (!_isCutOff) _encounters?.Chase(id);
    }

    public void Scout(ActiveBehaviour target) => UIManager.GetComponent<ScoutDialog>()?.Show(target);
    public void TriggerNpc(IReadOnlyCollection<string> ids) => strategicMap.TriggerNpc(ids);
    public void StopHero() => _encounters?.StopHero();

    private void Initialize(IScenesManager scenes, ILoader loaderScreen, IHeroStateHolder state, IHeroQuests quests,
        IReflectionNetManager reflectionNet, Attacks attacks, IConnectionInstaller connections, ILocationManager locations, IContentAwaiter content,
        IStateController stateController, INotifier notices, IErrorHandler errorHandler)
    {
        (scenesManager, loader, heroState, heroQuests, reflection, _attacks) = (scenes, loaderScreen, state, quests, reflectionNet, attacks);
        (connectionInstaller, locationManager, contentAwaiter, notifier) = (connections, locations, content, notices);
        _errorHandler = errorHandler;
        (strategicMap, _crowd) = (Object.Get<Map>()!, Object.Get<Crowd>()!);

        // All of these outlive the map.
        While(() => stateController.OnCityEntered += EnterCity, () => stateController.OnCityEntered -= EnterCity);
        While(() => stateController.OnShieldChanged += ShowShield, () => stateController.OnShieldChanged -= ShowShield);
        While(() => quests.QuestsChanged += Interrupt, () => quests.QuestsChanged -= Interrupt);
        While(() => attacks.Begun += StopHero, () => attacks.Begun -= StopHero);
        While(() => reflectionNet.OnLost += Pause, () => reflectionNet.OnLost -= Pause);
        While(() => reflectionNet.OnRestored += Resume, () => reflectionNet.OnRestored -= Resume);
        if (UIManager.GetComponent<ScoutDialog>() is { } dialog)
            While(() => dialog.targetSelected += TargetSelected, () => dialog.targetSelected -= TargetSelected);
    }

    protected override void OnCreate()
    {
        strategicMap.Clicked += MapClickedAt;
        _crowd.Scouted += Scout;
        _crowd.Listen(reflection);
        reflection.AddHandler("Reflection.FullHero", InitPlayerHero);
        reflection.AddHandler("Reflection.MoveIsCancelled", m =>
        {
            _encounters?.EndChase();
            Walk?.PutBack(Crowd.CellOf(m));
        });
        reflection.AddHandler("Reflection.HeroIsCome", m => { if (m.Text("id") == hero?.id) Walk?.PutBack(Crowd.CellOf(m)); });
        reflection.AddHandler("Reflection.Diplomacy", OfferArmy);
        reflection.AddHandler("Reflection.LocationChanged", _ => Reload());
        reflection.AddHandler("Reflection.CityEnteringCanceled", RefuseCity);
    }

    protected override void OnStart()
    {
        UIManager.GetComponent<UIToggler>()?.Enable();
        Run(Load());
        Run(GiveUp());
    }

    protected override void OnFixedStep()
    {
        if (hero != null) strategicMap.Triggers.Check(hero.ScenePosition);
    }

    private IEnumerator Load()
    {
        loader.SetText(Say("ui.load.connect"));
        loader.SetLoadProgress(.2f);
        if (!reflection.IsWanted) connectionInstaller.ConnectToReflection(false);
        while (!reflection.IsWorking()) yield return null;

        if (heroState.Location.IsInCity) EnterCity();
        loader.SetLoadProgress(.4f);
        while (!locationManager.IsValid()) yield return null;

        someLoc = locationManager.CurrentLocation!;
        loader.SetLoadProgress(.6f);
        yield return strategicMap.LoadMap(someLoc);
        while (!contentAwaiter.IsInitialized()) yield return null;

        UIManager.GetComponent<UIToggler>()?.Enable();
        loader.SetText(Say("ui.load.heroes"));
        loader.SetLoadProgress(.8f);
        reflection.SendPacket(new FullUpdate());
    }

    /// <summary>
    /// The server may never answer; the player must get away from the loading screen all the same. A line that cannot be
    /// opened and a land that does not come are complained of elsewhere, so that time does not count.
    /// </summary>
    private IEnumerator GiveUp()
    {
        for (var left = LongestLoad; left > 0; left -= reflection.IsWorking() && !strategicMap.IsLoading ? 1 : 0)
        {
            yield return new Wait(1);
            if (hero != null) yield break;
        }
        _errorHandler.HandleError(Say("ui.load.failed"));
    }

    private void InitPlayerHero(JsonNode message)
    {
        var isNew = hero == null;
        // Others ask for the hero, too: it need not stop for them.
        if (!strategicMap.IsLoaded || !isNew && !_isCutOff) return;
        var own = _crowd.PlaceOwn(message, heroState.Identity);
        locationManager.SetHeroStartingPoint(own.Position, own.Rotation);
        own.ShieldDurationChanged(message.Long("shieldDuration"));
        _isCutOff = false;
        if (!isNew)
        {
            StopHero();
            OuterToggler.Cover(_attacks.IsPending);
            return;
        }
        Walk = new(own, strategicMap, someLoc!, locationManager, reflection, Loop, steps => Run(steps, Pace.Fixed));
        _encounters = new(_crowd, Walk, own, _attacks);
        _crowd.Stepped += _encounters.FollowStep;
        _crowd.Left += _encounters.Lose;
        Walk.Ended += _encounters.Arrive;
        Run(Reveal(own));
    }

    private IEnumerator Reveal(HeroBehaviour own)
    {
        yield return strategicMap.Reveal(own.ScenePosition);
        HeroPlaced?.Invoke(own);
        OuterToggler.Cover(_attacks.IsPending);
        loader.Disable();
        // Nobody else has told the player anything yet, and a notice is soon gone.
        while (heroState.Identity.IsSuperHero)
        {
            notifier.Notify(Say("map.tutorial"), holds: () => IsAlive);
            yield return new Wait(Reminder);
        }
    }

    private void EnterCity()
    {
        StopHero();
        OuterToggler.Cover(false);
        Run(WaitForCity(heroState.Location.CityId), Pace.Fixed);
    }

    private IEnumerator WaitForCity(string cityId)
    {
        while (hero == null) yield return null;
        if (cityId.Contains("City") && heroState.Location.CityId == cityId) scenesManager.LoadCity();
    }

    private void RefuseCity(JsonNode message)
    {
        OuterToggler.Cover(false);
        if (message.Text("reason") is { Length: > 0 } reason) notifier.Notify(I18N.Instance.GetServerOrClientString($"error.reflection.{reason}"));
    }

    private void Reload() => scenesManager.LoadStrategicMap();

    /// <summary>Nobody would hear of a step now.</summary>
    private void Pause()
    {
        _isCutOff = true;
        StopHero();
    }

    private void Resume() => Run(LookAgain());

    /// <summary>The line is back. The land still stands; who is on it, and where, the server has to tell anew.</summary>
    private IEnumerator LookAgain()
    {
        while (!locationManager.IsValid()) yield return null;
        if (someLoc == null) yield break;
        if (!someLoc.IsLike(locationManager.CurrentLocation!)) Reload();
        else if (strategicMap.IsLoaded)
        {
            _crowd.Recount();
            reflection.SendPacket(new FullUpdate());
        }
    }

    private void OfferArmy(JsonNode message)
    {
        UIManager.GetComponent<DiplomacyDialog>()?.Show(message.Text("botId"),
            [.. message.Items("army").Select(u => new UnitSlot(u.Text("unitId"), u.Int("count"), u.Int("level")))],
            [.. message.Items("price").Select(r => new QMResources.ResourceValueTuple(r.Text("resourceId"), r.Long("count")))]);
        StopHero();
    }

    private void ShowShield() => hero?.ShieldDurationChanged(heroState.Stats.ShieldDuration);

    /// <summary>Somebody wants to be heard. A chase would end in a challenge wherever the hero stops.</summary>
    private void Interrupt()
    {
        if (!heroQuests.GetDisplayableNodes().Any()) return;
        _encounters?.EndChase();
        Walk?.Interrupt();
    }
}
