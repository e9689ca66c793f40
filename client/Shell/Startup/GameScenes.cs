/*
 * Registers a factory for each scene under the name by which it is asked for. The scene is
 * constructed only when its factory runs, so registering builds none. The name passed when
 * switching scenes must be one of these.
 */
using Engine.Scenes;
using QM.SceneManagement;
using Quillmere.Battle;
using Quillmere.Gallery;
using Quillmere.Start;
using StrategicalMap;
using UI;

namespace Quillmere.Shell;

/// <summary>All scenes by name.</summary>
public static class GameScenes
{
    public static void AddTo(SceneHost scenes)
    {
        scenes.Add(StarterScene.Id, () => new StarterScene());
        scenes.Add(SceneNames.StartScreen, () => new StartScene());
        scenes.Add(SceneNames.UI, () => new MainScene());
        scenes.Add(SceneNames.City, () => new CityScene());
        scenes.Add(SceneNames.StrategicMap, () => new StrategicMapScene());
        scenes.Add(SceneNames.Battler, () => new BattleScene());
        scenes.Add(GalleryScene.Id, () => new GalleryScene());
    }
}
