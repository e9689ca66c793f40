using Engine.Scenes;

namespace Quillmere.Battle;

/// <summary>Shows a battle that the troops fight by themselves.</summary>
public sealed class BattleScene : Scene
{
    protected override void Build(SceneObject root) => root.Add("battle").Add<BattleWatcher>();
}
