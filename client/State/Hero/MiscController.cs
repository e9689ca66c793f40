/*
 * Applies the server's messages about crystals, quillcoins and premium to the static UserAPI and
 * then raises the matching event, so listeners read the new values there. Duel requests and opened
 * chests change nothing here and are passed on with their message. After a broken connection
 * CatchUp raises the account's events without any message.
 */
using System.Text.Json.Nodes;
using QMNet;
using QMNet.Analytics;

namespace Player;

public delegate void DuelRequestAddedEvent(JsonNode request);
public delegate void CrystalUpdatedEvent();
public delegate void QuillcoinsUpdatedEvent();
public delegate void PremiumSetEvent();
public delegate void ChestOpenedEvent(JsonNode chest);

/// <summary>What happens to the account while a hero is played, and two messages that are only handed on.</summary>
public interface IMiscController
{
    event DuelRequestAddedEvent? OnDuelReuestAdded;
    event CrystalUpdatedEvent? OnCrystalUpdated;
    event QuillcoinsUpdatedEvent? OnQuillcoinsUpdated;
    event PremiumSetEvent? OnPremiumSet;
    event ChestOpenedEvent? OnChestOpened;
}

public sealed class MiscController : IMiscController, ICatchUp
{
    public MiscController(IEventManager em, INotifier notifier)
    {
        em.AddPersistentHandler("HeroEvents.DuelRequestAdded", m => OnDuelReuestAdded?.Invoke(m));
        em.AddPersistentHandler("UserEvents.CrystalUpdated", m =>
        {
            // The value is a difference, not the new balance: 100 crystals and a value of -20
            // leave 80.
            UserAPI.crystals += m.Long("value");
            ReportGift(m);
            // Speaks up only for a loss whose reason is a quest; other changes pass in silence.
            Withdrawal.Notify(notifier, m.Text("reason"), "crystal", m.Long("value"));
            OnCrystalUpdated?.Invoke();
        });
        em.AddPersistentHandler("QuillcoinsEvents.BalanceUpdated", m =>
        {
            // Also a difference, but read as a double, since this balance can have fractions.
            UserAPI.quillcoins += m.Double("delta");
            ReportGift(m);
            OnQuillcoinsUpdated?.Invoke();
        });
        em.AddPersistentHandler("HeroEvents.ChestOpened", m => OnChestOpened?.Invoke(m));
        // Replaces premium and its duration outright, in contrast to the two balances, which are
        // added to.
        em.AddPersistentHandler("HeroEvents.RelativePremiumSet", m =>
        {
            (UserAPI.premium, UserAPI.premiumDuration) = (m.Text("premiumId"), m.Long("duration"));
            OnPremiumSet?.Invoke();
        });
    }

    public event DuelRequestAddedEvent? OnDuelReuestAdded;
    public event CrystalUpdatedEvent? OnCrystalUpdated;
    public event QuillcoinsUpdatedEvent? OnQuillcoinsUpdated;
    public event PremiumSetEvent? OnPremiumSet;
    public event ChestOpenedEvent? OnChestOpened;

    /// <summary>The account is up to date by now; who shows it has to look again.</summary>
    public void CatchUp(Action<bool> done)
    {
        // The balances themselves are not touched: adding anything here would count it twice. Duel
        // requests and chests are left out, as there is no message to hand on.
        OnCrystalUpdated?.Invoke();
        OnQuillcoinsUpdated?.Invoke();
        OnPremiumSet?.Invoke();
        done(true);
    }

    /// <summary>Money from the makers' own tools makes an account useless for learning from it.</summary>
    private static void ReportGift(JsonNode balance)
    {
        // Sent for each balance message with one of these two reasons, and not at all while there
        // is no analytics instance.
        if (balance.Text("reason") is "cp-cp" or "cp-test") AnalyticsEventManager.Instance?.SendEvent(AnalyticEvent.IsCheater, new());
    }
}
