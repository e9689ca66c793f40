/*
 * Drives the battle screen as a player would, with clicks and keys, and checks what it shows and
 * which orders it sends. WatchedBattle.Play sets up the battle and hands it to the test, which
 * pushes server messages, lets game time pass and runs frames before it looks, since the screen
 * needs both to catch up. Begin comes first wherever buttons are to be used, then Turn changes
 * sides. Orders are read from Sent, and the steps that lead out of the battle from Calls.
 */
using System.Text.Json.Nodes;
using Autofac;
using Engine.Widgets;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Input;
using Player;
using QMNet;
using Quillmere.Battle;

namespace Tests.Battle;

public sealed class BattleScreenTests
{
    private static readonly string[] Duel = ["Rider 41", "spider 46"];

    /// <summary>
    /// The time limit goes out before the troop is handed the turn, then time and two frames let
    /// the screen follow. Tests of double clicks make the passing time short, so that the second
    /// click still belongs to the first.
    /// </summary>
    private static void Turn(WatchedBattle battle, bool isOwn, long timeout = 30000, double passing = .5)
    {
        var (who, troop) = isOwn ? ("\"heroId\":\"own\"", "Rider") : ("\"botInstanceId\":\"bot\"", "spider");
        battle.Push("Battle.TimeoutUpdated", $$"""{"participantId":{ {{who}} },"timeout":{{timeout}} }""");
        battle.HandOver(troop);
        battle.Pass(passing);
        battle.Screen.Frames(2);
    }

    /// <summary>The leaders' face-off covers the field while it begins.</summary>
    private static void Begin(WatchedBattle battle)
    {
        battle.Pass(7);
        Turn(battle, isOwn: true);
    }

    /// <summary>
    /// Taking empties the list, so each check sees what was sent since the one before it.
    /// </summary>
    private static string Orders(WatchedBattle battle) => PlayedBattle.Take(battle.Sent);

    private static bool CanClick(WatchedBattle battle, string id) => battle.Screen.Get<GameButton>(id) is { Enabled: true } button && button.IsSeen();

    [Fact]
    public void The_turn_has_its_banner_its_time_and_one_order() => WatchedBattle.Play(Duel, battle =>
    {
        Begin(battle);
        // The limit is in milliseconds and the clock shows minutes and seconds. Turn has already
        // used up some of it, so 65999 reads 1:04 and the opponent's 20000 further down reads
        // 0:19.
        Turn(battle, isOwn: true, timeout: 65999);
        Assert.True(battle.Screen.Shows("Your turn") && battle.Screen.Shows("1:04") && CanClick(battle, "battle.defend"));
        var defend = TestScreen.Centre(battle.Screen.Get<GameButton>("battle.defend"));
        battle.Screen.Click(defend);
        // The turn has had its order with the first click, so this one must send nothing.
        battle.Screen.Click(defend);
        Assert.Equal("{ActivateDefensiveStance,troopId:Rider}", Orders(battle));
        Turn(battle, isOwn: false, timeout: 20000);
        Assert.True(battle.Screen.Shows("Opponent's turn") && battle.Screen.Shows("0:19"));
        Assert.DoesNotContain(["battle.defend", "battle.end-turn", "battle.spells"], id => CanClick(battle, id));
        // The opponent's 20 seconds run out here, and the player's side must not end a turn that
        // is not its own.
        battle.Pass(70);
        Assert.Equal("", Orders(battle));
        Turn(battle, isOwn: true);
        // With the half second in Turn this makes 29.5 of the 30 seconds, just short of the limit.
        battle.Pass(29);
        Assert.Equal("", Orders(battle));
        battle.Pass(20); // the time is up
        Assert.Equal("{SwitchTurn}", Orders(battle));
    });

    /// <summary>
    /// The worst case for space: eight troops a side in rows 1 and 8, at the edges of the field,
    /// and sixteen entries in the queue. Any widget that takes the pointer over them would make a
    /// troop or cell impossible to click.
    /// </summary>
    [Fact]
    public void Nothing_covers_a_troop_or_a_cell() => WatchedBattle.Play(
        [.. Enumerable.Range(1, 8).SelectMany(i => new[] { $"Own{i} {10 + i}", $"foe{i} {80 + i}" })], battle =>
    {
        battle.Pass(7);
        battle.HandOver("Own4");
        battle.Pass(.5);
        battle.Screen.Frames(2);
        var (camera, screen) = (battle.View.Arena!.Board.Camera, battle.Screen.Window.Screen);
        for (var view = 1; view <= 2; view++)
        {
            battle.Screen.Picture($"full field {view}");
            Assert.All(Enumerable.Range(1, 8), i =>
            {
                var card = battle.View.Find($"Own{i}")!.View.Piece;
                // The point lies 1.3 card sizes above the card's own along the camera's up, so
                // what is drawn over the troop has to be free as well.
                Assert.False(screen.Takes(camera.ToScreen(card.Shown + camera.Up * (card.Size * 1.3f)).ToPoint()));
                Assert.False(screen.Takes(camera.ToScreen(MovementGrid.ToBoard(battle.View.CellToPosition(80 + i))).ToPoint()));
            });
            // Changes the camera's view, so the second round repeats the checks from the other
            // one; the time and the frames let it settle.
            battle.Screen.Click("battle.view");
            battle.Pass(.5);
            battle.Screen.Frames(2);
        }
    }, more: new JsonObject
    {
        ["actionQueue"] = new JsonArray([.. Enumerable.Range(1, 8).SelectMany(i => new JsonNode[] { $"Own{i}", $"foe{i}" })]),
    }.ToJsonString());

    [Fact]
    public void A_spell_is_chosen_aimed_and_taken_back() => WatchedBattle.Play(Duel, battle =>
    {
        Begin(battle);
        battle.Screen.Click("battle.spells");
        battle.Screen.Click("spell.fire");
        battle.Screen.Click("spell.cast");
        battle.Screen.Frames(3);
        Assert.True(battle.Screen.Shows("Not enough mana"));
        battle.Screen.Click("warning.accept");
        battle.Screen.Press(Keys.Escape);
        battle.Screen.Click("battle.spells"); // opens at the one that the mana suffices for
        battle.Screen.Picture("spellbook");
        battle.Screen.Click("spell.cast");
        Assert.False(CanClick(battle, "battle.defend"));
        battle.Screen.Click("battle.cancel");
        Assert.True(CanClick(battle, "battle.defend"));

        battle.Screen.Click("battle.spells");
        battle.Screen.Click("spell.cast");
        // A refusal while aiming also ends the aiming, or the player would be left without the
        // ordinary buttons.
        battle.Push("Battle.InvalidCommand", """{"message":"no"}""");
        battle.Screen.Frames(2);
        Assert.True(CanClick(battle, "battle.defend"));

        battle.Screen.Click("battle.spells");
        // The turn passes while the book is open, so the book must close by itself.
        Turn(battle, isOwn: false);
        Assert.False(battle.Screen.Get<GameButton>("spell.cast").IsSeen());
        Assert.Equal("", Orders(battle));
    });

    [Fact]
    public void Who_stands_before_two_enemies_can_still_think_better_of_it() => WatchedBattle.Play(["Rider 44 speed=5", "spider 47", "orc 57"], battle =>
    {
        Begin(battle);
        // Cell 46 touches both 47 and 57, so walking there leaves open whom to strike. The screen
        // waits for that choice instead of sending the move, and the cancel button takes it back.
        battle.Screen.Click(battle.View.Arena!.Board.Camera.ToScreen(MovementGrid.ToBoard(battle.View.CellToPosition(46))).ToPoint());
        battle.Screen.Frames(2);
        Assert.False(CanClick(battle, "battle.defend"));
        battle.Screen.Click("battle.cancel");
        Assert.True(CanClick(battle, "battle.defend"));
        Assert.Equal("", Orders(battle));
    });

    [Fact]
    public void The_second_half_of_a_double_click_orders_nothing() => WatchedBattle.Play(Duel, battle =>
    {
        Begin(battle);
        Point Centre(string id) => TestScreen.Centre(battle.Screen.Get<GameButton>(id));
        // The place is kept as a point, because by the second click something else may lie there.
        var end = Centre("battle.end-turn");
        battle.Screen.Click(end);
        Turn(battle, isOwn: true, passing: .2); // the next troop is the player's, too
        battle.Screen.ClickAgain(end);
        Assert.Equal("{SwitchTurn}", Orders(battle));

        // It falls through the closed book onto the field, and from a button onto the one that takes its place.
        battle.Screen.Click("battle.spells");
        var cast = Centre("spell.cast");
        battle.Screen.Click(cast);
        battle.Screen.ClickAgain(cast);
        var cancel = Centre("battle.cancel");
        battle.Screen.Click(cancel);
        battle.Screen.ClickAgain(cancel);
        Assert.Equal("", Orders(battle));
        Assert.True(CanClick(battle, "battle.end-turn"));
        // A fresh click on the same place counts again: what is held back is the second half of a
        // double click, not the button.
        battle.Screen.Click(end);
        Assert.Equal("{SwitchTurn}", Orders(battle));

        Turn(battle, isOwn: true);
        battle.Screen.Click("battle.retreat");
        Point beside = new(640, 560);
        battle.Screen.Click(beside);
        battle.Screen.ClickAgain(beside);
        Assert.False(battle.Screen.Get<GameButton>("flee.safe").IsSeen());
        Assert.Equal("", Orders(battle));

        battle.Push("Battle.Finished", Victory);
        battle.Pass(1.5);
        battle.Screen.Frames(2);
        // The outcome now lies over the old button. The first click leads on to the losses, and
        // the second must not press through them, so result.next is still there to click.
        battle.Screen.Click(end);
        battle.Screen.ClickAgain(end);
        Assert.True(CanClick(battle, "result.next"));
    });

    [Fact]
    public void A_flight_is_ordered_once_until_it_is_refused() => WatchedBattle.Play(Duel, battle =>
    {
        Begin(battle);
        void Flee()
        {
            battle.Screen.Click("battle.retreat");
            battle.Screen.Click("flee.unsafe");
        }
        Flee();
        // The first order is still unanswered, so the second try sends nothing. InvalidCommand
        // below is the answer that allows another.
        Flee();
        Assert.Equal("{Retreat,isSafe:false}", Orders(battle));
        battle.Push("Battle.InvalidCommand", """{"message":"no"}""");
        Flee();
        Assert.Equal("{Retreat,isSafe:false}", Orders(battle));
        battle.Push("Battle.Finished", """{"status":"loss","lostTroops":[{"unitId":"archer","count":5}]}""");
        battle.Pass(5);
        battle.Screen.Frames(2);
        // The five archers are lost, yet after this defeat nobody offers to bring them back; after
        // a win the result.resurrect button does.
        Assert.True(battle.Screen.Shows("Continue") && !battle.Screen.Shows("Bring everybody back"));
    });

    /// <summary>
    /// The archers stand in two entries, as two troops of one unit, so the fallen are 3 + 4 = 7 of
    /// 39. Grain and luck have negative counts among the gains.
    /// </summary>
    private const string Victory = """
        {"status":"win","experience":1500,"resources":[{"id":"gold","count":500},{"id":"grain","count":-5},{"id":"luck","count":-1}],
         "initialTroops":[{"unitId":"archer","count":30},{"unitId":"archer","count":9}],
         "lostTroops":[{"unitId":"archer","count":3},{"unitId":"archer","count":4}],
         "opponent":{"initialTroops":[{"unitId":"spider","count":30},{"unitId":"orc","count":2}],"lostTroops":[{"unitId":"spider","count":30}]}}
        """;

    [Fact]
    public void The_outcome_comes_last_then_losses_then_gains() => WatchedBattle.Play(Duel, battle =>
    {
        Begin(battle);
        battle.Push("Battle.Attacked", """
            {"agressor":"Rider","targetCellIndex":46,"actions":[{"$type":"Battle.TroopBiomassUpdated","troopId":"spider","value":0}]}
            """);
        // The reserve falls from 5 to 1 before the outcome arrives, yet a 5 is still expected
        // among the losses below.
        battle.Scope.Resolve<IHeroArmy>().UpdateReserve("archer", -4); // the server was quicker than the outcome
        battle.Push("Battle.Finished", Victory);
        // The blow is still being shown, so the outcome that came right behind it has to wait
        // until Rest has let it finish.
        battle.Pass(.3);
        Assert.False(battle.Screen.Shows("Victory!"));
        battle.Rest();
        battle.Pass(1.5);
        battle.Screen.Frames(2);
        Assert.True(battle.Screen.Shows("Victory!"));
        Assert.False(battle.Screen.Get<GameButton>("battle.defend").IsSeen());
        battle.Screen.Click("battle.splash");
        battle.Screen.Until(() => battle.Screen.Shows("Fallen: 7"), "the losses are told");
        // Two troops share one reserve.
        Assert.All(["Fallen: 7", ">5</color>", "archers - 3", "Call up the reserve"], text => Assert.True(battle.Screen.Shows(text), text));
        battle.Screen.Picture("after the battle");
        battle.Screen.Click("result.next");
        battle.Screen.Picture("spoils");
        battle.Screen.Click("reward.take");
        // The player has already left with reward.take, so the end of the countdown must not add
        // the same calls again.
        battle.Pass(50); // the countdown ends, too
        Assert.Equal(["CloseBattleConnection", "LeaveBattler"], battle.Calls);
    }, hero: """{"troops":[{"slotId":0,"unitId":"archer","count":39}],"reserve":[{"unitId":"archer","count":5}]}""");

    [Fact]
    public void Escape_shuts_what_is_open_and_Enter_leads_on() => WatchedBattle.Play(Duel, battle =>
    {
        Begin(battle);
        battle.Screen.Click("battle.chat");
        battle.Screen.Press(Keys.Escape);
        Assert.False(battle.Screen.Get<GameButton>("face.0").IsSeen());
        battle.Screen.Click("battle.spells");
        // Enter casts the spell at which the book opened, which shows by the cancel button of the
        // aiming.
        battle.Screen.Press(Keys.Enter);
        Assert.True(CanClick(battle, "battle.cancel"));
        battle.Screen.Press(Keys.Escape);
        Assert.True(CanClick(battle, "battle.defend"));

        battle.Push("Battle.Finished", Victory);
        battle.Pass(1.5);
        battle.Screen.Click("battle.splash");
        battle.Screen.Until(() => CanClick(battle, "result.next"), "the losses are told");
        battle.Screen.Press(Keys.Enter);
        battle.Pass(1);
        Assert.True(CanClick(battle, "reward.take"));
        Assert.Empty(battle.Calls);
        battle.Screen.Press(Keys.Enter);
        Assert.Equal(["CloseBattleConnection", "LeaveBattler"], battle.Calls);
    });

    /// <summary>
    /// Nothing is clicked: the countdown alone leads out, and the order of the calls counts. The
    /// race decides the end, LoadPostTutor for super-hero and LeaveBattler for human.
    /// </summary>
    [Theory]
    [InlineData("loss", "human", "Defeat", "CloseBattleConnection CloseReflectionConnection LeaveBattler")]
    [InlineData("retreat", "human", "Retreat", "CloseBattleConnection CloseReflectionConnection LeaveBattler")]
    [InlineData("draw", "human", "A draw", "CloseBattleConnection CloseReflectionConnection LeaveBattler")]
    [InlineData("loss", "super-hero", "Defeat", "CloseBattleConnection LoadPostTutor")]
    public void Whoever_only_watches_is_led_out(string status, string race, string shown, string calls) => WatchedBattle.Play(Duel, battle =>
    {
        Begin(battle);
        battle.Push("Battle.Finished", $$"""{"status":"{{status}}"}""");
        battle.Pass(1.5);
        battle.Screen.Frames(2);
        Assert.True(battle.Screen.Shows(shown));
        battle.Pass(60);
        Assert.Equal(calls, string.Join(' ', battle.Calls));
    }, hero: $$"""{"raceId":"{{race}}"}""");

    [Fact]
    public void The_fallen_can_be_asked_for_again_after_a_failure() => WatchedBattle.Play(Duel, battle =>
    {
        Begin(battle);
        battle.Push("Battle.Finished", """{"status":"win","lostTroops":[{"unitId":"archer","count":5}]}""");
        battle.Pass(1.5);
        battle.Screen.Click("battle.splash");
        // Less than any price, even one of nothing, so the warning must come. Further down the
        // crystals equal the price exactly, which has to be enough.
        UserAPI.crystals = -1;
        battle.Screen.Click("result.resurrect");
        battle.Screen.Frames(3);
        Assert.True(battle.Screen.Shows("You do not have enough crystals."));
        battle.Screen.Click("warning.cancel"); // the other way leads to the bank
        UserAPI.crystals = PremiumAPI.ArmyRetrieveCost;
        battle.Screen.Click("result.resurrect");
        battle.Screen.Frames(3);
        battle.Screen.Picture("price of the fallen");
        // The countdown must not lead out of the battle while the question is open, or the accept
        // button would be gone.
        battle.Pass(20); // to think about it
        battle.Screen.Click("warning.accept");
        Assert.False(CanClick(battle, "result.resurrect"));
        battle.Screen.Until(() => CanClick(battle, "result.resurrect"), "it can be tried again"); // nobody answers at this address

        UserAPI.crystals = -1;
        battle.Screen.Click("result.resurrect");
        battle.Screen.Click("warning.accept");
        Assert.Equal("bank", UI.UIManager.GetCurrentDialog()?.Id);
        // The countdown runs on behind the bank, and leaving has to close that dialog too.
        battle.Pass(60);
        Assert.Equal((null, "LeaveBattler"), (UI.UIManager.GetCurrentDialog(), battle.Calls[^1]));
    });
}
