using Player;
using QMNet;

namespace UI.Quests;

/// <summary>Words, marks and objectives that were sent while the line was broken come a little later.</summary>
public sealed class QuestCatchUp(IHeroQuests heroQuests) : ICatchUp
{
    public void CatchUp(Action<bool> done) => QuestsAPI.RequestTakenQuests(quests =>
    {
        heroQuests.CatchUp(quests);
        done(true);
    }, _ => done(false));
}
