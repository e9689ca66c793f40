using Engine;

namespace QMNet.Analytics;

public enum AnalyticEvent
{
    LevelUpped, DoTeleport, CurrencyAccrual, InAppPurchase, IsCheater, HeroData, ReportError, AccountDialogResult, StartBattle, FinishBattle, CreateHero,
    OpenLoading, CloseLoading, ViewedPostTutor, ChangeHero, EmailUser, BarracksEntered,
}

/// <param name="paramInt">The event's main number: a level, an amount, the code of a screen.</param>
/// <param name="ParamsObj">Whatever else belongs to it, by name. Never a token or an address.</param>
public sealed record AnalyticData(int paramInt = 0, IReadOnlyDictionary<string, object>? ParamsObj = null);

/// <summary>A service that learns from how the game is played. It takes the events it knows, and calls them what it likes.</summary>
public interface IAnalytics
{
    void Handle(AnalyticEvent eventType, AnalyticData data);
    /// <summary>It is known who plays.</summary>
    void InitAnalytic();
}

/// <summary>Tells what happens in the game to those who improve it.</summary>
public sealed class AnalyticsEventManager(IEnumerable<IAnalytics> analytics)
{
    /// <summary>Only the players of the main server are of interest; elsewhere there is none, and nothing is told.</summary>
    public static AnalyticsEventManager? Instance => LoginAPI.PrimaryUrl.Contains("master") ? Project.Get<AnalyticsEventManager>() : null;

    public void SendEvent(AnalyticEvent eventType, AnalyticData data) => TellAll(one => one.Handle(eventType, data), eventType == AnalyticEvent.ReportError);
    public void Init() => TellAll(one => one.InitAnalytic());

    /// <summary>What a service cannot take harms neither the game nor the other services.</summary>
    private void TellAll(Action<IAnalytics> tell, bool isReport = false)
    {
        foreach (var one in analytics)
            try { tell(one); }
            catch (Exception error)
            {
                // An exception is reported, and the report of this one would fail in the same way, without end.
                if (isReport) Log.Warning($"An error cannot be reported: {error.Message}");
                else Log.Exception(error);
            }
    }
}
