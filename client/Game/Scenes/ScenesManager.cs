/*
 * Moves the game between scenes by name. Login, tutorial end and main interface go through
 * LoadScene, which clears UIManager before the host loads, so an override of LoadScene or
 * ClearHandlers reaches them all. How city, map and battle are put up is left to the subclass.
 */
using Engine.Scenes;
using QMNet;
using UI;

namespace QM.SceneManagement;

/// <summary>What switching scenes means everywhere: which are loaded alone and which stand on top of the main interface.</summary>
public abstract class ScenesManager(SceneHost scenes, ILoader loader) : IScenesManager
{
    protected SceneHost Scenes => scenes;
    protected ILoader Loader => loader;

    public void LoadPostTutor(bool isWin) => LoadScene(isWin ? SceneNames.PostTutorWin : SceneNames.PostTutorLoss);

    public void LoadLogin()
    {
        // Cached heroes and battle data go first, so that the start screen does not begin with
        // what the last session left.
        UserAPI.heroes.Clear();
        HeroAPI.ClearBattleInfo();
        LoadScene(SceneNames.StartScreen);
    }

    public void LoadUI()
    {
        loader.Enable();
        LoadScene(SceneNames.UI);
    }

    public void LoadStrategicMapOrCityScene(string cityId)
    {
        if (string.IsNullOrEmpty(cityId)) LoadStrategicMap();
        else LoadCity();
    }

    public virtual void LoadScene(string name)
    {
        ClearHandlers();
        scenes.Load(name);
    }

    public abstract void LoadCity();
    public abstract void LoadStrategicMap();
    public abstract void LoadBattler();
    public abstract void LeaveBattler();

    protected virtual void ClearHandlers() => UIManager.Clear();
}
