using Practice.Catalogues;
using Practice.Heroes;
using Practice.Map;
using Practice.Saves;

namespace Practice.Battle;

/// <summary>Lines up leaders with their troops.</summary>
internal sealed class Muster(Skills skills, Units units, Spells spells, Crowd crowd) : IService
{
    public Side Of(IFigure leader, bool isAggressor)
    {
        // A bot is as strong as a hero of its level who has learned and wears nothing.
        var hero = leader as Hero ?? new Hero { Id = "", Name = "", RaceId = "", ClassId = "", Level = leader.Level };
        var numbers = skills.Of(hero);
        var side = new Side(leader, numbers, spells.Of(leader), isAggressor)
        {
            HasAccepted = leader is not Hero || crowd.Scripted.Contains(hero),
            Mana = leader is Hero ? hero.Mana : (int)numbers["max-mana"],
        };
        side.Fighters.AddRange(leader.Troops.Select((troop, i) =>
            new Fighter(side, troop, units.Get(troop.UnitId), LevelOf(troop), Arena.StartCell(isAggressor, i, leader.Troops.Count))));
        return side;

        int LevelOf(Troop troop) => (int)Math.Clamp(leader is Hero ? numbers.GetValueOrDefault(troop.UnitId) : leader.Level, 1, Units.Levels);
    }
}
