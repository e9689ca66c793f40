using Practice.Battle;
using Practice.Doors;
using Practice.Map;

namespace Practice.Quests;

/// <summary>Hears what heroes really do, wherever it happens, and lets their stories know.</summary>
internal sealed class Feats(Teller teller, Aftermath aftermath, Gathering gathering, Places places) : IFeature
{
    public void Open(Entrance entrance)
    {
        aftermath.Settled += (hero, other, hasWon) =>
        {
            if (hasWon == true && other is Bot bot) teller.Count(hero, "defeat", bot.TemplateId);
        };
        gathering.Gathered += (hero, resource, count) => teller.Count(hero, "gather", resource, count);
        places.Entered += (hero, place) => teller.Count(hero, "enter", place);
    }
}
