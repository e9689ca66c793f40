using ContentManagers;
using Player;

namespace UI.Troops;

/// <summary>A hero who leads less than before comes with too large a reserve. Once in each game what does not fit is sent home.</summary>
public sealed class ReserveBalancer
{
    public ReserveBalancer(IContentAwaiter contentAwaiter, IHeroArmy heroArmy, IHeroSkills heroSkills, TroopRoom room) => contentAwaiter.Ready(() =>
    {
        // A hero without leadership is one of whom nothing is known: nobody is sent home on its account.
        if (heroSkills.Leadership <= 0) return;
        foreach (var uid in heroArmy.GetReserveContents().Keys.ToArray())
            if (room.GetUnit(uid) is { subordination: > 0 } unit)
                heroArmy.DissmisTroopReserve(uid, (int)Math.Min(int.MaxValue, room.MostInReserve(unit)), null, _ => { });
    });
}
