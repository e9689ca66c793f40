/*
 * Joins the events of battle, gathering, places, travel and the workshop to those who count deeds.
 * Open subscribes to them and turns each into a hero, the name of a deed, what it was done to and
 * a count. Tell passes these on to the stories, the daily tasks and the clan tasks, which pick out
 * for themselves what concerns them.
 */
using Practice.Battle;
using Practice.Clans;
using Practice.Controls;
using Practice.Doors;
using Practice.Map;
using Practice.Saves;
using Practice.Workshop;

namespace Practice.Quests;

/// <summary>Hears what heroes really do, wherever it happens, and lets their stories, the tasks of the day and their clans know.</summary>
internal sealed class Feats(
    Teller teller, DailyTasks tasks, ClanTasks clanTasks, Aftermath aftermath, Gathering gathering, Places places, Travel travel, Enhancement enhancement, Commands commands) : IFeature
{
    public void Open(Entrance entrance)
    {
        aftermath.Settled += (hero, other, hasWon) =>
        {
            // Only a clear true counts, as hasWon can also be null, and a victory over another
            // hero is no "defeat".
            if (hasWon == true && other is Bot bot) Tell(hero, "defeat", bot.TemplateId);
        };
        aftermath.Felled += (hero, unit, count) => Tell(hero, "fell", unit, count);
        gathering.Gathered += (hero, resource, count) => Tell(hero, "gather", resource, count);
        places.Entered += (hero, place) => Tell(hero, "enter", place);
        travel.Arrived += (hero, location) => Tell(hero, "travel", location);
        enhancement.Enhanced += (hero, thing) => Tell(hero, "enhance", thing);
        // Reports a deed without its being done; the count is 1 if none is given. "meet" has no
        // event above.
        commands.Add("deed", "defeat|fell|gather|enter|meet|travel|enhance WHAT [COUNT]", o => Tell(o.Hero, o.Word(0), o.Word(1), o.Number(2, 1)));
    }

    private void Tell(Hero hero, string deed, string what, int count = 1)
    {
        teller.Count(hero, deed, what, count);
        tasks.Count(hero, deed, what, count);
        clanTasks.Count(hero, deed, what, count);
    }
}
