using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI;

/// <summary>A ring that shows a value and beside it, in green or red, what is gained or lost.</summary>
public sealed class CircleDeltaBar : Pile
{
    private readonly Ring _ring;

    public CircleDeltaBar(int size) => Widgets.Add(_ring = new Ring(size));

    /// <summary>What stands in its middle.</summary>
    public Widget Middle { init => _ring.Widgets.Add(value.At(Spot.Middle)); }

    /// <param name="value">As the change, a share of the whole.</param>
    public void Init(float value, float delta) => (_ring.Share, _ring.Beyond, _ring.BeyondColour) =
        delta > 0 ? (value, value + delta, Tone.Good) : (value + delta, value, Tone.Bad);
}
