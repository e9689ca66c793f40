using Engine.Scenes;
using Player;
using QMNet;
using UI;

namespace StrategicalMap;

/// <summary>The window in which somebody of a location offers his quests.</summary>
public interface IAvailableQuests
{
    /// <param name="greet">What he does when he has none.</param>
    void OpenFor(string portretId, string npcId, Action greet);
}

/// <summary>Leads from the people of a location to their quests. Without any they have a word for the hero all the same.</summary>
public sealed class NPCController : Component
{
    private const string QuestsDialog = "AvailableQuestsDialog";

    private readonly Dictionary<string, (NPCBehaviour Who, Greeting Greeting)> npcs = [];
    private IHeroQuests heroQuests = null!;

    public void AddNpc(NPCBehaviour npc, Greeting greeting)
    {
        npcs[npc.id] = (npc, greeting);
        npc.onTalkRequest += OpenQuestsDialog;
    }

    public void OpenQuestsDialog(string portretId, string npcId)
    {
        var greeting = npcs[npcId].Greeting;
        if (UIManager.GetComponent(QuestsDialog) is IAvailableQuests quests) quests.OpenFor(portretId, npcId, greeting.Say);
        else greeting.Say();
    }

    private void Initialize(IHeroQuests quests, IEventManager eventManager)
    {
        heroQuests = quests;
        While(() => quests.QuestNpcUpdated += TriggerNpcFor, () => quests.QuestNpcUpdated -= TriggerNpcFor);
        eventManager.AddSceneContextHandler("HeroEvents.AvailableQuestsFound", message =>
        {
            foreach (var id in message.Items("areaIds"))
                if (npcs.TryGetValue(id.Text(), out var npc)) npc.Who.OfferQuests();
        });
    }

    /// <summary>He before whom the hero stands goes on with the quest by himself.</summary>
    private void TriggerNpcFor(string questId) => Object.Get<Map>()!.TriggerNpc([.. heroQuests.GetQuestNpcIds(questId)]);
}
