/*
 * Shows the old value and its gain inside a ring with a title below; the constructor lays it out
 * at rest, and Animate hands the numbers to the animator that counts the gain.
 */
using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI.LevelUp;

/// <summary>A number in a ring, which fills while the gain is counted.</summary>
public sealed class CircleChangeInfo : Pile, IAnimatableElement
{
    private const int InfoWidth = 156, RingSize = 116;

    private readonly CircleInfoAnimator _newValueAnimator;
    private readonly int _oldValue, _newValue, _maxValue;

    public CircleChangeInfo(string title, int oldValue, int newValue, int maxValue)
    {
        (_oldValue, _newValue, _maxValue) = (oldValue, newValue, maxValue);
        RichLabel newValueText;
        var deltaBar = new CircleDeltaBar(RingSize)
        {
            Middle = Column(-4,
                Text(ResourceHolderFormat.PriceFormat(oldValue), TextStyle.Name with { Size = 27 }).At(Spot.Top),
                Text("+0", TextStyle.Count with { Size = 19 }, Tone.Good).As(out newValueText).At(Spot.Top)),
        };
        Widgets.Add(Column(6, deltaBar.At(Spot.Top), Paragraph(title, InfoWidth, TextStyle.Small).Centred()));
        // The ring's goal is the new value's share of the most: 30 of 120 gives 0.25. The cast
        // keeps the division from being cut to whole numbers, and a maximum of zero gives an empty
        // share instead of dividing by it.
        deltaBar.Init(0, maxValue > 0 ? newValue / (float)maxValue : 0);
        _newValueAnimator = new(newValueText, deltaBar, Engine.Project.Current.Loop.Routines);
    }

    public Widget LayoutRect => this;

    public void Animate() => _newValueAnimator.Animate("+", _oldValue, _newValue, _maxValue);
}
