using System.Collections;
using Engine.Loop;

namespace UI;

/// <summary>Counts from one value to another, a step at a time and 50 steps a second whatever is drawn.</summary>
public sealed class DelayCounter(Routines routines)
{
    private float _value, _endValue, _delta;
    private Routine? _counting;

    /// <summary>Told of each value; the last one is exactly the end.</summary>
    public event Action<float>? OnTick;

    /// <summary>What has been begun is over; nothing new begins yet.</summary>
    public void Init(float startValue, float endValue, float delta)
    {
        Stop();
        (_value, _endValue, _delta) = (startValue, endValue, delta);
    }

    /// <summary>After a stop it goes on from where it was.</summary>
    public void Start()
    {
        Stop();
        _counting = routines.Run(Count(), Pace.Fixed);
    }

    public void Stop() => _counting?.Stop();

    private bool HasArrived => _delta > 0 ? _value >= _endValue : _value <= _endValue;

    private IEnumerator Count()
    {
        // Whoever starts it is still busy with other things.
        yield return null;
        while (!HasArrived)
        {
            _value += _delta;
            OnTick?.Invoke(_delta > 0 ? Math.Min(_value, _endValue) : Math.Max(_value, _endValue));
            yield return null;
        }
    }
}
