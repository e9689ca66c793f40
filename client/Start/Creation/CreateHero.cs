using Engine.Widgets;
using QMNet;
using StartedScreen;
using static Engine.Widgets.Ui;

namespace UI.HeroCreator;

/// <summary>Leads from a race through a class to a name, and into the game with the new hero.</summary>
public sealed class CreateHero() : View(ScreenLayer.Scene)
{
    public readonly RaceInfo raceInfo = new();
    private readonly Stack _panel = Column(10);
    private readonly Busy _busy = new();
    private readonly TextInput _name = new TextInput { MostLetters = 16 }.Named("hero.name").Wide(240);
    private IRaceToClassMap _races = null!;
    private IGameLoader _gameLoader = null!;
    private IErrorHandler _errors = null!;

    public event Action? OnClose;
    public event Action<StartScreenState>? OnStateChange;

    public string heroRace { get; private set; } = "";
    public string heroClass { get; private set; } = "";

    private void Initialize(IRaceToClassMap races, IGameLoader gameLoader, IErrorHandler errors) => (_races, _gameLoader, _errors) = (races, gameLoader, errors);

    protected override Widget Build() => _panel.At(Spot.Bottom, bottom: 20);

    public void InitInterface() => Show(StartScreenState.Race,
        Button(Say("ui.select"), () => { if (raceInfo.CurrentRace != "") ShowClasses(heroRace = raceInfo.CurrentRace); }).Named("race.select"), Close);

    private void ShowClasses(string race) => Show(StartScreenState.Class,
        Row(10, _races.GetClasses(race).Select(id => Button(I18N.Instance.GetServerOrClientString($"classes.{id}.name"), () =>
        {
            heroClass = id;
            Show(StartScreenState.Name, Row(10, _name, Button(Say("ui.create"), Create, ButtonStyle.Primary).Named("hero.create")), () => ShowClasses(race));
        }).Named("class." + id))), InitInterface);

    private void Create() => _busy.Run(end => UserAPI.AddHero(_name.Text, heroRace, heroClass, () => _gameLoader.LoadHeroInGame(end, _errors.HandleError, end), error =>
    {
        end();
        _errors.HandleError(error);
    }));

    private void Close()
    {
        _panel.Widgets.Clear();
        OnClose?.Invoke();
    }

    private void Show(StartScreenState state, Widget step, Action back)
    {
        _panel.Widgets.Clear();
        _panel.Widgets.Add(step.At(Spot.Top));
        _panel.Widgets.Add(BackButton(back).At(Spot.Top));
        OnStateChange?.Invoke(state);
    }

    private static string Say(string key) => I18N.Instance.GetString(key);
}

public sealed class RaceInfo
{
    public string CurrentRace { get; private set; } = "";
    public void ChangeRace(bool isActive, string raceId) => CurrentRace = raceId;
}
