using Player;
using QMNet;
using QMStore;

namespace UI.Quests;

/// <summary>Words, marks and objectives that were sent while the line was broken come a little later.</summary>
public sealed class QuestCatchUp(IHeroQuests heroQuests, IStore store) : ICatchUp
{
    public void CatchUp(Action<bool> done) => QuestsAPI.RequestTakenQuests(heroQuests, quests =>
    {
        var ended = heroQuests.QuestList.Select(quest => quest.Id).Except(quests.Select(quest => quest.Text("id"))).ToArray();
        heroQuests.CatchUp(quests);
        // What they pay was perhaps offered to nobody. What waits to be seen is taken then.
        foreach (var id in ended.Except(store.GlobalStore.GetState().QuestRewards.Select(reward => reward.questId)))
            QuestsAPI.TakeReward(id, false, _ => { });
        done(true);
    }, _ => done(false));
}
