using Engine.Scenes;
using QM.SceneManagement;

namespace Quillmere.Start;

public sealed class StartArea : Area
{
    public override void AddScenes(SceneHost scenes) => scenes.Add(SceneNames.StartScreen, () => new StartScene());

    public override void AddTo(SceneObject root) => root.Add("tutorial").Add<TutorialEnd>();
}
