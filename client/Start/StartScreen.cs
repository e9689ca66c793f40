using Engine;
using Engine.Widgets;
using QMNet;

namespace StartedScreen;

/// <summary>The one large button of the start screen.</summary>
public enum StartButton { None, Tutorial, Play, CreateHero, CreateHeroForCrystals }

/// <summary>
/// What the player can do on the start screen, and the roads from there into the game. A view shows what stands here, again
/// after each <see cref="Changed"/>.
/// </summary>
public sealed class StartScreen : IDisposable
{
    private const int LongestName = 40;

    private readonly IErrorHandler _errorHandler;
    private readonly IGameLoader _gameLoader;
    private readonly IWarningMessage _warningMessage;
    private readonly AbstractAuth _auth;
    private StartButton _button;
    private bool _isKnown = !LoginAPI.HasUser, _isRefused, _isOver;

    public StartScreen(IErrorHandler errorHandler, IGameLoader gameLoader, IWarningMessage warningMessage, AbstractAuth auth)
    {
        (_errorHandler, _gameLoader, _warningMessage, _auth) = (errorHandler, gameLoader, warningMessage, auth);
        PremiumAPI.RequestAll(error => Log.Warning("There are no prices yet."));
        // Whoever has an account waits for its state: the way of a new player would take the account from him.
        _button = _isKnown ? StartButton.Tutorial : StartButton.None;
    }

    public event Action? Changed;
    public event Action<StartScreenState>? OnStateChange;
    /// <summary>A new hero shall be created.</summary>
    public event Action? OnCreateHero;
    public event Action<string>? OnDeleteHero;
    /// <summary>
    /// The server does not take the stored account any more. The player may come back another day or begin anew, but only he
    /// decides that.
    /// </summary>
    public event Action? OnAccountRefused;
    public event Action? OnLoginOrRegister;

    /// <summary>The panel with all buttons; it makes room for the creation of a hero.</summary>
    public bool IsShown { get; private set; } = true;
    /// <summary>On the way into the game.</summary>
    public bool IsEntering { get; private set; }
    /// <summary>Something is on its way that the player waits for: the account's state, or the game.</summary>
    public bool IsWaiting => IsEntering || !_isKnown;
    public StartButton Button => IsEntering ? StartButton.None : _button;
    public bool ShowsCrystals { get; private set; }
    /// <summary>Who stands in front; "none" where there is nobody.</summary>
    public string IdCurrentHero { get; private set; } = HeroStarted.None;
    public bool CanDelete => Button == StartButton.Play;
    /// <summary>Who is signed in, as it can be shown: people have long addresses, and networks may not tell their names.</summary>
    public static string AccountName => LoginAPI.UserName.Trim() is not { Length: > 0 } name ? Say("start.screen.auth")
        : Markup.Escape(name.Length > LongestName ? name[..(LongestName - 3)] + "..." : name);

    /// <summary>The account's state is known, or has changed.</summary>
    public void Init()
    {
        var ended = UserAPI.IsTutorEnded();
        _button = !ended ? StartButton.Tutorial : UserAPI.heroes.Count > 0 ? StartButton.Play : StartButton.CreateHero;
        (ShowsCrystals, IsShown, _isKnown) = (ended, true, true);
        OnStateChange?.Invoke(ended ? StartScreenState.ChooseHero : StartScreenState.Tutorial);
        Changed?.Invoke();
    }

    /// <summary>The server does not take the stored account any more.</summary>
    public void OfferNewAccount()
    {
        (_button, _isKnown, _isRefused) = (StartButton.Tutorial, true, true);
        OnStateChange?.Invoke(StartScreenState.Tutorial);
        Changed?.Invoke();
        OnAccountRefused?.Invoke();
    }

    /// <summary>The account is the same, but has a name now.</summary>
    public void UpdateAccountButton() => Changed?.Invoke();

    /// <summary>A guest wants to sign in or register.</summary>
    public void LoginOrRegisterListener() => (_isRefused ? OnAccountRefused : OnLoginOrRegister)?.Invoke();

    /// <summary>Whoever registers before he has ever played needs an account first. If he gives up meanwhile, nothing follows.</summary>
    public void WithAccount(Action next, Action<string> refused)
    {
        var wish = LoginAPI.AuthConfig.Wish;
        if (LoginAPI.HasUser) next();
        else _auth.LoginAnonymous(WhileHere(() => UserAPI.GetUserState(WhileHere(() =>
        {
            Init();
            if (wish == LoginAPI.AuthConfig.Wish) next();
        }), Fail)), refused);
    }

    public void ReturnToHeroSelect()
    {
        OnStateChange?.Invoke(StartScreenState.ChooseHero);
        IsShown = true;
        Changed?.Invoke();
    }

    /// <summary>The drum rests with this hero in front, or (false) has begun to turn.</summary>
    public void SwitchToHero(bool isActive, string heroId)
    {
        if (isActive) SelectHero(heroId);
        else
        {
            _button = StartButton.None;
            Changed?.Invoke();
        }
    }

    public void SelectHero(string idHero)
    {
        IdCurrentHero = idHero;
        _button = !IsNobody(idHero) ? StartButton.Play
            : UserAPI.heroes.Count < UserAPI.maxHeroes ? StartButton.CreateHero : StartButton.CreateHeroForCrystals;
        Changed?.Invoke();
    }

    public void CreateNewHero()
    {
        IsShown = false;
        Changed?.Invoke();
        OnCreateHero?.Invoke();
    }

    /// <summary>Nothing is paid here: the server takes the price when the hero is created.</summary>
    public void CreateNewHeroForCrystals()
    {
        if (!PremiumAPI.IsLoaded) return;
        if (UserAPI.crystals < PremiumAPI.AddHeroCost) _warningMessage.Show(HeroPrice.Lacking);
        else _warningMessage.Show(HeroPrice.Question(PremiumAPI.AddHeroCost), Say("warning.defaultaccept"), Say("cancel"), CreateNewHero);
    }

    public void DeleteHero()
    {
        if (!IsNobody(IdCurrentHero)) OnDeleteHero?.Invoke(IdCurrentHero);
    }

    public void EnterTheGame()
    {
        if (Button != StartButton.Play || !AuthChecker.IsAuthResultCorrect(_errorHandler)) return;
        Enter(true);
        var oldHeroId = HeroAPI.HeroId;
        HeroAPI.SetHeroId(IdCurrentHero, false);
        _gameLoader.LoadHeroInGame(() => HeroEntered.Tell(oldHeroId, HeroAPI.PlayerJSON.Text("name"), HeroAPI.PlayerJSON.Text("raceId")), Fail, StayHere);
    }

    public void EnterTutorial()
    {
        if (Button != StartButton.Tutorial) return;
        // A guest is lost with its token, so nobody who has an account is signed in as a new guest without being asked.
        if (_isRefused) OnAccountRefused?.Invoke();
        else if (!LoginAPI.HasUser) SignInAsGuest();
        else
        {
            Enter(true);
            RequestHeroProfile();
        }
    }

    public void Dispose() => _isOver = true;

    private static bool IsNobody(string heroId) => heroId is "" or HeroStarted.None;

    /// <summary>A new account, and with its hero into the tutorial.</summary>
    public void SignInAsGuest()
    {
        if (IsEntering) return;
        Enter(true);
        _auth.LoginAnonymous(WhileHere(() =>
        {
            _isRefused = false;
            UserAPI.GetUserState(WhileHere(RequestHeroProfile), Fail);
        }), Fail);
    }

    private void RequestHeroProfile()
    {
        if (AbstractAuth.LoginFailed) StayHere();
        else if (!UserAPI.isSuperHero)
        {
            // The tutorial is behind this player: he has heroes to choose from, or creates one.
            StayHere();
            Init();
        }
        else
        {
            HeroAPI.SetHeroId(UserAPI.superHeroId, true);
            _gameLoader.LoadHeroInGame(null, Fail, StayHere);
        }
    }

    private void StayHere() => Enter(false);

    private void Enter(bool isEntering)
    {
        IsEntering = isEntering;
        Changed?.Invoke();
    }

    private void Fail(string error)
    {
        if (_isOver) return;
        StayHere();
        _errorHandler.HandleError(error);
    }

    /// <summary>Answers that come after the screen has gone are nobody's.</summary>
    private Action WhileHere(Action next) => () => { if (!_isOver) next(); };
}
