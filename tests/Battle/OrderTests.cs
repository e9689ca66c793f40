/*
 * Checks how the player's touches and buttons become orders to the server, and when they must not.
 * Each test hands the turn to a troop of a PlayedTurn, works the grid, the input or the
 * controller, and compares Orders, which starts empty again after each reading. The common rule is
 * that an order locks the input until an answer, a new turn or enough time opens it again. The
 * later tests add the server playing for the player, and the retreat.
 */
using QMNet;
using Quillmere.Battle;

namespace Tests.Battle;

public class OrderTests
{
    /// <summary>
    /// A free cell beside an enemy means move and attack, and any other free cell a plain move.
    /// Touching the enemy itself makes the Rider choose a cell next to it, here 37, while an archer
    /// with charges shoots from its place. A dead enemy is no target, and the troop's own cell
    /// means nothing.
    /// </summary>
    [Theory]
    [InlineData("Rider 44 speed=3", "spider 47", 45, "{MoveTroop,troopId:Rider,cellIndex:45}")]
    [InlineData("Rider 44", "spider 45", 45, "{Attack,troopId:Rider,cellIndex:45}")]
    [InlineData("Rider 44 speed=3", "spider 47", 46, "{MoveAndAttack,troopId:Rider,moveIndex:46,attackIndex:47}")]
    [InlineData("Rider 44 speed=3", "spider 47", 47, "{MoveAndAttack,troopId:Rider,moveIndex:37,attackIndex:47}")]
    [InlineData("Archer 44 charges=2", "spider 47", 47, "{Attack,troopId:Archer,cellIndex:47}")]
    [InlineData("Archer 44 charges=2", "spider 47 biomass=0", 45, "{MoveTroop,troopId:Archer,cellIndex:45}")]
    [InlineData("Rider 44", "spider 47", 44, "")]
    public void A_touch_becomes_the_order_that_makes_sense(string own, string enemy, int cell, string order)
    {
        using var turn = new PlayedTurn([own, enemy]);
        turn.HandOver(own.Split(' ')[0]);
        turn.Grid.SelectCell(cell);
        Assert.Equal(order, turn.Orders);
        // An order takes the right to act away at once, while a touch without meaning leaves it.
        Assert.Equal(order == "", turn.Input.CanAct);
        turn.Grid.SelectCell(cell); // one click, one order
        Assert.Equal("", turn.Orders);
    }

    [Fact]
    public void Between_two_enemies_the_player_chooses()
    {
        using var turn = new PlayedTurn(["Rider 44 speed=3", "spider 47", "wolf 36"]);
        turn.HandOver("Rider");
        // Cell 46 touches both 36 and 47, so the target is unclear. The troop is shown there
        // already, but nothing is sent until one of the two is chosen.
        turn.Grid.SelectCell(46);
        Assert.Equal(("", false, 46), (turn.Orders, turn.Input.CanAct, turn.Acting));
        Assert.Equal([36, 47], turn.Lights.Red.Order());
        turn.Input.SpellCancelled(); // neither of them
        Assert.Equal(("", true, 44), (turn.Orders, turn.Input.CanAct, turn.Acting));
        turn.Grid.SelectCell(46);
        turn.Grid.SelectCell(36);
        Assert.Equal("{MoveAndAttack,troopId:Rider,moveIndex:46,attackIndex:36}", turn.Orders);
        Assert.Empty(turn.Lights.Red);

        turn.HandOver("Rider");
        turn.Grid.SelectCell(47); // who touches an enemy has chosen
        Assert.Equal("{MoveAndAttack,troopId:Rider,moveIndex:37,attackIndex:47}", turn.Orders);
    }

    [Fact]
    public void In_the_opponents_turn_nothing_can_be_ordered()
    {
        // The state names the Rider as active from the start, but the player can act only after
        // ActiveTroopUpdated.
        using var turn = new PlayedTurn(["Rider 44", "spider 45"], """{"activeTroopId":"Rider"}""");
        Assert.False(turn.Input.CanAct);
        turn.Input.ActiveTroopUpdated(); // the field is there
        Assert.True(turn.Input.CanAct);
        turn.HandOver("spider");
        turn.Grid.SelectCell(45);
        turn.Input.SwitchTurn();
        turn.Input.ActivateDefense();
        turn.Input.SpellSelected("s1");
        turn.Controller.ActivateAI();
        turn.Controller.Advance(9, isStill: true);
        Assert.Equal(("", InputState.Opponent), (turn.Orders, turn.Input.State));
        Assert.Null(turn.Acting);
    }

    [Fact]
    public void The_end_of_a_turn_never_takes_the_next_troops()
    {
        using var turn = new PlayedTurn(["Rider 44", "Archer 24", "spider 77"]);
        turn.HandOver("Rider");
        turn.Input.SwitchTurn();
        // The second call is swallowed because the first order is still open. The new round does
        // not release it either; only the next HandOver does.
        turn.Input.SwitchTurn();
        turn.Battle.Push("Battle.TurnSwitched"); // a new round, and still not the next troop
        turn.Input.SwitchTurn();
        Assert.Equal("{SwitchTurn}", turn.Orders);
        turn.HandOver("Archer");
        turn.Input.ActivateDefense();
        turn.Input.SwitchTurn(); // the time runs out at that moment
        Assert.Equal("{ActivateDefensiveStance,troopId:Archer}", turn.Orders);
        // A refused order opens the input again, so ending the turn now works where it was ignored
        // just before.
        turn.Battle.Push("Battle.InvalidCommand", """{"message":"no"}""");
        turn.Input.SwitchTurn();
        Assert.Equal("{SwitchTurn}", turn.Orders);
    }

    [Fact]
    public void A_spell_is_aimed_by_its_kind_and_the_same_troop_goes_on()
    {
        using var turn = new PlayedTurn(["Rider 44", "Archer 24", "spider 77"]);
        turn.HandOver("Rider");
        Assert.True(turn.Input.CanCast);
        turn.Input.SpellSelected("s1");
        Assert.Equal([24, 44], turn.Lights.Blue.Order());
        Assert.True(turn.Input.IsAiming && !turn.Input.CanAct);
        // Cell 25 is empty, but it lies beside the Archer on 24, and the order goes to that
        // target.
        turn.Grid.SelectCell(25);
        Assert.Equal("{Spell,spellId:s1,cellIndex:24,troopId:Rider}", turn.Orders);
        Assert.False(turn.Input.IsAiming);
        turn.Battle.Push("Battle.SpellCountUpdated", """{"participantId":{"heroId":"own"},"value":1}""");
        // Only this answer gives the turn back to the troop. The new spell count came before it,
        // so casting is already closed when acting is open again.
        turn.Battle.Push("Battle.Spelled", """{"participantId":{"heroId":"own"}}""");
        Assert.True(turn.Input.CanAct && !turn.Input.CanCast);
        Assert.Equal(44, turn.Acting);
    }

    /// <summary>Some servers say nothing of a spell that has hit nobody.</summary>
    [Fact]
    public void An_order_without_an_answer_does_not_lock_the_player()
    {
        using var turn = new PlayedTurn(["Rider 44", "spider 77"]);
        turn.HandOver("Rider");
        turn.Input.SpellSelected("s2");
        turn.Grid.SelectCell(77);
        // After a spell the lock holds at 2 seconds and is gone at 4. After the end of a turn it
        // still holds at 9 and is gone at 18, so the two waits differ.
        turn.Input.Advance(2);
        Assert.False(turn.Input.CanAct);
        turn.Input.Advance(2);
        Assert.True(turn.Input.CanAct);
        turn.Input.SwitchTurn();
        turn.Input.Advance(9); // a line may be dead for so long, and the order still arrive
        Assert.False(turn.Input.CanAct);
        turn.Input.Advance(9);
        Assert.True(turn.Input.CanAct);
    }

    [Theory]
    [InlineData("cancelled")]
    [InlineData("refused")]
    [InlineData("unknown")]
    public void Whatever_ends_the_aiming_gives_the_troop_back(string how)
    {
        using var turn = new PlayedTurn(["Rider 44", "spider 77"]);
        turn.HandOver("Rider");
        // An unknown spell must not leave the input aiming at nothing, so choosing one has to end
        // where cancelling does.
        turn.Input.SpellSelected(how == "unknown" ? "none" : "s2");
        if (how == "cancelled") turn.Input.SpellCancelled();
        if (how == "refused")
        {
            turn.Grid.SelectCell(77);
            turn.Battle.Push("Battle.InvalidCommand", "{}");
        }
        Assert.True(turn.Input.CanAct && !turn.Input.IsAiming);
        Assert.Equal(44, turn.Acting);
    }

    [Fact]
    public void A_troop_is_carried_to_a_free_place()
    {
        // The arena occupies cell 25, which is why it is missing from the green cells around the
        // Archer.
        using var turn = new PlayedTurn(["Rider 44", "Archer 24"], arena: (25, 3));
        turn.HandOver("Rider");
        turn.Input.SpellSelected("s3");
        // This spell takes two touches: first the troop to be carried, then its goal. The order
        // names the carried Archer, not the Rider whose turn it is.
        turn.Grid.SelectCell(24);
        Assert.Equal([14, 15, 23, 34, 35], turn.Lights.Green.Order());
        turn.Grid.SelectCell(14);
        Assert.Equal("{Spell,spellId:s3,cellIndex:14,troopId:Archer}", turn.Orders);
    }

    [Fact]
    public void The_server_plays_when_all_is_still_and_the_player_takes_the_word_back()
    {
        using var turn = new PlayedTurn(["Rider 44", "spider 77"]);
        turn.HandOver("Rider");
        turn.Controller.ActivateAI();
        // Three steps of .7, one of them with something still moving, are not enough for the
        // order, and another .1 brings it. The player is locked out from the start of the wait.
        turn.Controller.Advance(.7f, isStill: true);
        turn.Controller.Advance(.7f, isStill: false);
        turn.Controller.Advance(.7f, isStill: true);
        Assert.Equal(("", false), (turn.Orders, turn.Input.CanAct));
        turn.Controller.Advance(.1f, isStill: true);
        Assert.Equal("{ActivateAI}", turn.Orders);
        turn.Battle.Push("Battle.InvalidCommand"); // an order of before
        Assert.False(turn.Input.CanAct);
        // A second call switches the server's play off again, and the time that passes afterwards
        // sends nothing.
        turn.Controller.ActivateAI();
        turn.Controller.Advance(2, isStill: true);
        Assert.Equal(("", true), (turn.Orders, turn.Input.CanAct));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_spell_that_the_server_casts_for_the_player_leaves_the_troop_its_turn(bool isStillOn)
    {
        using var turn = new PlayedTurn(["Rider 44", "spider 77"]);
        turn.HandOver("Rider");
        turn.Controller.ActivateAI();
        turn.Battle.Push("Battle.AIActivated");
        // Taking the word back after the server has confirmed does not work at once; the player
        // waits for the spell that is already under way.
        if (!isStillOn) turn.Controller.ActivateAI();
        // The opponent's spell must not count as the answer, so the participant has to be compared
        // with the player's own hero.
        turn.Battle.Push("Battle.Spelled", """{"participantId":{"botInstanceId":"bot"}}""");
        Assert.False(turn.Input.CanAct); // the word is still the server's
        turn.Battle.Push("Battle.Spelled", """{"participantId":{"heroId":"own"}}""");
        Assert.Equal(isStillOn ? InputState.ActiveAI : InputState.SelectCell, turn.Input.State);
    }

    [Fact]
    public void A_flight_is_ordered_and_paid_once()
    {
        using var turn = new PlayedTurn(["Rider 44", "spider 77"]);
        // One crystal too few gives a warning and no order, and exactly the cost is enough. The
        // crystals are static, so the test sets them itself and does not rely on what another
        // left.
        UserAPI.crystals = PremiumAPI.BattleRetreatCost - 1;
        turn.Controller.Retreat(isSafe: true);
        Assert.Equal(("", "Show", false), (turn.Orders, string.Join(' ', turn.Warnings), turn.Controller.IsRetreating));
        UserAPI.crystals++;
        turn.Controller.Retreat(isSafe: true);
        turn.Controller.Retreat(isSafe: true);
        Assert.Equal("{Retreat,isSafe:true}", turn.Orders);
        // The refusal ends the retreat that was under way, so a new one can be ordered, this time
        // the unsafe kind.
        turn.Battle.Push("Battle.InvalidCommand", "{}");
        turn.Controller.Retreat(isSafe: false);
        Assert.Equal("{Retreat,isSafe:false}", turn.Orders);
    }
}
