using Engine.Widgets;
using QMNet;
using QMNet.Analytics;
using StartedScreen;

namespace UI.HeroCreator;

/// <summary>The name step: creates the hero and enters the game with it.</summary>
public sealed class HeroName(IGameLoader gameLoader, IWarningMessage warningMessage)
{
    private const int Shortest = 3, Longest = 16;
    private string _heroRace = "", _heroClass = "";
    private double _timeCreateHero;

    public event Action? Changed;

    public bool IsShown { get; private set; }
    /// <summary>
    /// The hero exists and is paid for, but could not enter yet. All that is left to do is to try again: another creation
    /// would cost another hero.
    /// </summary>
    public bool IsCreated { get; private set; }
    /// <summary>From the order until the game is entered, or until it has failed.</summary>
    public Busy Loader => Orders.Busy;
    /// <summary>A refusal may repeat the name.</summary>
    internal Orders Orders { get; } = new(error => warningMessage.Show(SayFailure(error)));

    public void Init(string race, string heroClass)
    {
        (_heroRace, _heroClass, _timeCreateHero) = (race, heroClass, Project.Current.Loop.RealNow);
        Show(true);
    }

    public void Close() => Show(false);

    /// <param name="nameHero">As it was typed.</param>
    public void ConfirmName(string nameHero)
    {
        if (IsCreated) Enter();
        else if (nameHero.Length is < Shortest or > Longest) warningMessage.Show(Say("namechooser.error.length"));
        else NewHeroRequest(nameHero);
    }

    private void NewHeroRequest(string nameHero)
    {
        var oldHeroId = HeroAPI.IsSuperHero ? "" : HeroAPI.HeroId;
        Orders.Order((taken, refused) => UserAPI.AddHero(nameHero, _heroRace, _heroClass, taken, refused), () =>
        {
            IsCreated = true;
            Changed?.Invoke();
            SendAnalytics(nameHero);
            HeroEntered.Tell(oldHeroId, nameHero, _heroRace);
            Enter();
        });
    }

    /// <summary>Once it succeeds the start screen is on its way out, and nothing more can be ordered here.</summary>
    private void Enter() => Orders.Order((signedOut, refused) => gameLoader.LoadHeroInGame(null, refused, signedOut));

    private void Show(bool shown)
    {
        (IsShown, IsCreated) = (shown, false);
        Changed?.Invoke();
    }

    private void SendAnalytics(string nameHero)
    {
        if (UserAPI.heroes.Count == 0)
            AnalyticsEventManager.Instance?.SendEvent(AnalyticEvent.CreateHero, new(ParamsObj: new Dictionary<string, object>
            {
                ["timeCreateHero"] = Project.Current.Loop.RealNow - _timeCreateHero,
            }));
        if (UserAPI.heroes.Count >= 3) Purchases.Tell("create-hero", PremiumAPI.AddHeroCost, $"{nameHero}_{_heroRace}_{_heroClass}");
    }
}
