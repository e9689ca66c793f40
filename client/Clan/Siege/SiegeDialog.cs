using System.Collections;
using Engine.Loop;
using Engine.Widgets;
using Player;
using QMNet;
using StrategicalMap;

namespace UI.Clans;

/// <summary>Who holds the city in which the hero is, who wants it, and what the hero can do about it.</summary>
public sealed class SiegeDialog : UIDialog
{
    public enum DialogState { Register, Enter, Wait }
    public enum ButtonTypes { Register, Attack, Defend }

    /// <summary>Until it is known.</summary>
    private const string Loading = "—";
    /// <summary>Seconds between two looks at the city. Only the two clans are told of a new siege, but everybody may watch.</summary>
    private const int Glance = 10;

    private IHeroStateHolder _heroState = null!;
    private IHeroResources _heroResources = null!;
    private IWarningMessage _warningMessage = null!;
    private Journey _journey = null!;
    private WindowFrame? _frame;
    private Routine? _clock;
    private SiegeAPI.CityState _city;

    /// <summary>Anything but the time left is different.</summary>
    internal event Action? Changed;
    internal event Action? SecondPassed;

    public string CityName => Say("siege.header").Fill(I18N.Instance.GetServerOrClientString($"teleport.name.{Place.LocationId}/{Place.CityId}"));
    public string OwnerText { get; private set; } = Loading;
    public string OffenseText { get; private set; } = Loading;
    /// <summary>False until the server has told of the city.</summary>
    public bool IsKnown { get; private set; }
    /// <summary>Why the server has not told; empty while there is hope.</summary>
    public string Error { get; private set; } = "";
    public SiegeTimes Times { get; private set; }

    public bool IsInClan => Clan.IsInClan;
    public bool IsDefender => IsInClan && Clan.ClanId == _city.ownerId;
    public bool IsAttacker => IsInClan && Clan.ClanId == _city.offenseId;
    public bool HasOwner => _city.ownerId != "";
    /// <summary>Who has taken the city is its owner, and attacks it no longer.</summary>
    public bool HasOffense => _city.offenseId != "" && _city.offenseId != _city.ownerId;

    public DialogState State => !Times.IsAhead(Now) ? DialogState.Register
        : Times.IsOpen(Now) && (IsDefender || IsAttacker) ? DialogState.Enter
        : DialogState.Wait;

    public ButtonTypes ActiveButton => IsDefender ? ButtonTypes.Defend : Times.IsAhead(Now) ? ButtonTypes.Attack : ButtonTypes.Register;

    /// <summary>What anybody has to know who wants the city, or holds it.</summary>
    public string SiegeText
    {
        get
        {
            if (!IsKnown) return Error != "" ? Error : Loading;
            var options = SiegeAPI.Options;
            return IsDefender ? Say("siege.canbesieged.defense")
                : Say(IsInClan ? "siege.canbesieged.offense" : "siege.canbesieged.3rdside")
                    .Fill(
                        SiegeTimes.Whole(options.coolDown, SiegeTimes.Hour),
                        SiegeTimes.Whole(options.startDelay, SiegeTimes.Minute),
                        SiegeTimes.Whole(options.siegeTime, SiegeTimes.Minute));
        }
    }

    public bool HasPrice => _heroResources.HasEnoughResource(SiegeAPI.Options.price);

    /// <summary>Why the hero cannot register a siege; empty when it can.</summary>
    public string RegisterError => !IsInClan ? Say("siege.no-clan") : !HasPrice ? Say("siege.no-money") : "";

    internal double Now => Object.Scene.Host.Loop.RealNow;

    protected internal override WindowFrame Frame => _frame ??= SiegeLayout.Make(this);

    private PlayerClanInfo Clan => _heroState.Clan.ClanInfo;
    private Location Place => _heroState.Location;

    public void OnRegisterRequest()
    {
        if (!IsInClan) return;
        if (!HasPrice) _warningMessage.Show(Say("siege.no-money"));
        else Order((taken, refused) => SiegeAPI.RegisterSiege(Clan.ClanId, Place.LocationId, Place.CityId, _ => taken(), error => Doubt(error, taken, refused)), UIManager.Close);
    }

    public void AttackButtonClick()
    {
        if (IsDefender || IsAttacker) Enter();
        else _warningMessage.Show(Say("siege.error.not-from-offense-clan"));
    }

    public void DefendButtonClick()
    {
        if (Times.IsAhead(Now)) Enter();
        else _warningMessage.Show(Say("siege.error.no-siege"));
    }

    public void UpdatePriceHolder() => Changed?.Invoke();

    public void TryAgain()
    {
        Error = "";
        Changed?.Invoke();
        Request();
    }

    /// <summary>Something has happened to a city, and perhaps to this one.</summary>
    internal void AskAnew()
    {
        if (IsShowing()) Request();
    }

    protected internal override void Open()
    {
        (_city, IsKnown, Times, OwnerText, OffenseText) = (default, false, default, Loading, Loading);
        Restart();
        TryAgain();
    }

    protected internal override void Show() => Request();

    protected internal override void Close() => _clock?.Stop();

    protected internal override void Accept()
    {
        if (Busy.IsBusy || !IsKnown && Error == "") return;
        if (!IsKnown) TryAgain();
        else if (ActiveButton == ButtonTypes.Register) OnRegisterRequest();
        else if (ActiveButton == ButtonTypes.Attack) AttackButtonClick();
        else DefendButtonClick();
    }

    protected override void Refuse(string error)
    {
        if (IsKnown) _warningMessage.Show(SayFailure(error));
        else
        {
            Error = SayFailure(error);
            Changed?.Invoke();
        }
    }

    private void Initialize(IHeroStateHolder heroState, IHeroResources heroResources, IWarningMessage warningMessage, Journey journey) =>
        (_heroState, _heroResources, _warningMessage, _journey) = (heroState, heroResources, warningMessage, journey);

    /// <summary>Nobody pays twice because an answer was lost: the city itself tells whether the siege is on.</summary>
    private void Doubt(string error, Action taken, Action<string> refused) => SiegeAPI.RequestCityState(Place.LocationId, Place.CityId, (city, _) =>
    {
        if (city.startTime > 0 && city.offenseId == Clan.ClanId) taken();
        else
        {
            refused(error);
            AskAnew(); // somebody else may have been quicker
        }
    }, _ => refused(error));

    private void Request() => Ask<SiegeAPI.CityState>(
        (found, failed) => SiegeAPI.RequestCityState(Place.LocationId, Place.CityId, (city, _) => found(city), failed), UpdateData);

    private void UpdateData(SiegeAPI.CityState city)
    {
        (_city, IsKnown, Error, Times) = (city, true, "", new(city, Now));
        TellClan(city.ownerId, "owner", text => OwnerText = text);
        TellClan(city.offenseId, "offense", text => OffenseText = text);
        Restart();
        Changed?.Invoke();
    }

    /// <summary>Nobody asked for it, so it says nothing of failures, and comes to nothing when something else was quicker.</summary>
    private void Look()
    {
        var clock = _clock;
        SiegeAPI.RequestCityState(Place.LocationId, Place.CityId, (city, _) =>
        {
            if (!IsAlive || clock != _clock || IsWaiting) return;
            if (!IsKnown || (city.ownerId, city.offenseId, city.startTime > 0) != (_city.ownerId, _city.offenseId, Times.IsAhead(Now))) UpdateData(city);
        }, _ => { });
    }

    private void Restart()
    {
        _clock?.Stop();
        _clock = Run(Count());
    }

    /// <summary>A clan whose name does not come is no reason to believe that there is none.</summary>
    private void TellClan(string id, string side, Action<string> show)
    {
        var city = _city;
        show(id == "" ? Say("siege.no-owner") : Loading);
        if (id != "") ClanAPI.GetProfile(id, clan =>
        {
            if (!IsAlive || _city != city) return;
            show(Say($"siege.{side}.prefix").Fill(Markup.Escape(clan.title)));
            Changed?.Invoke();
        }, _ => { });
    }

    private IEnumerator Count()
    {
        for (var second = 1; ; second++)
        {
            var (state, isOpen, isRunning) = (State, Times.IsOpen(Now), Times.IsRunning(Now));
            yield return new Wait(1);
            if ((state, isOpen) != (State, Times.IsOpen(Now))) Changed?.Invoke();
            else if (isRunning) SecondPassed?.Invoke();
            if (second % Glance == 0 && IsShowing() && !IsWaiting) Look();
        }
    }

    private void Enter()
    {
        var start = Place;
        Order((taken, refused) =>
        {
            SiegeAPI.EnterSiege(Clan.ClanId, start.LocationId, start.CityId, _ => Arrive(), error =>
            {
                // The server tells of the new place before it answers: only the answer was lost.
                if (Place.LocationId != start.LocationId) Arrive();
                else refused(error);
            });

            void Arrive()
            {
                taken();
                if (!IsAlive) return;
                if (UIManager.IsOpen(this)) UIManager.Close(); // else a battle has closed it, whose windows are not to go
                _journey.Arrive(start, start.LocationId);
            }
        });
    }
}
