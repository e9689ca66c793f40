/*
 * Runs the tutorial from events. A full map update places an enemy near the hero, timers walk it
 * closer, and a settled battle either counts the lesson as won or ends the tutorial. A hero moves
 * from _waiting, which holds its present enemy, to _ended, which holds the result until the battle
 * line has closed; only then is it retired and told. The number of lessons won is kept with the
 * hero itself.
 */
using Practice.Doors;
using Practice.Lines;
using Practice.Map;
using Practice.Saves;

namespace Practice.Battle;

/// <summary>
/// The tutorial: near its hero waits one enemy after another, each harder. It ends with the last of them or with a defeat, but
/// not before its hero has seen the result and left the field.
/// </summary>
internal sealed class Lessons(Aftermath aftermath, BattleNode node, MapNode map, EventBus bus, Crowd crowd, Locations locations, Pulse pulse) : IFeature
{
    private const int Away = 3, Patience = 20, Pace = 4;

    private readonly Lesson[] _all = World.Read<Lesson[]>("lessons.json");
    private readonly Dictionary<Hero, Bot> _waiting = [];
    private readonly Dictionary<Hero, bool> _ended = [];

    public void Open(Entrance entrance)
    {
        map.On("Reflection.FullUpdate", (line, _) => Place(line.Hero));
        map.Closed += line =>
        {
            // An enemy that is not at ease must stay in _waiting, or Learn would not recognise it
            // when the battle is settled.
            if (map.Of(line.Hero) == null && _waiting.TryGetValue(line.Hero, out var bot) && bot.Status == IFigure.AtEase) Dismiss(line.Hero);
        };
        // The result can also be null, and that does not count as a defeat.
        aftermath.Settled += (hero, other, hasWon) => Learn(hero, other, hasWon == false);
        node.Closed += line => Leave(line.Hero);
    }

    private void Place(Hero hero)
    {
        // Updates can come repeatedly; a hero gets no second enemy while one waits, nor a new one
        // once its tutorial has ended.
        if (hero is not { IsTutorial: true, IsRetired: false } || _waiting.ContainsKey(hero) || _ended.ContainsKey(hero)) return;
        // With 3 lessons, 0 to 2 wins pick lessons 0 to 2, and any higher number stays at the
        // last.
        var lesson = _all[Math.Min(hero.Own.Of<Progress>("lessons").Won, _all.Length - 1)];
        var location = locations.Of(hero);
        // Tries cells exactly 3 steps away, counting across plus down: 3 to the side goes with 0
        // up or down, 1 to the side with 2. Cells level with the hero come first, the column of
        // the hero is left out, and with none free the hero's own cell is used.
        var (x, y) = (from dx in Enumerable.Range(-Away, 2 * Away + 1)
                      from dy in new[] { Away - Math.Abs(dx), Math.Abs(dx) - Away }
                      where dx != 0 && location.IsFree(hero.X + dx, hero.Y + dy)
                      orderby Math.Abs(dy)
                      select (hero.X + dx, hero.Y + dy)).FirstOrDefault((hero.X, hero.Y));
        var bot = new Bot
        {
            Id = Store.NewId("lesson"),
            TemplateId = lesson.TemplateId,
            Level = lesson.Level,
            LocationId = location.Id,
            X = x,
            Y = y,
            Aggressiveness = 100,
            AttackRadius = 1,
            NameColor = "#FFD98A",
            Attractiveness = "rare",
            Troops = [.. lesson.Troops],
        };
        _waiting.Add(hero, bot);
        crowd.Guests.Add(bot);
        crowd.Wake(bot);
        pulse.AfterReal(Patience, () => Approach(hero, bot));
    }

    /// <summary>It comes to whoever does not come to it, so that nobody is left wondering what to do. The first blow is the hero's.</summary>
    private void Approach(Hero hero, Bot bot)
    {
        // A dismissed or replaced enemy no longer matches, which ends its chain of timers.
        if (_waiting.GetValueOrDefault(hero) != bot) return;
        // Set before the checks below, so a hero who is busy or elsewhere only costs the enemy one
        // step.
        pulse.AfterReal(Pace, () => Approach(hero, bot));
        if ((hero.LocationId, hero.CityId, hero.Status, bot.Status) != (bot.LocationId, "", IFigure.AtEase, IFigure.AtEase)
            || ((IFigure)bot).StepsTo(hero.X, hero.Y) <= bot.AttackRadius
            || locations.Of(hero).StepToward(bot, hero.X, hero.Y) is not var (x, y)) return;
        (bot.X, bot.Y) = (x, y);
        crowd.Tell(bot.LocationId, "Reflection.BotMoved", new { bot.Id, x, y });
    }

    private void Learn(Hero hero, IFigure opponent, bool isBeaten)
    {
        if (!hero.IsTutorial) return;
        // Must be asked before Dismiss, which takes the enemy out of _waiting.
        var isLesson = _waiting.GetValueOrDefault(hero) == opponent;
        if (isLesson) Dismiss(hero);
        var progress = hero.Own.Of<Progress>("lessons");
        if (isLesson && !isBeaten) progress.Won++;
        // A win before the last lesson ends here, and the next full update places the following
        // enemy. Any defeat goes on, even against somebody other than the lesson's enemy.
        if (!isBeaten && progress.Won < _all.Length) return;
        _ended[hero] = !isBeaten;
        // While the battle line is open the hero is still looking at the result; its closing calls
        // Leave.
        if (node.Of(hero) == null) Leave(hero);
    }

    private void Dismiss(Hero hero)
    {
        if (!_waiting.Remove(hero, out var bot)) return;
        crowd.Guests.Remove(bot);
        crowd.Tell(bot.LocationId, "Reflection.HeroDisconnected", new { bot.Id });
    }

    private void Leave(Hero hero)
    {
        // Also called for heroes without a finished tutorial, who stop here. Removing the entry
        // makes a second call harmless.
        if (!_ended.Remove(hero, out var isWon)) return;
        hero.IsRetired = true;
        bus.Send(hero, "UserEvents.SuperHeroUpdated", new { isTutorialWin = isWon });
    }

    private sealed record Lesson(string TemplateId, int Level, Troop[] Troops);

    private sealed class Progress
    {
        public int Won { get; set; }
    }
}
