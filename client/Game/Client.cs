using System.Diagnostics;
using Autofac;
using Engine;
using Engine.Sound;

namespace Quillmere.Shell;

/// <summary>The whole game in its window.</summary>
public sealed class Client : IDisposable
{
    public Client(string firstScene = StarterScene.Id)
    {
        Project = new(builder =>
        {
            builder.RegisterModule<ProjectInstaller>();
            builder.RegisterModule<GameInstaller>();
        });
        GameScenes.AddTo(Project.Scenes);
        Window = new(Project, "Quillmere");
        Window.Shown += TellStart;
        Project.Scenes.Lasting.Add("reports").Add<CathBugs>();
        Project.Scenes.Load(firstScene);
        Project.Scope.Resolve<SoundSystem>().Open();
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

    private void TellStart()
    {
        Window.Shown -= TellStart;
        using var self = Process.GetCurrentProcess();
        Log.Info($"first picture after {(DateTime.Now - self.StartTime).TotalMilliseconds:F0} ms");
    }
}
