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

/// <summary>Somebody who learns from how the game is played.</summary>
public interface IAnalytics
{
    void Handle(AnalyticEvent eventType, AnalyticData data);
}

/// <summary>Tells what happens in the game to those who improve it.</summary>
public sealed class AnalyticsEventManager(IEnumerable<IAnalytics> analytics)
{
    /// <summary>Only the players of the main server are of interest; elsewhere there is none, and nothing is told.</summary>
    public static AnalyticsEventManager? Instance => LoginAPI.PrimaryUrl.Contains("master") ? Project.Get<AnalyticsEventManager>() : null;

    public void SendEvent(AnalyticEvent eventType, AnalyticData data)
    {
        foreach (var one in analytics) one.Handle(eventType, data);
    }
}
