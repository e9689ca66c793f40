/*
 * Runs the making of a hero as three steps, of which CurrentState names the one on show. RaceInfo
 * and ClassInfo raise an event with the choice; the handlers here keep it, open the next step and
 * move the state on, while HeroName creates the hero and enters the game by itself. Initialize
 * must come before Build, since the layout takes its panels from the three steps. InitInterface
 * opens the wizard, and BackButton walks the same way in reverse.
 */
using Engine.Widgets;
using Microsoft.Xna.Framework.Input;
using QMNet;
using StartedScreen;

namespace UI.HeroCreator;

/// <summary>Leads to a new hero: race, class, name, and into the game. The figures behind its panels follow the steps.</summary>
public sealed class CreateHero() : View(ScreenLayer.Scene)
{
    /// <summary>The player has gone back from the first step.</summary>
    public event Action? OnClose;
    public event Action<StartScreenState>? OnStateChange;
    /// <summary>Enter was pressed and no widget had use for it.</summary>
    internal event Action? OnAccept;

    public RaceInfo raceInfo { get; private set; } = null!;
    public ClassInfo classInfo { get; private set; } = null!;
    public HeroName heroName { get; private set; } = null!;

    public string heroRace { get; private set; } = "";
    public string heroClass { get; private set; } = "";

    public StartScreenState CurrentState
    {
        get;
        private set
        {
            // Told even when the value stays the same: the header is empty until the first event,
            // and a reopened wizard needs its caption again.
            field = value;
            OnStateChange?.Invoke(value);
        }
    }

    private void Initialize(IRaceToClassMap raceToClassMap, IGameLoader gameLoader, IWarningMessage warningMessage)
    {
        (raceInfo, classInfo, heroName) = (new(raceToClassMap, warningMessage), new(raceToClassMap), new(gameLoader, warningMessage));
        raceInfo.OnRaceSelect += SelectRace;
        classInfo.OnClassSelect += SelectClass;
    }

    protected override Widget Build() => CreateHeroLayout.Make(this);

    public void InitInterface()
    {
        ShowRaceDialog();
        Toggle(true);
    }

    public void BackButton()
    {
        // The answer to a running order may still create the hero or enter the game, so the step
        // must stay as it is.
        if (heroName.Loader.IsBusy) return;
        switch (CurrentState)
        {
            // Must stand before the plain Name case: HeroName.Close clears IsCreated, and a way
            // back to the classes would then lead to a second hero.
            case StartScreenState.Name when heroName.IsCreated:
                // It stands among the player's heroes by now, who would look for it there.
                heroName.Orders.Order(UserAPI.GetUserState, () =>
                {
                    heroName.Close();
                    Close();
                });
                break;
            case StartScreenState.Name:
                heroName.Close();
                CurrentState = StartScreenState.Class;
                // Choosing a class emptied the list, so it is filled again from the race that was
                // kept.
                classInfo.Init(heroRace);
                break;
            case StartScreenState.Class:
                classInfo.Close();
                ShowRaceDialog();
                break;
            case StartScreenState.Race:
                raceInfo.Close();
                Close();
                break;
        }
    }

    protected override void OnEnable() => Toggle(false);

    private void ShowRaceDialog()
    {
        raceInfo.Init();
        CurrentState = StartScreenState.Race;
    }

    private void SelectRace(string race)
    {
        heroRace = race;
        classInfo.Init(race);
        CurrentState = StartScreenState.Class;
    }

    private void SelectClass(string chosen)
    {
        heroClass = chosen;
        heroName.Init(heroRace, chosen);
        CurrentState = StartScreenState.Name;
    }

    private void Close()
    {
        Toggle(false);
        OnClose?.Invoke();
    }

    private void Toggle(bool shown)
    {
        Widget.Visible = shown;
        Listen(shown ? Hear : null);
    }

    private bool Hear(Keys key)
    {
        if (key == Keys.Escape) BackButton();
        else if (key == Keys.Enter) OnAccept?.Invoke();
        // Both keys count as heard even when nothing came of them, as with Escape during an order.
        return key is Keys.Escape or Keys.Enter;
    }
}
