namespace QMNet.Analytics;

/// <summary>Carries a service's calls to wherever this build sends them.</summary>
public interface IAnalyticsReceiver
{
    void Receive(string service, string call, IReadOnlyDictionary<string, object> values);
}

/// <summary>A service that is told of events by a table; what is not in there does not concern it.</summary>
public abstract class AnalyticTable(string service, IAnalyticsReceiver receiver) : IAnalytics
{
    protected abstract IReadOnlyDictionary<AnalyticEvent, Action<AnalyticData>> Handlers { get; }

    public void Handle(AnalyticEvent eventType, AnalyticData data) => Handlers.GetValueOrDefault(eventType)?.Invoke(data);
    public virtual void InitAnalytic() { }

    protected void Call(string name, params IEnumerable<(string Name, object Value)> values) => receiver.Receive(service, name, values.ToDictionary());

    /// <summary>The event's own values under these names; each of them must be there.</summary>
    protected static IEnumerable<(string, object)> Values(AnalyticData data, params IEnumerable<string> names) => names.Select(name => (name, Value(data, name)));
    protected static object Value(AnalyticData data, string name) => All(data)[name];
    protected static IReadOnlyDictionary<string, object> All(AnalyticData data) => data.ParamsObj ?? new Dictionary<string, object>();
}
