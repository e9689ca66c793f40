/*
 * Wires the screens to the stage once, in Initialize. State changes from the start screen and from
 * hero creation both end in HandleStateChange, which has the stage rebuilt; choices made on the
 * drum travel back to whichever screen is concerned.
 */
using Engine.Scenes;
using UI.HeroCreator;

namespace StartedScreen;

/// <summary>Lets the stage follow the start screen and the creation of heroes, and tells them who stands in front.</summary>
public sealed class DrumToUIConnector(HeroChooseController heroChooseController, CreateHero createHero, DeleteHeroWarning deleteWarning) : Component
{
    private void Initialize(StartScreen startScreen, RaceSelection raceSelector)
    {
        startScreen.OnStateChange += HandleStateChange;
        startScreen.OnCreateHero += createHero.InitInterface;
        startScreen.OnDeleteHero += heroId => deleteWarning.Open(heroId, startScreen.Init);
        createHero.OnStateChange += HandleStateChange;
        createHero.OnClose += startScreen.ReturnToHeroSelect;
        // Assigned, not added: this replaces an earlier handler, whereas the events around it
        // gather theirs.
        raceSelector.OnSelectionChange = createHero.raceInfo.ChangeRace;
        heroChooseController.OnSelectionChanged += startScreen.SwitchToHero;
    }

    /// <summary>
    /// Race and class are read from createHero at this moment, so they must be set before the state
    /// is raised. A state without a case leaves the stage as it is.
    /// </summary>
    private void HandleStateChange(StartScreenState state)
    {
        switch (state)
        {
            case StartScreenState.Race: heroChooseController.InitRaceSelector(); break;
            case StartScreenState.Class: heroChooseController.InitClassSelector(createHero.heroRace); break;
            case StartScreenState.Name: heroChooseController.InitNameSelector(createHero.heroRace, createHero.heroClass); break;
            case StartScreenState.ChooseHero: heroChooseController.InitHeroSelector(); break;
            case StartScreenState.Tutorial: heroChooseController.InitTutorial(); break;
        }
    }
}
