using Microsoft.Xna.Framework;

namespace StrategicalMap;

/// <summary>Notices when the own hero comes near something and when it goes away again.</summary>
public sealed class Triggers
{
    /// <summary>The hero is felt from so far.</summary>
    private const float Reach = 2;

    private sealed record Trigger(Func<Vector3> Place, float Radius, Action<bool> Changed) : IDisposable
    {
        public bool IsNear;
        public bool IsOver;
        public void Dispose() => IsOver = true;
    }

    private readonly List<Trigger> _triggers = [];

    /// <summary>Dispose the answer when the thing is gone.</summary>
    public IDisposable Add(Func<Vector3> place, float radius, Action<bool> changed)
    {
        var trigger = new Trigger(place, radius, changed);
        _triggers.Add(trigger);
        return trigger;
    }

    public void Check(Vector3 hero)
    {
        for (var i = _triggers.Count - 1; i >= 0; i--)
        {
            var trigger = _triggers[i];
            if (trigger.IsOver)
            {
                _triggers.RemoveAt(i);
                continue;
            }
            var way = trigger.Place() - hero;
            var isNear = way.X * way.X + way.Z * way.Z <= (Reach + trigger.Radius) * (Reach + trigger.Radius);
            if (isNear == trigger.IsNear) continue;
            trigger.IsNear = isNear;
            trigger.Changed(isNear);
        }
    }
}
