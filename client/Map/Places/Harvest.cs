using Engine.Loop;
using Engine.Scenes;
using Player;

namespace StrategicalMap;

/// <summary>Tells what the hero has got out of what it took off the ground. The server only says how much it owns now.</summary>
public sealed class Harvest : Component
{
    private const double LongestWait = 5;

    private IHeroResources _heroResources = null!;
    private INotifier _notifier = null!;
    private GameLoop _loop = null!;
    private Dictionary<string, long>? _before;
    private double _until;

    /// <summary>The hero reaches out for something.</summary>
    public void Begin() => (_before, _until) = (new(_heroResources.Resources), _loop.Now + LongestWait);

    private void Initialize(IHeroResources heroResources, IResourcesController resources, INotifier notifier, GameLoop loop)
    {
        (_heroResources, _notifier, _loop) = (heroResources, notifier, loop);
        While(() => resources.OnResourcesUpdated += Tell, () => resources.OnResourcesUpdated -= Tell);
    }

    private void Tell()
    {
        if (_before == null || _loop.Now > _until) return;
        var gains = _heroResources.Resources.Select(r => (Id: r.Key, Count: r.Value - _before.GetValueOrDefault(r.Key))).Where(gain => gain.Count > 0)
            .Select(gain => ResourceHolder.Amount(gain.Id, gain.Count)).ToArray();
        if (gains.Length == 0) return;
        _before = null;
        _notifier.Notify(Say("map.gathered").Fill(string.Join(", ", gains)));
    }
}
