using Autofac;
using Engine.Scenes;
using QMAudio;

namespace Quillmere.Battle;

/// <summary>Shows a battle that the troops fight by themselves.</summary>
public sealed class BattleScene : Scene
{
    protected override void Install(ContainerBuilder builder) => builder.RegisterModule<BattleModelInstaller>();

    protected override void Build(SceneObject root)
    {
        root.Add("music").Add(new MusicChangerOnEnable { themeId = MusicTheme.BATTLE });
        root.Add("broken battle").Add<BrokenBattle>();
        root.Add("battle").Add<BattleWatcher>();
    }
}
