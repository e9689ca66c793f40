using Engine.Loop;
using Engine.Widgets;

namespace UI;

/// <summary>Counts a gain into a text while a bar climbs to the new value.</summary>
public sealed class HeroStatAnimator
{
    private const int IterationsToEnd = 120;

    private readonly DelayCounter _textCounter, _sliderCounter;
    private string _prefix = "";

    /// <param name="slider">Is told how far the bar has come; what its end is belongs to its owner.</param>
    public HeroStatAnimator(RichLabel text, Action<float> slider, Routines routines)
    {
        (_textCounter, _sliderCounter) = (new(routines), new(routines));
        _textCounter.OnTick += value => text.Text = _prefix + (int)value;
        _sliderCounter.OnTick += slider;
    }

    /// <summary>Takes the place of a change that is still being counted.</summary>
    public void Animate(string prefix, long oldValue, long newValue)
    {
        _prefix = prefix;
        Start(_textCounter, newValue - oldValue);
        Start(_sliderCounter, newValue);
    }

    private static void Start(DelayCounter counter, float end)
    {
        counter.Init(0, end, end / IterationsToEnd);
        counter.Start();
    }
}
