using Autofac;
using Engine;
using Engine.Sound;
using QM.SceneManagement;

namespace Quillmere.Shell;

/// <summary>The whole game in its window.</summary>
public sealed class Client : IDisposable
{
    public Client(string firstScene = StarterScene.Id)
    {
        Memory.KeepNoRoom();
        Project = new(builder =>
        {
            builder.RegisterModule<ProjectInstaller>();
            builder.RegisterModule<GameInstaller>();
        });
        GameScenes.AddTo(Project.Scenes);
        Window = new(Project, "Quillmere");
        _ = new StartTimes(Project, Window);
        Window.Shown += Foresee;
        Project.Scenes.Lasting.Add("reports").Add<CathBugs>();
        Project.Scenes.Opened += LetSound;
        Project.Scenes.Load(firstScene);
    }

    public Project Project { get; }
    public GameWindow Window { get; }

    /// <summary>Returns when the window is closed.</summary>
    public void Run() => Window.Run();

    public void Dispose()
    {
        Project.Dispose();
        Window.Dispose();
    }

    /// <summary>To make the sounds takes a processor a second and more, which the first buttons need themselves.</summary>
    private void LetSound(Engine.Scenes.Scene scene)
    {
        if (scene.Name == StarterScene.Id) return;
        Project.Scenes.Opened -= LetSound;
        Project.Scope.Resolve<SoundSystem>().Open();
    }

    /// <summary>Nearly everybody goes to the start screen next. The first picture does not wait for it.</summary>
    private void Foresee()
    {
        Window.Shown -= Foresee;
        Project.Scenes.Expect(SceneNames.StartScreen);
    }
}
