/*
 * Fills a bare scene with the hero's name and level and takes the loader away once the card
 * starts; the name is escaped so that its characters are not read as markup.
 */
using Engine.Scenes;
using Engine.Widgets;
using QMNet;
using static Engine.Widgets.Ui;

namespace Quillmere.Map;

internal sealed class PlainScene : Scene
{
    protected override void Build(SceneObject root) => root.Add("hero").Add<HeroCard>();
}

internal sealed class HeroCard() : View(ScreenLayer.Scene)
{
    private ILoader _loader = null!;
    private void Initialize(ILoader loader) => _loader = loader;
    protected override Widget Build() => Text($"{Markup.Escape(HeroAPI.PlayerJSON.Text("name"))}, {I18N.GetLevelFormat(HeroAPI.PlayerJSON.Int("level"))}", TextStyle.Title).At(Spot.Middle);
    protected override void OnStart() => _loader.Disable();
}
