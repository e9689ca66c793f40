/*
 * Checks how messages from the server become events, steps on a stage and numbers for the log. The
 * first test pushes messages into a PlayedBattle and writes down both the event and the model's
 * state at that moment. The second runs the parsed actions against Stage, which only records its
 * calls. The third reads the damage data of a single action without showing it.
 */
using System.Text.Json.Nodes;
using QMNet;
using Quillmere.Battle;

namespace Tests.Battle;

public class BattleEventTests
{
    [Fact]
    public void Screens_hear_of_news_when_the_model_knows_them()
    {
        using var battle = new PlayedBattle(["Rider 22", "spider 45"]);
        var heard = new List<string>();
        // Each listener joins the value it is told with the one the model holds. An event raised
        // before the model was updated would give a different text.
        battle.Events.activeTroopUpdated += e => heard.Add($"{e.ActiveParticipantId} {e.ActiveTroopId} {battle.Model.PlayerIsActive}");
        battle.Events.defenseUpdated += e => heard.Add($"{e.troopId} {e.value} {battle.Model.GetTroopById(e.troopId).Model.IsInDefensiveStance}");
        battle.Events.timeoutUpdated += left => heard.Add($"{left} {battle.Model.Timeout}");
        battle.Events.battleFinished += result => heard.Add($"{result.IsRetreat} {ReferenceEquals(result, battle.Model.BattleResult)}");
        battle.Push("Battle.ActiveTroopUpdated", """{"participantId":{"heroId":"own"},"troopId":"Rider"}""");
        battle.Push("Battle.ActiveTroopUpdated", """{"participantId":{"botInstanceId":"bot"},"troopId":"spider"}""");
        battle.Push("Battle.DefensiveStanceUpdated", """{"troopId":"Rider","isDefensive":true}""");
        battle.Push("Battle.TimeoutUpdated", """{"participantId":{"heroId":"own"},"timeout":900}""");
        battle.Push("Battle.TimeoutUpdated", """{"participantId":{"botInstanceId":"bot"},"timeout":100}""");
        battle.Push("Battle.Finished", """{"status":"retreat"}""");
        // Six messages but five lines: the timeout of the bot, 100, raises no event here.
        Assert.Equal(["own Rider True", "bot spider False", "Rider True True", "900 900", "True True"], heard);
    }

    [Fact]
    public void Consequences_are_shown_in_the_order_of_the_message()
    {
        var stage = new Stage();
        // Seven actions give five records, as the mana and the empty object show nothing. A
        // destroyed troop appears as the number 0, through the same ShowNumber as a blow.
        foreach (var action in BattleAction.ReadAll(JsonNode.Parse("""
            {"actions":[{"$type":"Battle.TroopBiomassUpdated","troopId":"a","value":150},{"$type":"Battle.ManaUpdated","value":3},
             {"$type":"Battle.TroopCellIndexUpdated","troopId":"b","value":34},{"$type":"Battle.EffectAdded","effect":{"effectId":"e"}},
             {"$type":"Battle.EffectRemoved","effect":{"effectId":"f"}},{"$type":"Battle.TroopDestroyed","troopId":"a"},{}]}
            """))) action.Show(stage);
        Assert.Equal(["a 150", "b at 34", "+e", "-f", "a 0"], stage.Shown);
        // A message without "actions" gives an empty list rather than an error.
        Assert.Empty(BattleAction.ReadAll(new JsonObject()));
    }

    /// <summary>
    /// The head counts fit 100 biomass for each spider, rounded up: 250 is 3, 400 is 4 and 150 is
    /// 2. In the second case the critical factor is taken out, 100 / 2 = 50, 120 / 2 = 60 and 20 /
    /// 2 = 10, while the final blow is 100 / 1.25 = 80, so the defence kept off 20. The last case
    /// has neither value nor info: everything is 0, and the troop counts as killed.
    /// </summary>
    [Theory]
    [InlineData(""" "value":400,"info":{"$type":"Battle.HealInfo","troopBiomass":250,"total":150,"critFactor":1,"troopDefense":1} """,
        "3 +1 total 150 final 150 defence 0")]
    [InlineData(""" "value":150,"info":{"troopBiomass":250,"total":100,"physical":120,"phisycalBlock":20,"troopDefense":1.25,"critFactor":2} """,
        "3 -1 total 50 final -80 defence -20 physical 60 -10 critical")]
    [InlineData(""" "value":0,"info":{"troopBiomass":250,"total":250,"critFactor":1,"troopDefense":1} """, "3 -3 total 250 final -250 defence 0 killed")]
    [InlineData(""" "x":0 """, "0 0 total 0 final 0 defence 0 killed")]
    public void The_log_tells_a_blow_without_luck_and_defence(string fields, string expected)
    {
        using var battle = new PlayedBattle(["spider 45"]);
        var action = (BiomassUpdateAction)BattleAction.Create(JsonNode.Parse($$"""{"$type":"Battle.TroopBiomassUpdated","troopId":"spider",{{fields}}}"""));
        var d = action.GetLogDamageData(battle.Model);
        // The physical part and the two words are added only where they apply, so the plain cases
        // expect a short text.
        Assert.Equal(expected, $"{d.NumberBeforeDamage} {d.DeathsCount:+0;-0;0} total {d.Total} final {d.FinalDamage} defence {d.DefensedDamage}"
            + (d.PhysDamage == 0 ? "" : $" physical {d.PhysDamage} {d.PhysBlock}")
            + (action.IsCriticalStrike ? " critical" : "") + (d.IsKilled ? " killed" : ""));
    }

    /// <summary>
    /// Writes each call down as one text in a single list, so that the order across different kinds
    /// of calls can be compared.
    /// </summary>
    private sealed class Stage : IBattleStage
    {
        public List<string> Shown { get; } = [];
        public void ShowNumber(string troopId, long biomassLeft) => Shown.Add($"{troopId} {biomassLeft}");
        public void AddEffect(BattleEffect effect) => Shown.Add("+" + effect.effectId);
        public void EndEffect(string effectId) => Shown.Add("-" + effectId);
        public void PlaceTroop(string troopId, int cell) => Shown.Add($"{troopId} at {cell}");
    }
}
