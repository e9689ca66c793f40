using Engine.Scenes;
using Quillmere;

namespace UI;

/// <summary>What the player always sees of the hero while in the world.</summary>
public sealed class HudArea : Area
{
    public override void AddTo(SceneObject root)
    {
        var hud = root.Add("hud");
        hud.Add<HeroBar>();
        hud.Add<Purse>();
        hud.Add<LocationPlate>();
        hud.Add<MainMenu>();
        hud.Add<Tidings>();
        hud.Add(new Occasions { Id = nameof(Occasions) });
        var toggler = root.Add("interface").Add(new UIToggler { Id = "interface" });
        toggler.OnEnableStateChanged += enabled =>
        {
            hud.SetActive(enabled);
            if (!enabled) UIManager.Interrupt(); // nothing of it may lie over a battle
        };
    }
}
