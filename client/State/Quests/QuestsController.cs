/*
 * Passes quest messages from the event manager on to the hero's quest journal, the notifier and
 * its own two reward events. All wiring happens in the constructor, after which the class only
 * reacts to messages and keeps no quest state itself. Journal and task changes go straight to the
 * hero's quests, while rewards and their preview are raised for whoever has subscribed.
 */
using System.Text.Json.Nodes;
using QMNet;
using QMResources;

namespace Player;

public delegate void QuestRewardsEvent(JsonNode rewards);

/// <summary>Hands the rewards of quests on; what else happens to quests the journal tells itself.</summary>
public interface IQuestsController
{
    event QuestRewardsEvent? OnQuestRewards;
    event QuestRewardsEvent? OnQuestRewardsPreview;
}

public sealed class QuestsController : IQuestsController
{
    public QuestsController(IEventManager em, IHeroQuests heroQuests, IResourceManager resourceManager, INotifier notifier)
    {
        // Only this journal message is taken apart here, into quest id and journal item; the task
        // handlers below receive the message whole.
        em.AddPersistentHandler("HeroEvents.QuestJournalUpdatedEx", m => heroQuests.UpdateQuests(m.Text("questId"), m.Child("journalItem")));
        em.AddPersistentHandler("HeroEvents.QuestTaskUpdated", heroQuests.UpdateQuestTask);
        em.AddPersistentHandler("HeroEvents.QuestTaskCleared", heroQuests.ClearQuestTask);
        // The event is read when a message arrives, so listeners may subscribe after construction.
        // With no listener the rewards are dropped, not queued.
        em.AddPersistentHandler("HeroEvents.QuestRewards", m => OnQuestRewards?.Invoke(m));
        em.AddPersistentHandler("HeroEvents.ResourceUpdateCapRejected", m =>
            notifier.Notify(Say("warning.maximum.resource").Fill(resourceManager.GetResource(m.Child("resource").Text("id")).Name)));
        em.AddPersistentHandler("HeroEvents.QuestRewardsPreview", m => OnQuestRewardsPreview?.Invoke(m));
    }

    public event QuestRewardsEvent? OnQuestRewards;
    public event QuestRewardsEvent? OnQuestRewardsPreview;
}
