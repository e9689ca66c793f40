/*
 * Opens a project that hosts one scene, so that tests can hang components on its root object and
 * move time by hand. Open fills the container, loads the scene and drives the loop until it is
 * open; Frames then moves it on in equal steps.
 */
using Autofac;
using Engine.Scenes;

namespace Tests.Shell;

/// <summary>A project without a window, with one open scene to put components on.</summary>
public sealed class TestScene : Scene, IDisposable
{
    private readonly Action<SceneObject> _build;

    private TestScene(Project project, Action<SceneObject> build) => (Project, _build) = (project, build);

    public Project Project { get; }

    public static TestScene Open(Action<ContainerBuilder> install, Action<SceneObject>? build = null)
    {
        var project = new Project(b =>
        {
            b.RegisterType<SceneHost>().SingleInstance();
            install(b);
        });
        var scene = new TestScene(project, build ?? (_ => { }));
        // The factory returns the instance made above, so the caller holds the very scene that the
        // host opens.
        project.Scope.Resolve<SceneHost>().LoadOnTop("test", () => scene);
        Patience.Until(() => scene.IsOpen, "the scene is open", project.Loop.Advance);
        return scene;
    }

    protected override void Build(SceneObject root) => _build(root);

    public void Frames(int count = 1, double seconds = 0.02)
    {
        for (var i = 0; i < count; i++) Project.Loop.Advance(TimeSpan.FromSeconds(seconds));
    }

    /// <summary>
    /// The project goes as a whole, and the scene with it.
    /// </summary>
    public void Dispose() => Project.Dispose();
}
