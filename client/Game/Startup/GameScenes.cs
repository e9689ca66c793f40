/*
 * Registers a factory per scene name: the starter, the main interface, then whatever each area
 * adds for itself.
 */
using Engine.Scenes;
using QM.SceneManagement;

namespace Quillmere.Shell;

/// <summary>All scenes by name.</summary>
public static class GameScenes
{
    public static void AddTo(SceneHost scenes)
    {
        scenes.Add(StarterScene.Id, () => new StarterScene());
        scenes.Add(SceneNames.UI, () => new MainScene());
        foreach (var area in Areas.All) area.AddScenes(scenes);
    }
}
