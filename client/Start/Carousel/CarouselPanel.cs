/*
 * Shows the title of the front place and turns the drum by buttons or arrow keys. The panel keeps
 * no state of its own about the drum: a click or key calls Turn, the drum raises OnRotated as it
 * moves, and Refresh reads slots and front place anew. OnRebuilt leads to the same Refresh when
 * the stage changes.
 */
using Engine.Widgets;
using Microsoft.Xna.Framework.Input;
using R3;
using static Engine.Widgets.Ui;

namespace StartedScreen;

/// <summary>Who stands in front, between the buttons that turn the drum.</summary>
internal sealed class CarouselPanel(HeroChooseController chooser) : View(ScreenLayer.Scene)
{
    /// <summary>Of the room between the buttons where somebody else tells who stands in front.</summary>
    private const int Room = 430;
    /// <summary>Always as wide, so that the buttons stay under the pointer that turns the drum on and on.</summary>
    private const int Plate = 290;
    private static readonly TextStyle Name = TextStyle.Title;

    private ControlRotaryController _cylinder = null!;
    private PositionController _positions = null!;
    private GameButton _previous = null!, _next = null!;
    private RichLabel _name = null!, _about = null!;
    private Widget _plate = null!, _room = null!;

    private void Initialize(ControlRotaryController cylinder, PositionController positions) => (_cylinder, _positions) = (cylinder, positions);

    protected override void OnCreate()
    {
        base.OnCreate();
        _cylinder.OnRotated += Refresh;
        chooser.OnRebuilt += Refresh;
        Screen.Keyboard.Listen(Hear).AddTo(Life);
        // Nothing may have been raised since the subscriptions above, so the first state is
        // fetched here.
        Refresh();
    }

    protected override Widget Build() => Row(16,
        RoundButton("previous-button", 46, () => _cylinder.Turn(-1)).Named("drum.previous").As(out _previous),
        Layers(
            Column(-2,
                Text("", Name).As(out _name).At(Spot.Top),
                Text("").As(out _about).At(Spot.Top)).At(Spot.Middle)).On(Skin.Panel, 12, 4).Sized(Plate, 58).As(out _plate),
        Space().Wide(Room).As(out _room),
        RoundButton("next-button", 46, () => _cylinder.Turn(1)).Named("drum.next").As(out _next)).At(Spot.Bottom, bottom: 84);

    /// <summary>
    /// True only for the two arrows. They press the buttons instead of turning the drum, so key and
    /// click take one path.
    /// </summary>
    private bool Hear(Keys key)
    {
        if (key is not (Keys.Left or Keys.Right)) return false;
        (key == Keys.Left ? _previous : _next).PressByKey();
        return true;
    }

    private void Refresh()
    {
        // Without slots there is nothing to index, hence the check. A title "A<br>B" gives name A
        // and second line B; an empty title gives an empty name, which swaps the plate for the
        // wider gap.
        var title = _positions.Slots.Count == 0 ? [] : _positions.Slots[_cylinder.Front].HeroTitle.Split("<br>");
        (_name.Text, _about.Text) = (title.ElementAtOrDefault(0) ?? "", title.ElementAtOrDefault(1) ?? "");
        _about.Visible = title.Length > 1;
        _plate.Visible = _name.Text != "";
        _room.Visible = !_plate.Visible;
        // A blocked drum or a single place leaves nothing to turn to, so both buttons are hidden
        // and disabled together.
        _previous.Visible = _next.Visible = _previous.Enabled = _next.Enabled = !_cylinder.IsBlocked && _positions.Slots.Count > 1;
    }
}
