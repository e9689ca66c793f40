using Engine.Loop;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI;

/// <summary>
/// The round buttons that open the game's windows. A window that stands in the main interface under one of these ids gets
/// its button by itself, and on it a mark with the count of its news.
/// </summary>
public sealed class MainMenu() : View(ScreenLayer.Hud)
{
    private static readonly (string Dialog, string Icon)[] Doors =
    [
        ("profile", "visored-helm"), ("quests", "scroll-unfurled"), ("clan", "vertical-banner"), ("ratings", "trophy"),
        ("bank", "present"), ("chat", "envelope"), ("settings", "cog"),
    ];

    /// <summary>The ids of the windows that get a button.</summary>
    public static IEnumerable<string> Windows => Doors.Select(door => door.Dialog);

    private readonly Stack _buttons = Row(9).At(Spot.BottomRight, right: 16, bottom: 16);
    private Routines _routines = null!;

    private void Initialize(Routines routines) => _routines = routines;

    protected override Widget Build() => _buttons;

    /// <summary>By now all windows are known.</summary>
    protected override void OnStart()
    {
        foreach (var (id, icon) in Doors)
        {
            if (UIManager.GetComponent<UIDialog>(id) is not { } dialog) continue;
            _buttons.Widgets.Add(Badged(RoundButton(icon, 58, dialog.PushWindow, Say($"menu.{id}")).Named("menu." + id), out var mark));
            Life.Add(new BadgeView(dialog.News, mark, _routines));
        }
    }
}
