using Engine.Loop;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI;

/// <summary>The round buttons for all <see cref="Doors"/>, each with a mark that counts the news behind it.</summary>
public sealed class MainMenu() : View(ScreenLayer.Hud)
{
    private const int ButtonSize = 58;

    /// <summary>
    /// The row ends at the edge of the screen, so a button that comes or goes moves those to its left: what is always there
    /// stands on the right.
    /// </summary>
    private static readonly (string Door, string Icon)[] Places =
    [
        ("clan", "vertical-banner"), ("chests", "locked-chest"), ("property", "house-keys"), ("tasks", "calendar"), ("ratings", "trophy"),
        ("bank", "bank"), ("chat", "envelope"), ("quests", "scroll-unfurled"), ("profile", "visored-helm"), ("settings", "cog"),
    ];

    /// <summary>The ids of all that it has a place for.</summary>
    public static IEnumerable<string> Ids => Places.Select(place => place.Door);

    private readonly Pile[] _buttons = [.. Places.Select(_ => Layers().Hidden())];
    private Routines _routines = null!;

    private void Initialize(Doors doors, Routines routines)
    {
        _routines = routines;
        foreach (var door in doors.All) Show(door);
        doors.Added += Show;
    }

    protected override Widget Build() => Row(9, _buttons).At(Spot.BottomRight, right: 16, bottom: 16);

    private void Show(Door door)
    {
        var place = Array.FindIndex(Places, place => place.Door == door.Id);
        if (place < 0) throw new ArgumentException($"The main menu has no place for \"{door.Id}\".");
        var button = _buttons[place];
        button.Widgets.Add(Badged(RoundButton(Places[place].Icon, ButtonSize, door.Open, Say($"menu.{door.Id}")).Named($"menu.{door.Id}"), out var mark));
        if (door.News != null) Life.Add(new BadgeView(door.News, mark, _routines));
        door.OfferChanged += Refresh;
        Refresh();

        void Refresh() => button.Visible = door.IsOffered;
    }
}
