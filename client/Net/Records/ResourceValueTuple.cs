namespace QMResources;

/// <summary>An amount of a resource: a price, a cost, a reward.</summary>
public readonly record struct ResourceValueTuple(string resId, long value)
{
    public string resId { get => field ?? ""; } = resId;
}
