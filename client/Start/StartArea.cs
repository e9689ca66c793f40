/*
 * Registers the start screen and both endings of the tutorial as scenes, each made by its own
 * factory, and puts PostTutorController on the given root.
 */
using Engine.Scenes;
using QM.SceneManagement;
using Tutor;

namespace Quillmere.Start;

public sealed class StartArea : Area
{
    public override void AddScenes(SceneHost scenes)
    {
        scenes.Add(SceneNames.StartScreen, () => new StartScene());
        scenes.Add(SceneNames.PostTutorWin, () => new PostTutorScene(isWin: true));
        scenes.Add(SceneNames.PostTutorLoss, () => new PostTutorScene(isWin: false));
    }

    public override void AddTo(SceneObject root) => root.Add("tutorial").Add<PostTutorController>();
}
