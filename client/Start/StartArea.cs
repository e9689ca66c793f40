using Autofac;
using Engine.Scenes;
using Player;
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

    protected override void Load(ContainerBuilder builder) => builder.RegisterType<TutorialCatchUp>().As<ICatchUp>().SingleInstance();
}
