using Practice.Doors;
using Practice.Heroes;

namespace Practice.Battle;

/// <summary>Whoever comes back while its hero still fights is told where.</summary>
internal sealed class WayBack(HeroState state, Battles battles) : IFeature
{
    public void Open(Entrance entrance) =>
        state.Whole.Add("battle", hero => battles.Of(hero) is { Fight: not null } battle ? battle.Invitation(true) : null);
}
