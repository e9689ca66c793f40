using Engine.Scenes;
using QM.SceneManagement;

namespace Quillmere.Battle;

public sealed class BattleArea : Area
{
    public override void AddScenes(SceneHost scenes) => scenes.Add(SceneNames.Battler, () => new BattleScene());

    public override void AddTo(SceneObject root) => root.Add("battle entrance").Add<BattleEntrance>();
}
