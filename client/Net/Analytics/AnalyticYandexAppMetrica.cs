/*
 * Passes three kinds of event to the receiver as "AppMetrica"; the inherited Handle drops those
 * without an entry in the table.
 */
namespace QMNet.Analytics;

/// <summary>Hears of errors and of how players begin.</summary>
public sealed class AnalyticYandexAppMetrica : AnalyticTable
{
    /// <summary>
    /// ReportError needs both named keys and throws without them; the other two forward whatever
    /// the event holds, even nothing.
    /// </summary>
    public AnalyticYandexAppMetrica(IAnalyticsReceiver receiver) : base("AppMetrica", receiver) =>
        Handlers = new Dictionary<AnalyticEvent, Action<AnalyticData>>
        {
            [AnalyticEvent.ReportError] = data => Call("ReportError", Values(data, "condition", "stackTrace")),
            [AnalyticEvent.CreateHero] = data => Call("CreateHero", Values(data, All(data).Keys)),
            [AnalyticEvent.ViewedPostTutor] = data => Call("ViewedPostTutor", Values(data, All(data).Keys)),
        };

    protected override IReadOnlyDictionary<AnalyticEvent, Action<AnalyticData>> Handlers { get; }
}
