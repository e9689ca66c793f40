/*
 * Checks that the overlay of a battle being prepared stays while the battle scene opens, but goes
 * when the strategic map opens instead. One running game loads three empty scenes in turn, and the
 * overlay is begun after the first.
 */
using System.Text.Json.Nodes;
using Autofac;
using Engine.Scenes;
using QM.SceneManagement;
using Quillmere.Shell;
using UI;

namespace Tests.Game;

public sealed class BattleLoaderTests
{
    [Fact]
    public void A_battle_called_off_while_it_loads_does_not_cover_the_map() => TestScreen.Run(screen =>
    {
        using var game = new TestProject(install: b => b.RegisterModule<GameInstaller>());
        screen.Play(Project.Current);
        var scenes = Project.Current.Scenes;
        // The order is the test: the text is expected after "main" and after the battle, and no
        // longer after the map. Nobody calls Disable in between.
        foreach (var name in (string[])["main", SceneNames.Battler, SceneNames.StrategicMap])
        {
            scenes.Add(name, () => new Empty());
            scenes.LoadOnTop(name);
            screen.Until(() => scenes.IsLoaded(name), $"{name} is open");
            if (name == "main") Project.Get<IBattleLoader>().Init(new("b", new JsonObject()));
            screen.Frames(2);
            Assert.Equal(name != SceneNames.StrategicMap, screen.Shows("Preparing the battle"));
        }
    });

    private sealed class Empty : Scene
    {
        protected override void Build(SceneObject root) { }
    }
}
