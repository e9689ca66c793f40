using ContentManagers;
using Engine.Scenes;
using Engine.Widgets;
using Player;
using static Engine.Widgets.Ui;

namespace UI;

/// <summary>Where the hero is; a click unrolls the chart of that land.</summary>
public sealed class LocationPlate() : View(ScreenLayer.Hud)
{
    private readonly RichLabel _name = Text("", TextStyle.Caption with { Size = 16 });
    private IHeroStateHolder _heroState = null!;

    private void Initialize(IHeroStateHolder heroState, IStateController state, IContentAwaiter content, SceneHost scenes)
    {
        _heroState = heroState;
        state.OnLocationEntered += Refresh;
        content.Ready(Refresh); // the server names its places
        // Where a hero stands who comes into the game is told by no event.
        While(() => scenes.Opened += Refresh, () => scenes.Opened -= Refresh);
    }

    protected override Widget Build() => new GameButton(_ => Skin.Panel) { Content = Row(8, Icon("compass", 18), _name), Padding = new(14, 7) }
        .With(plate => plate.Click += () => UIManager.Push("minimap")).Tip(Say("teleport.open-map")).Named("hud.location")
        .At(Spot.TopRight, right: 16, top: 14);

    private void Refresh(Scene _) => Refresh();

    private void Refresh()
    {
        var (location, city) = (_heroState.Location.LocationId, _heroState.Location.CityId);
        var texts = I18N.Instance;
        _name.Text = city == "" ? texts.GetServerOrClientString($"location.{location}") : texts.GetServerOrClientString($"teleport.name.{location}/{city}");
        Widget.Visible = IsActive && _name.Text != "";
    }

    protected override void OnEnable() => Refresh();
}
