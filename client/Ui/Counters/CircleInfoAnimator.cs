using Engine.Loop;
using Engine.Widgets;

namespace UI;

/// <summary>Counts a gain into the middle of a ring, on which the part that is still to come shrinks away.</summary>
public sealed class CircleInfoAnimator
{
    private readonly HeroStatAnimator _animator;
    private long _newValue, _maxSliderValue;

    public CircleInfoAnimator(RichLabel text, CircleDeltaBar slider, Routines routines) => _animator = new(text, value =>
    {
        if (_maxSliderValue > 0) slider.Init(value / _maxSliderValue, (_newValue - value) / _maxSliderValue);
    }, routines);

    public void Animate(string prefix, long oldValue, long newValue, long maxSliderValue)
    {
        (_newValue, _maxSliderValue) = (newValue, maxSliderValue);
        _animator.Animate(prefix, oldValue, newValue);
    }
}
