using Engine.Widgets;
using Player;
using QMResources;
using static Engine.Widgets.Ui;

namespace UI;

/// <summary>A row of amounts, red where the hero has less. After the fixed ones one place shows whatever is looked at.</summary>
public sealed class ResourceSlots : Pile
{
    private readonly Stack _layout = Row(14);
    private readonly List<ResourceHolder> _holders = [];
    private readonly IHeroResources _heroResources;
    private int _persistenceCount;

    public ResourceSlots(IHeroResources heroResources)
    {
        _heroResources = heroResources;
        Widgets.Add(_layout);
    }

    public IEnumerable<string> Shown => _holders.Where(h => h.Visible).Select(h => h.ResourceId);

    public void Init(params IEnumerable<ResourceValueTuple> resources)
    {
        _persistenceCount = 0;
        foreach (var resource in resources) Place(_persistenceCount++, resource);
        Clear();
    }

    /// <summary>Nothing more is shown for what has a fixed place.</summary>
    public void UpdateWith(ResourceValueTuple resource)
    {
        Clear();
        if (!_holders.Take(_persistenceCount).Any(h => h.ResourceId == resource.resId)) Place(_persistenceCount, resource);
    }

    /// <summary>Leaves only the fixed ones.</summary>
    public void Clear()
    {
        foreach (var holder in _holders.Skip(_persistenceCount)) holder.Visible = false;
    }

    /// <summary>Shows what the hero owns of each from now on, in place of prices.</summary>
    public IDisposable ObservePlayer(IResourcesController resources)
    {
        resources.OnResourcesUpdated += UpdateCounts;
        UpdateCounts();
        return R3.Disposable.Create(() => resources.OnResourcesUpdated -= UpdateCounts);
    }

    private void UpdateCounts()
    {
        foreach (var holder in _holders) holder.UpdateCount(_heroResources.GetResourceCount(holder.ResourceId));
    }

    private void Place(int i, ResourceValueTuple resource)
    {
        if (i == _holders.Count)
        {
            _holders.Add(new());
            _layout.Widgets.Add(_holders[i]);
        }
        _holders[i].Init(resource.resId, resource.value, _heroResources.HasEnoughResource).Visible = true;
    }
}
