/*
 * Puts city, map or battle on top of whatever is loaded, taking down the other two first so that
 * one of the three stands at a time. A battle needs the main interface beneath it and loads that
 * first when it is missing. Leaving a battle leads to the map.
 */
using Engine.Scenes;
using UI;

namespace QM.SceneManagement;

/// <summary>Switches scenes from the start screen, where no connection is open yet.</summary>
public sealed class StartScenesManager(SceneHost scenes, ILoader loader) : ScenesManager(scenes, loader)
{
    public override void LoadCity() => Show(SceneNames.City);
    public override void LoadStrategicMap() => Show(SceneNames.StrategicMap);

    public override void LoadBattler()
    {
        // The battle waits for Done, as it must lie on top of the interface; if that load yields
        // no scene, no battle is shown.
        if (Scenes.IsLoaded(SceneNames.UI)) ShowBattler();
        else Scenes.Load(SceneNames.UI).Done += load => { if (load.Scene != null) ShowBattler(); };
    }

    public override void LeaveBattler() => LoadStrategicMap();

    private void ShowBattler()
    {
        UIManager.GetComponent<UIToggler>()?.Disable();
        Scenes.Unload(SceneNames.StrategicMap);
        Scenes.Unload(SceneNames.City);
        Scenes.LoadOnTop(SceneNames.Battler);
    }

    private void Show(string name)
    {
        Loader.Enable();
        Scenes.Unload(SceneNames.StrategicMap);
        Scenes.Unload(SceneNames.Battler);
        // The scene asked for is unloaded as well, so showing the city from the city builds it
        // anew.
        Scenes.Unload(SceneNames.City);
        Scenes.LoadOnTop(name);
    }
}
