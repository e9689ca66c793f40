using System.Text.Json.Nodes;
using Containers;
using Engine.Scenes;
using Player;
using QMNet;
using QMResources;
using QMStore;
using R3;

namespace UI.Quests;

/// <summary>
/// Whatever is won outside of battles waits in one line and is shown piece by piece. A quest pays only what was taken, so
/// nothing of it may leave the line without.
/// </summary>
public sealed class QuestRewardsConnector : Component
{
    private StateStore _store = null!;
    private IStuffFactory _stuffFactory = null!;
    private INotifier _notifier = null!;

    private IReadOnlyList<Rewards> Waiting => _store.GetState().QuestRewards;

    private void Initialize(IStore store, IStuffFactory stuffFactory, IQuestsController quests, IMiscController misc, IReflectionNetManager reflection,
        INotifier notifier)
    {
        (_store, _stuffFactory, _notifier) = (store.GlobalStore, stuffFactory, notifier);
        quests.OnQuestRewards += AddOfQuest;
        quests.OnQuestRewardsPreview += AddOfQuest;
        misc.OnChestOpened += AddOfChest;
        reflection.AddPersistentHandler("Reflection.MissionCompleted", message =>
            Add(new([.. message.Items("things").Select(id => Equipment.FromTemplateId(id.Text(), stuffFactory))], Resources(message), 0, 0, 0)));
        _store.States.Select(state => state.QuestRewards).DistinctUntilChanged().Subscribe(ShowNext).AddTo(Life);
    }

    /// <summary>Nobody will see the others: the hero goes, or all of the interface is made anew.</summary>
    protected override void OnDestroy()
    {
        foreach (var reward in Waiting) Take(reward);
        HeroAPI.IsOutdated |= Waiting.Count > 0;
    }

    private static void Take(Rewards reward, Action<string>? refused = null)
    {
        if (reward.questId != "") QuestsAPI.TakeReward(reward.questId, false, refused ?? (_ => { }));
    }

    /// <summary>What was spent meanwhile is no reward.</summary>
    private static ResourceValueTuple[] Resources(JsonNode message) =>
        [.. from resource in message.Items("resources") let count = resource.Long("count") where count > 0 select new ResourceValueTuple(resource.Text("id"), count)];

    private void AddOfQuest(JsonNode message)
    {
        var questId = message.Text("questId");
        // The server tells again of what was not taken when the line was broken.
        if (questId == "" || Waiting.All(reward => reward.questId != questId))
            Add(new(Things(message, "outfitParams"), Resources(message), message.Int("crystals"), message.Long("experience"), message.Long("dominance"),
                questId, message.Bool("canDouble"), message.Int("cost")));
    }

    private void AddOfChest(JsonNode message) => Add(new(Things(message, "things"), Resources(message), message.Int("crystals"), 0, 0));

    private Equipment[] Things(JsonNode message, string key) => [.. message.Items(key).Select(thing => Equipment.ParseFromJson(thing, _stuffFactory))];

    private void Add(Rewards reward)
    {
        if (reward.IsEmpty && reward.questId == "") return;
        UIManager.GetComponent<Tidings>()?.Know(reward.things);
        _store.Dispatch(new AddQuestRewards(reward));
    }

    private void ShowNext(IReadOnlyList<Rewards> waiting)
    {
        if (waiting.Count > 0 && UIManager.GetComponent<RewardScreen>() is { } screen)
            UIManager.GetComponent<Occasions>()?.Await(screen, open: () => Show(screen));
    }

    private void Show(RewardScreen screen)
    {
        if (Waiting is not [var reward, ..]) return;
        var mayBeDoubled = false;
        screen.Render(reward, () =>
        {
            // Also after a doubled one: if that was lost, this is what the hero gets, and if not, it is refused.
            Take(reward, error => { if (!mayBeDoubled) _notifier.Notify(SayFailure(error)); });
            _store.Dispatch(new RemoveQuestRewards(0));
        }, refused =>
        {
            mayBeDoubled = true;
            return QuestsAPI.TakeReward(reward.questId, true, refused);
        });
    }
}
