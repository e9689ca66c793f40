using Engine.Painting;
using Engine.Widgets;

namespace UI;

/// <summary>A bar that shows beside its value what is about to be gained, or was just lost.</summary>
public sealed class DeltaSlider(uint colour, int height = 18) : Bar(colour, height)
{
    /// <param name="delta">Both are shares of the whole.</param>
    public void SetValue(float value, float delta) =>
        (Share, Beyond, BeyondColour) = (value, value + Math.Abs(delta), delta > 0 ? Tone.Good : Tone.Bad);
}
