/*
 * Builds a leader's side for battle from its skills, spells and troops.
 */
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
        var numbers = skills.Of(leader);
        // Bots and scripted heroes have accepted from the start. A hero brings the mana it has
        // left, a bot its maximum.
        var side = new Side(leader, numbers, spells.Of(leader), isAggressor)
        {
            HasAccepted = leader is not Hero player || crowd.IsScripted(player),
            Mana = leader is Hero hero ? hero.Mana : (int)numbers["max-mana"],
        };
        // Added after the side exists, because each fighter refers back to it.
        side.Fighters.AddRange(leader.Troops.Select((troop, i) =>
            new Fighter(side, troop, units.Get(troop.UnitId), Skills.LevelOf(leader, numbers, troop.UnitId), Arena.StartCell(isAggressor, i, leader.Troops.Count))));
        return side;
    }
}
