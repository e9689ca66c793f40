using Engine.Widgets;

namespace UI;

/// <summary>A bar for values in any range, with a second filling behind the first. A bound that crosses the other one pushes it along.</summary>
public sealed class QMSlider(uint colour, int height = 18) : Bar(colour, height)
{
    private float _minValue, _maxValue = 1, _fillerValue, _overheadValue;

    public float MinValue
    {
        get => _minValue;
        set => (_minValue, _maxValue) = (value, value < _maxValue ? _maxValue : value + 1);
    }

    public float MaxValue
    {
        get => _maxValue;
        set => (_minValue, _maxValue) = (value > _minValue ? _minValue : value - 1, value);
    }

    public float FillerValue
    {
        get => _fillerValue;
        set => Share = Part(_fillerValue = Math.Clamp(value, _minValue, _maxValue));
    }

    public float OverheadValue
    {
        get => _overheadValue;
        set => Beyond = Part(_overheadValue = Math.Clamp(value, _minValue, _maxValue));
    }

    private float Part(float value) => (value - _minValue) / (_maxValue - _minValue);
}
