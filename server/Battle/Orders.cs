/*
 * Turns messages from players, and two console commands, into deeds in a fight. Take wraps most
 * orders: it finds the fight, checks whose turn it is, runs the order and hands the resulting deed
 * to the referee, which moves the battle on. Try surrounds it all and answers any exception with
 * an invalid-command message.
 */
using Practice.Catalogues;
using Practice.Controls;
using Practice.Doors;
using Practice.Lines;

namespace Practice.Battle;

/// <summary>What players have their troops do. Orders that cannot be followed are refused and change nothing.</summary>
internal sealed class Orders(BattleNode node, Battles battles, Referee referee, Spells spells, Commands commands) : IFeature
{
    public void Open(Entrance entrance)
    {
        Take("Battle.MoveTroop", (fight, o) => fight.Deeds.Move(Named(fight, o), o.Int("cellIndex")));
        Take("Battle.Attack", (fight, o) => fight.Deeds.Attack(Named(fight, o), o.Int("cellIndex")));
        Take("Battle.MoveAndAttack", (fight, o) =>
            fight.Deeds.MoveAndAttack(Named(fight, o), o.Int("moveIndex"), o.Int("attackIndex")));
        Take("Battle.ActivateDefensiveStance", (fight, o) => fight.Deeds.Defend(Named(fight, o)));
        Take("Battle.Spell", (fight, o) =>
        {
            // An absent cell has the default kind; the active troop's own cell then stands in for
            // it.
            var cell = o["cellIndex"].ValueKind == default ? fight.Active.Cell : o.Int("cellIndex");
            return fight.Casting.Order(fight.Active.Side, o.Text("spellId"), cell, o.Text("troopId"));
        });
        // A deed that takes no time and still ends the turn.
        Take("Battle.SwitchTurn", (_, _) => new(0));
        // Plays only the present turn; the next one is again the player's to order.
        Take("Battle.ActivateAI", (fight, _) =>
        {
            fight.Field.Tell("Battle.AIActivated", new { });
            return Tactics.Act(fight);
        });
        // Goes past Take, so a hero can also retreat during the opponent's turn.
        node.On("Battle.Retreat", (line, order) => Try(line, "Battle.Retreat", () => battles.Retreat(line.Hero, order.Flag("isSafe"))));
        commands.Add("auto", "on|off", o => referee.PlaysForAll = o.Switch(0));
        commands.Add("cast", "SPELL [enemy] [CELL]", Cast);
    }

    /// <summary>Any spell, whoever knows it, and without mana.</summary>
    private void Cast(Order order)
    {
        var spell = new Spells.Known(spells.Get(order.Word(0)), 1);
        if (battles.Of(order.Hero) is not { Fight: { } fight } battle) throw new Refusal("battle.over", "The hero is in no battle.");
        var isEnemy = order.Word(1, "") == "enemy";
        // Reads as (leader is the hero) differs from isEnemy: without "enemy" it finds the hero's
        // own side, with it the other.
        var side = Array.Find(battle.Sides, s => s.Leader == order.Hero != isEnemy)!;
        var (cell, troop) = Wisdom.Aim(fight.Field, side, spell.Spell);
        // The cell is word 1 in "cast SPELL 12" but word 2 in "cast SPELL enemy 12"; left out, the
        // aimed cell is used.
        referee.Follow(battle, fight.Casting.Cast(side, spell, order.Number(isEnemy ? 2 : 1, cell), troop));
    }

    /// <summary>
    /// Orders name their troop, so one sent for a troop whose turn has just passed is refused
    /// instead of moving the next.
    /// </summary>
    private static Fighter Named(Fight fight, Body order) =>
        order.Text("troopId") == fight.Active.Id ? fight.Active : throw new Refusal("battle.troop", "It is another troop's turn.");

    /// <summary>
    /// When an order throws, Follow is not reached, so the turn and its clock go on as before.
    /// </summary>
    private void Take(string type, Func<Fight, Body, Deed> order) => node.On(type, (line, body) => Try(line, type, () =>
    {
        if (battles.Of(line.Hero) is not { Fight: { } fight } battle) throw new Refusal("battle.over", "This battle is over.");
        if (fight.Active.Side.Leader != line.Hero) throw new Refusal("battle.turn", "It is the opponent's turn.");
        referee.Follow(battle, order(fight, body));
    }));

    private static void Try(Line line, string type, Action order)
    {
        Console.WriteLine($"{line.Hero.Name} orders {type}");
        try
        {
            order();
        }
        catch (Exception e)
        {
            // Whatever went wrong, the player waits for an answer.
            Console.WriteLine($"refused: {(e is Refusal ? e.Message : e)}");
            line.Send("Battle.InvalidCommand", new { e.Message });
        }
    }
}
