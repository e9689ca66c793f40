using Autofac;
using Engine.Scenes;
using Microsoft.Xna.Framework.Input;
using QM.SceneManagement;
using QMNet;
using Quillmere.Shell;

namespace Tests.Game;

public class RestoringNoticeTests
{
    [Theory]
    [InlineData("en-US", "The connection is being restored", 1920, 1080)]
    [InlineData("ru-RU", "Восстанавливаем связь", 960, 540)]
    public void A_lost_line_is_told_of_calmly_and_need_not_be_waited_for(string culture, string words, int width, int height) => TestScreen.Run(screen =>
    {
        var calls = new List<string>();
        using var game = new TestProject(culture, install: b =>
        {
            b.RegisterModule<GameInstaller>();
            b.RegisterInstance(StandIn.For<IScenesManager>(calls));
        });
        screen.Play(Project.Current);
        var scene = new Cut();
        Project.Current.Scenes.LoadOnTop("cut", () => scene);
        screen.Until(() => scene.IsOpen, "the scene is there");
        // Both come from the scope of the scene, which is there only once the scene is open.
        var (bus, map) = (scene.Scope.Resolve<EventManager>().Reconnection, scene.Scope.Resolve<ReflectionNetManager>().Reconnection);
        bus.Lost();
        screen.Frames(30);
        bus.Opened();
        screen.Frames(30);
        // A short break of the bus, over after 30 frames, leaves no notice behind.
        Assert.False(screen.Shows(words));

        map.Lost();
        screen.Frames(60);
        Assert.True(screen.Shows(words));
        screen.Resize(width, height);
        screen.Picture("restoring-" + culture);
        // Only the picture needs the other size; the rest runs at the usual one.
        screen.Resize(TestScreen.Width, TestScreen.Height);
        map.Opened();
        screen.Frames(60);
        Assert.False(screen.Shows(words));

        map.Lost();
        screen.Frames(60);
        screen.Press(Keys.Escape);
        Assert.Equal(["LoadLogin"], calls);
        // Escape gives up waiting: the notice goes, and the map's line is no longer wanted, so a
        // connection is not sought behind the login.
        Assert.False(screen.Shows(words) || map.IsWanted);
    });

    private sealed class Cut : Scene
    {
        protected override void Install(ContainerBuilder builder) => builder.RegisterModule<UISceneNetManagersInstaller>();
        protected override void Build(SceneObject root) => root.Add<RestoringNotice>();
    }
}
