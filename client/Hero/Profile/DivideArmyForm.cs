/*
 * Asks how many creatures of a troop shall move into a new one. Show stores the troop's size and
 * the callback and sets the slider, whose changes rewrite counts and percentages on both cards;
 * Accept closes the form and hands the chosen number to the callback. Initialize must have run
 * before Show, as it supplies the renderer and connects the slider.
 */
using Engine.Painting;
using Engine.Widgets;
using UI.Troops;
using static Engine.Widgets.Ui;

namespace UI.Profile;

/// <summary>The player says how many creatures leave a troop for one of their own. Who opens it sends the order.</summary>
public sealed class DivideArmyForm() : PopupDialog("divide")
{
    private const int Card = 96, SliderWidth = 240;

    private readonly ItemCard _leftItem = new(Card), _rightItem = new(Card);
    private readonly RichLabel _leftText = Text("", TextStyle.Count).Centred().Wide(Card), _rightText = Text("", TextStyle.Count).Centred().Wide(Card);
    private readonly UsefullSlider _slider = new(SliderWidth);
    private ItemRenderer _renderer = null!;
    private long _maxCount;
    private Action<long>? _split;

    protected override Widget Body => Column(18,
        Row(26, Column(6, _leftItem, _leftText), Icon("next-button", 34, Tone.TextGold), Column(6, _rightItem, _rightText)).At(Spot.Top),
        _slider.At(Spot.Top)).At(Spot.Top);

    /// <param name="troop">Of two or more.</param>
    public void Show(ArmyItem troop, Action<long> split)
    {
        (_maxCount, _split) = (troop.UnitCount, split);
        Box.Header = Say("profile.army.split.caption").Fill(Markup.Escape(troop.Unit.unitName));
        _renderer.SetUnit(_leftItem, troop.Unit);
        _renderer.SetUnit(_rightItem, troop.Unit);
        (_slider.MinValue, _slider.MaxValue, _slider.value) = (1, _maxCount - 1, 1);
        // Writes the labels for this troop whether or not the slider reports its new value. Both
        // parts keep at least one creature: for a troop of 10 the slider runs from 1 to 9.
        ChangeSliderValue(1);
        Box.Show();
    }

    public void Hide() => Box.Hide();

    /// <summary>The shares of both parts, as they are written.</summary>
    public static (string Left, string Right) GetShares(float moving, long all) => (Percent(all - moving, all), Percent(moving, all));

    protected override void Accept()
    {
        Box.Hide();
        // The cast drops any fraction, just as the counts on the cards do, so the order matches
        // the number shown.
        _split?.Invoke((long)_slider.value);
    }

    private void Initialize(ItemRenderer renderer)
    {
        _renderer = renderer;
        (Box.AcceptText, Box.CancelText) = (Say("profile.army.split"), Say("profile.army.cancel"));
        _slider.SetValueFormat("");
        _slider.Changed += ChangeSliderValue;
    }

    private void ChangeSliderValue(float value)
    {
        (_leftText.Text, _rightText.Text) = GetShares(value, _maxCount);
        (_leftItem.Count, _rightItem.Count) = ($"×{_maxCount - (long)value}", $"×{(long)value}");
    }

    /// <summary>
    /// Halves go to the even number, so that two shares ending in .5 still add up to 100: 3 of 8
    /// gives 37.5 and 62.5, written as 38% and 62%.
    /// </summary>
    private static string Percent(float part, long all) => $"{MathF.Round(part * 100 / all, MidpointRounding.ToEven):0}%";
}
