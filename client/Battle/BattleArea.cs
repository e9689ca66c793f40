/*
 * Adds BattleScene and ProvingScene to the host and registers one shared AutoBattle and one
 * DuelController, the latter created as soon as the container is built.
 */
using Autofac;
using Engine.Scenes;
using QM.SceneManagement;

namespace Quillmere.Battle;

public sealed class BattleArea : Area
{
    public override void AddScenes(SceneHost scenes)
    {
        scenes.Add(SceneNames.Battler, () => new BattleScene());
        scenes.Add(ProvingScene.Id, () => new ProvingScene());
    }

    protected override void Load(ContainerBuilder builder)
    {
        builder.RegisterType<AutoBattle>().SingleInstance();
        builder.RegisterType<DuelController>().SingleInstance().AutoActivate();
    }
}
