using Autofac;
using Engine.Scenes;
using Player;
using QMNet;
using Quillmere;
using Quillmere.Shell;
using UI;

namespace QM.SceneManagement;

/// <summary>The main interface. It holds the connections, and everything else of the game stands on top of it.</summary>
public sealed class MainScene : Scene
{
    protected override void Install(ContainerBuilder builder)
    {
        builder.RegisterModule<UISceneNetManagersInstaller>();
        builder.RegisterType<AsyncScenesManager>().As<IScenesManager>().SingleInstance();
        builder.RegisterModule<UIScenePlayerInstaller>();
        foreach (var area in Areas.All) builder.RegisterModule(area);
    }

    protected override void Build(SceneObject root)
    {
        var entry = root.Add("entry");
        entry.Add<EventBusConnectionInitializer>();
        entry.Add<MissedEvents>();
        root.Add("connection checker").Add<ConnectionChecker>();
        root.Add("restoring").Add<RestoringNotice>();
        foreach (var area in Areas.All) area.AddTo(root);
        var hud = root.Add("hud");
        foreach (var area in Areas.All) area.AddToHud(hud);
        root.Add("interface").Add(new UIToggler { Id = "interface" }).OnEnableStateChanged += enabled =>
        {
            hud.SetActive(enabled);
            if (!enabled) UIManager.Interrupt(); // nothing of it may lie over a battle
        };
    }
}
