/*
 * Adds the resource changes that the server reports to the hero's holdings and then raises one
 * event for the message. MissedGains sends its computed differences under the same message name,
 * so they take this path too.
 */
using QMNet;

namespace Player;

public delegate void ResourcesEvent();

public interface IResourcesController
{
    event ResourcesEvent? OnResourcesUpdated;
}

public sealed class ResourcesController : IResourcesController
{
    public ResourcesController(IEventManager em, IHeroResources heroResources, INotifier notifier) =>
        em.AddPersistentHandler("HeroEvents.ResourcesUpdated", m =>
        {
            foreach (var resource in m.Items("resources"))
            {
                // The count is a difference and may be negative.
                var (id, delta) = (resource.Text("id"), resource.Long("count"));
                heroResources.UpdateResource(id, delta);
                Withdrawal.Notify(notifier, m.Text("reason"), id, delta);
            }
            OnResourcesUpdated?.Invoke();
        });

    public event ResourcesEvent? OnResourcesUpdated;
}

/// <summary>What a quest takes from the hero goes without the player's doing, so it is told.</summary>
internal static class Withdrawal
{
    public static void Notify(INotifier notifier, string reason, string resId, long delta)
    {
        // Gains and zero are skipped even for a quest; past this line delta is negative, so the
        // notice shows -3 as 3.
        if (reason != "quest" || delta >= 0) return;
        notifier.Notify(Say("quests.withdrawal").Fill(resId, -delta, Equipment.GetCountedName(resId, delta)));
    }
}
