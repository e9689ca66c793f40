/*
 * Plays server messages, written as JSON, into a PlayedBattle and reads the answers of its battle
 * model. A troop is written as a name, a cell and optional values, and here the capitalised names
 * are the player's. A cell is its row times ten plus its column, on a field of hexagons. The count
 * of creatures and the naming of participants are tested without a battle.
 */
using System.Text.Json.Nodes;
using QMNet;
using Quillmere.Battle;

namespace Tests.Battle;

public class BattleModelTests
{
    [Fact]
    public void The_dead_leave_the_field_and_stay_known()
    {
        using var battle = new PlayedBattle(["Rider 22", "spider 23", "wolf 45"], """{"actionQueue":["spider","Rider","spider"],"activeTroopId":"Rider"}""");
        var model = battle.Model;
        Assert.True(model.PlayerIsActive && model.IsPlayerTroopActive);
        Assert.Equal((6, 50), (model.GetLeadership("own"), model.GetMaxLeadership("own")));
        Assert.Equal((12, 40), (model.GetOpponentLeadership("own"), model.GetOpponentMaxLeadership("own")));
        // Each troop here weighs 6 leadership, so the opponent's 12 falls to 6. One entry leaves
        // the queue: spider, Rider, spider becomes Rider, spider.
        battle.Push("Battle.TroopDestroyed", """{"troopId":"spider"}""");
        Assert.Equal(["Rider", "spider"], model.GetActionQueue);
        Assert.Equal((0, 6), (model.GetTroopById("spider").Model.Number, model.GetOpponentLeadership("own")));
        Assert.Null(model.GetTroopByCellIndex(23));
        Assert.Equal([45], model.GetOpponentCells("own"));
        Assert.Equal(0, model.GetNeighourOpponentsCount(22));
    }

    /// <summary>
    /// The count is biomass divided by health, rounded up: 250 at 100 each is two whole creatures
    /// and a wounded third, so 3. Zero health gives 0 instead of a division by zero.
    /// </summary>
    [Theory]
    [InlineData(250, 100, 3)]
    [InlineData(200, 100, 2)]
    [InlineData(1, 100, 1)]
    [InlineData(0, 100, 0)]
    [InlineData(-5, 100, 0)]
    [InlineData(100, 0, 0)]
    public void Creatures_are_counted_by_their_health(long biomass, int health, long count) => Assert.Equal(count, TroopParams.CountUnits(biomass, health));

    [Fact]
    public void News_about_the_opponent_change_nothing_of_the_players()
    {
        using var battle = new PlayedBattle(["Rider 22", "spider 45"]);
        var (model, told) = (battle.Model, 0);
        model.onManaUpdated += () => told++;
        // An opponent is named by a hero or by a bot, and neither may be taken for the player. The
        // last message names the player's own Rider, but the participant decides.
        foreach (var who in new[] { "\"heroId\":\"other\"", "\"botInstanceId\":\"bot\"" })
        {
            battle.Push("Battle.ManaUpdated", $$"""{"participantId":{ {{who}} },"value":1}""");
            battle.Push("Battle.SpellCountUpdated", $$"""{"participantId":{ {{who}} },"value":1}""");
            battle.Push("Battle.TimeoutUpdated", $$"""{"participantId":{ {{who}} },"timeout":1}""");
            battle.Push("Battle.ActiveTroopUpdated", $$"""{"participantId":{ {{who}} },"troopId":"Rider"}""");
        }
        Assert.Equal((0, 7, true, 30000L, false), (told, model.PlayerMana, model.PlayerCanCast, model.Timeout, model.PlayerIsActive));
        battle.Push("Battle.ManaUpdated", """{"participantId":{"heroId":"own"},"value":4}""");
        Assert.Equal((1, 4, false), (told, model.PlayerMana, model.HasManaForAnySpell()));
        battle.Push("Battle.TroopBiomassUpdated", """{"troopId":"nobody","value":1}"""); // reported, and nothing else
    }

    [Fact]
    public void A_walker_keeps_to_free_ground_and_a_flyer_lands_on_it()
    {
        // The Rider's cells come nearest first. Of the six round 22, 12 and 33 are closed and 23
        // holds the spider, so 13, 32 and 21 lead and the other five lie one step behind them.
        using var battle = new PlayedBattle(
            ["Rider 22 speed=2", "Eagle 54 speed=2 flies", "Tired 77 speed=3 moved=1", "spider 23"], "{}", (33, 3), (12, 1), (55, 3));
        Assert.Equal("13 32 21 14 41 42 31 11", Run("Rider"));
        var flight = PlayedBattle.Cells(Run("Eagle"));
        // Eighteen cells lie within two steps of 54; 33 and 55 are closed ground, which leaves 16.
        Assert.Equal(16, flight.Length);
        Assert.DoesNotContain(54, flight);
        Assert.DoesNotContain(55, flight);
        Assert.Equal("", Run("Tired"));

        string Run(string troop) => string.Join(' ',
            battle.Model.GetRunnableCells(battle.Model.GetTroopById(troop), [.. battle.Model.Troops().Select(t => t.CellIndex)]));
    }

    /// <summary>
    /// A shot needs a charge and no living enemy next to the archer: 23 touches 22, 24 does not,
    /// and biomass=0 makes the spider dead.
    /// </summary>
    [Theory]
    [InlineData("Archer 22 charges=1", "spider 23", false)]
    [InlineData("Archer 22 charges=1", "spider 24", true)]
    [InlineData("Archer 22 charges=0", "spider 24", false)]
    [InlineData("Archer 22 charges=1", "spider 23 biomass=0", true)]
    public void Only_living_enemies_at_its_side_keep_an_archer_from_shooting(string archer, string enemy, bool shoots)
    {
        using var battle = new PlayedBattle([archer, enemy]);
        Assert.Equal(shoots, battle.Model.CanShootAndNotBlocked(battle.Model.GetTroopById("Archer").Model, 22));
    }

    [Fact]
    public void Blows_are_struck_from_free_cells_and_from_where_one_stands()
    {
        using var battle = new PlayedBattle(["Rider 22", "spider 23", "wolf 25"]);
        // These are the cells that can be walked to. 13, 14 and 24 touch an enemy and stay; 12 and
        // 32 touch none and drop out. 23 is an enemy's own cell, added because it can be struck
        // from 22 without a step.
        int[] near = [12, 13, 14, 24, 32];
        Assert.Equal("13 14 24 23", string.Join(' ', battle.Model.GetMeleeAttackCells(22, [23, 25], near)));
    }

    /// <summary>
    /// A lit cell means itself. Otherwise an important neighbour goes before a plain one, as 46
    /// before 44, but 48, three steps from 45, loses to 47 at two. With nothing lit the answer is
    /// null.
    /// </summary>
    [Theory]
    [InlineData(44, "44 46", "44 66", 44)]
    [InlineData(45, "46", "44 46", 46)]
    [InlineData(45, "48", "48 47 43", 47)]
    [InlineData(45, "", "47 43", 47)]
    [InlineData(45, "", "", null)]
    public void A_tap_means_the_cell_or_what_is_important_beside_it(int cell, string important, string lit, int? meant)
    {
        using var battle = new PlayedBattle([]);
        Assert.Equal(meant, battle.Model.GetClosestCell(cell, PlayedBattle.Cells(important), PlayedBattle.Cells(lit)));
    }

    [Fact]
    public void Effects_cover_the_ground_round_their_cell_or_troop()
    {
        using var battle = new PlayedBattle(["Rider 22"]);
        Add("""{"effectId":"1","target":{"cellIndex":0},"spellInfo":{"range":1,"caster":{"heroId":"own"}}}""");
        // The troop's place goes before the cell index: the area lies round 22, not round 7.
        Add("""{"effectId":"2","target":{"troopId":"Rider","cellIndex":7},"spellInfo":{"range":1,"caster":{"botInstanceId":"bot"}}}""");
        Add("""{"effectId":"3","target":{"troopId":"lost"},"spellInfo":{"range":1,"caster":{"botInstanceId":"bot"}}}""");
        Add("""{"effectId":"4","target":{"cellIndex":5}}""");
        Assert.Equal("0 1 10 11", string.Join(' ', battle.Model.GetParticipantSpellCells("own")));
        Assert.Equal("12 13 21 22 23 32 33", string.Join(' ', battle.Model.GetOpponentSpellCells("own")));
        battle.Push("Battle.EffectRemoved", """{"effect":{"effectId":"2"}}""");
        Assert.Empty(battle.Model.GetOpponentSpellCells("own"));

        void Add(string effect) => battle.Push("Battle.EffectAdded", $$"""{"effect":{{effect}}}""");
    }

    [Theory]
    [InlineData("""{"arena":null}""")]
    [InlineData("""{"arena":{"columns":0,"obstacles":[0,0]}}""")]
    [InlineData("""{"arena":{"columns":10,"obstacles":[0,0,0]}}""")]
    [InlineData("""{"arena":{"columns":10}}""")]
    public void Without_ground_there_is_no_battle(string arena)
    {
        using var battle = new PlayedBattle(["Rider 22"], arena);
        Assert.False(battle.Listener.HasBattle);
    }

    /// <summary>
    /// The text for a bot's template goes before the name sent with it; without such a text, or
    /// with an empty name, it is "Opponent".
    /// </summary>
    [Fact]
    public void Nobody_stays_without_a_name()
    {
        using var game = new TestProject();
        I18N.Instance.SetServerStrings("bot.goblin=Grubnik");
        Assert.Equal(("b1", "Grubnik"), Read("""{"id":{"botInstanceId":"b1","templateId":"goblin"},"name":"x"}"""));
        Assert.Equal(("b1", "Opponent"), Read("""{"id":{"botInstanceId":"b1","templateId":"orc"}}"""));
        Assert.Equal(("h1", "Opponent"), Read("""{"id":{"heroId":"h1"},"name":""}"""));

        static (string, string) Read(string json) => new ParticipantProfile(JsonNode.Parse(json), "own") is var profile ? (profile.Id, profile.Name) : default;
    }
}
