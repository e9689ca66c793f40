using Engine.Scenes;
using Quillmere;

namespace UI;

/// <summary>What the player always sees of the hero while in the world.</summary>
public sealed class HudArea : Area
{
    public override void AddTo(SceneObject root) => root.Add("rewards").Add(new RewardScreen { Id = nameof(RewardScreen) });

    public override void AddToHud(SceneObject hud)
    {
        hud.Add<HeroBar>();
        hud.Add<Purse>();
        hud.Add<LocationPlate>();
        hud.Add<MainMenu>();
        hud.Add(new Tidings { Id = nameof(Tidings) });
        hud.Add(new Occasions { Id = nameof(Occasions) });
    }
}
