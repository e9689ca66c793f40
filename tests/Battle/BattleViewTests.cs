/*
 * Checks that the view shows a battle in its order although the server's numbers run ahead of it.
 * Plain updates change the model at once, while messages such as Attacked, TroopMoved and Spelled
 * are played one after the other and carry the changes to show. Strike and Walk therefore send
 * both, the number first. Pass lets a given time go by and Rest lets all that is waiting play out,
 * after which view and server must agree.
 */
using QM.SceneManagement;

namespace Tests.Battle;

public sealed class BattleViewTests
{
    private const string Ended = """{"participantId":{"botInstanceId":"bot"},"troopId":"spider"}""";

    /// <summary>
    /// The value is the biomass that is left, not the damage: 150 after 250 is seen as -100.
    /// </summary>
    private static string Wound(string troop, int left, string more = "") =>
        $$"""{"$type":"Battle.TroopBiomassUpdated","troopId":"{{troop}}","value":{{left}}{{more}}}""";

    private static void Strike(WatchedBattle battle, string attacker, string victim, int left, bool isFar = false)
    {
        battle.Push("Battle.TroopBiomassUpdated", $$"""{"troopId":"{{victim}}","value":{{left}}}""");
        // The target cell is written as 44 wherever the victim stands; who is hurt, and what is
        // left of it, comes from the action.
        battle.Push("Battle.Attacked", $$"""
            {"agressor":"{{attacker}}","targetCellIndex":44,"isFarAttack":{{(isFar ? "true" : "false")}},"actions":[{{Wound(victim, left)}}]}
            """);
    }

    private static void Walk(WatchedBattle battle, string troop, int cell)
    {
        battle.Push("Battle.TroopCellIndexUpdated", $$"""{"troopId":"{{troop}}","value":{{cell}}}""");
        battle.Push("Battle.TroopMoved", $$"""{"troopId":"{{troop}}","cellIndex":{{cell}}}""");
    }

    /// <summary>
    /// Reads the cell from where the piece is drawn, so it tells what the player sees and not what
    /// the model knows.
    /// </summary>
    private static int CellOf(WatchedBattle battle, string troop) => battle.View.BattleGrid.PositionToIndex(battle.View.Find(troop)!.View.Position);

    /// <summary>What was seen of each troop's health, in its order.</summary>
    private static List<string> Watch(WatchedBattle battle)
    {
        var seen = new List<string>();
        // Must be attached before the messages are pushed, or the first changes are missed. The
        // change has its sign: wounds are negative, healing is positive.
        battle.View.BiomassChanged += (isPlayers, change) => seen.Add($"{(isPlayers ? "own" : "foe")} {change}");
        return seen;
    }

    [Fact]
    public void Blows_are_felt_one_after_the_other_once_whoever_strikes_has_come() => WatchedBattle.Play(["Rider 41 speed=5", "spider 46", "orc 47"], battle =>
    {
        var seen = Watch(battle);
        Walk(battle, "Rider", 45);
        Strike(battle, "Rider", "spider", 150);
        Strike(battle, "spider", "Rider", 200);
        Strike(battle, "Rider", "spider", 0);
        battle.Pass(1);
        Assert.Empty(seen); // still on its way
        // The model has already been told 0, but the view keeps 250 and three creatures until the
        // Rider has arrived.
        Assert.Equal((250, 3), (battle.View.Find("spider")!.Biomass, battle.View.Find("spider")!.Count));
        battle.Rest();
        Assert.Equal(["foe -100", "own -50", "foe -150"], seen);
        Assert.Equal(45, CellOf(battle, "Rider"));
        Assert.False(battle.View.Find("spider")!.View.IsStanding);
        // The fallen spider lies on the field for a while before its piece goes.
        battle.Pass(4);
        Assert.False(battle.View.Find("spider")!.View.Piece.IsVisible);
    });

    [Fact]
    public void A_troop_always_ends_on_the_cell_that_the_server_names() => WatchedBattle.Play(["Rider 11 speed=5", "Bird 31 flies", "spider 88"], battle =>
    {
        Walk(battle, "Rider", 15);
        battle.Pass(.5);
        // Comes half a second into the walk to 15; the later cell must win over the one under way.
        Walk(battle, "Rider", 12);
        Walk(battle, "Bird", 36); // over the rocks
        battle.Rest();
        Assert.Equal((12, 36), (CellOf(battle, "Rider"), CellOf(battle, "Bird")));
        // All six neighbours of 55 are closed, so no way leads there, and the troop has to be put
        // on the cell all the same.
        Walk(battle, "Rider", 55); // walled in
        battle.Rest();
        Assert.Equal(55, CellOf(battle, "Rider"));
        battle.Push("Battle.TroopActed", """{"id":"Rider","actions":[{"$type":"Battle.TroopCellIndexUpdated","troopId":"Rider","value":71}]}""");
        // No time passes before this check: a change of cell inside TroopActed is shown at once
        // when nothing else is waiting.
        Assert.Equal(71, CellOf(battle, "Rider"));
    }, arena: [(33, 3), (34, 3), (44, 3), (45, 3), (54, 3), (56, 3), (64, 3), (65, 3)]);

    /// <summary>A shot in its turn, then what has happened without one: the older number must not be the last.</summary>
    [Fact]
    public void At_every_rest_the_numbers_are_the_servers() => WatchedBattle.Play(["Archer 41 charges=5", "spider 47"], battle =>
    {
        var spider = battle.View.Find("spider")!;
        Strike(battle, "Archer", "spider", 200, isFar: true);
        // Arrives while the shot is still to be seen. The shot carries the older 200, so showing
        // it late must not overwrite the 120, which makes two creatures of up to 100.
        battle.Push("Battle.TroopBiomassUpdated", """{"troopId":"spider","value":120}""");
        battle.Push("Battle.TroopActed", $$"""{"id":"spider","actions":[{{Wound("spider", 120)}}]}""");
        Assert.Equal(250, spider.Biomass);
        battle.Rest();
        Assert.Equal((120, 2), (spider.Biomass, spider.Count));
        // Nobody tells of these.
        battle.Push("Battle.TroopBiomassUpdated", """{"troopId":"spider","value":90}""");
        battle.Push("Battle.TroopCellIndexUpdated", """{"troopId":"spider","value":22}""");
        // The numbers before it came without an event to show them, so the view has to catch up
        // with the model here: 90 is one creature, on cell 22.
        battle.Push("Battle.ActiveTroopUpdated", Ended);
        battle.Rest();
        Assert.Equal((90, 1, 22), (spider.Biomass, spider.Count, CellOf(battle, "spider")));
    });

    /// <summary>
    /// Unknown troops, heroes and effects, a cell outside the field and an empty action are mixed
    /// with blows that are real. None may stop what waits behind it, so 250 to 240, 240 to 230 and
    /// the last 250 to 100 are all seen. With health=0 the Rider counts no creatures.
    /// </summary>
    [Fact]
    public void Whatever_comes_the_battle_goes_on() => WatchedBattle.Play(["Rider 41 health=0", "spider 46"], battle =>
    {
        var seen = Watch(battle);
        Strike(battle, "nobody", "spider", 240);
        Strike(battle, "spider", "nobody", 0);
        Walk(battle, "nobody", 44);
        Walk(battle, "Rider", -7);
        battle.Push("Battle.Spelled", $$"""
            {"id":"?","fxId":"?","actions":[{"$type":"Battle.EffectAdded","effect":{"effectId":"e","effectType":"poison","target":{"troopId":"nobody"} } },
            {{Wound("spider", 230)}},{}]}
            """);
        battle.Push("Battle.Spelled", """{"participantId":{"heroId":"stranger"},"actions":[{"$type":"Battle.EffectRemoved","effect":{"effectId":"e"} }]}""");
        battle.Push("Battle.DefensiveStanceUpdated", """{"troopId":"nobody","isDefensive":true}""");
        battle.Push("Battle.ActiveTroopUpdated", """{"troopId":"nobody"}""");
        Strike(battle, "spider", "Rider", 100);
        battle.Rest();
        Assert.Equal(["foe -10", "foe -10", "own -150"], seen);
        Assert.Equal(0, battle.View.Find("Rider")!.Count);
    });

    [Fact]
    public void A_spell_shows_all_it_does_and_leaves_only_what_lasts() => WatchedBattle.Play(["Rider 41 biomass=50", "spider 46"], battle =>
    {
        var seen = Watch(battle);
        const string Poison = """{"effectId":"p","effectType":"poison","target":{"troopId":"spider"} }""";
        battle.Push("Battle.Spelled", $$"""
            {"fxId":"healing","participantId":{"heroId":"own"},
            "actions":[{"$type":"Battle.TroopCellIndexUpdated","troopId":"Rider","value":52},{{Wound("Rider", 250)}}]}
            """);
        battle.Push("Battle.Spelled", $$"""
            {"fxId":"poison","participantId":{"heroId":"own"},
            "actions":[{"$type":"Battle.EffectAdded","effect":{{Poison}}},{{Wound("spider", 200)}}]}
            """);
        battle.Rest();
        Assert.Equal(["own 200", "foe -50"], seen);
        Assert.Equal(52, CellOf(battle, "Rider"));
        Assert.Single(battle.Spells);
        // The poison works again under the id of its effect: the wound is shown, but no second
        // picture is added to the one that lasts.
        battle.Push("Battle.Spelled", $$"""{"id":"p","actions":[{{Wound("spider", 180)}}]}""");
        battle.Rest();
        Assert.Equal("foe -20", seen[^1]);
        Assert.Single(battle.Spells);
        battle.Push("Battle.TroopActed", $$"""{"actions":[{"$type":"Battle.EffectRemoved","effect":{{Poison}}}]}""");
        battle.Pass(.1);
        Assert.Empty(battle.Spells);
    });

    [Fact]
    public void Who_comes_back_finds_the_field_as_it_was() => WatchedBattle.Play(
        ["Rider 41 biomass=0", "Archer 51 charges=3 biomass=120", "spider 46"], battle =>
    {
        var (rider, archer) = (battle.View.Find("Rider")!, battle.View.Find("Archer")!);
        Assert.Equal((false, 0, 2), (rider.View.Piece.IsVisible, rider.Count, archer.Count));
        // The effect on the spider is shown from the start, and the one on a troop that is not
        // there is left out.
        Assert.Single(battle.Spells);
        // The Rider is dead already; a blow from 0 to 0 must not bring its piece back.
        Strike(battle, "spider", "Rider", 0);
        battle.Rest();
        Assert.False(rider.View.Piece.IsVisible);
    }, more: """
        {"effects":[{"effectId":"p","effectType":"poison","target":{"troopId":"spider"} },
         {"effectId":"q","effectType":"poison","target":{"troopId":"gone"} }]}
        """);

    [Fact]
    public void The_player_orders_when_all_was_seen_and_never_in_anothers_turn() => WatchedBattle.Play(["Rider 41", "spider 46"], battle =>
    {
        var control = battle.View.Object.Add("control");
        battle.View.DisableOnOpponentTurn.Add(control);
        Strike(battle, "spider", "Rider", 200);
        battle.Push("Battle.ActiveTroopUpdated", Ended);
        Assert.False(control.ActiveSelf);
        battle.HandOver("Rider");
        battle.Pass(.1);
        // The turn is the player's again, but the spider's blow is still playing, so the controls
        // stay off.
        Assert.False(control.ActiveSelf);
        battle.Push("Battle.ActiveTroopUpdated", Ended);
        battle.Rest();
        // The turn went back to the spider before the first handover was shown. That overtaken
        // handover must not switch the controls on later.
        battle.Pass(25);
        Assert.False(control.ActiveSelf);
        battle.HandOver("Rider");
        battle.Pass(.1);
        Assert.True(control.ActiveSelf);
    });

    /// <summary>Whatever moment it is at: the arena has a scene of its own, which nobody else would take away.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    [InlineData(12)]
    public void A_battle_called_off_while_it_loads_leaves_nothing(int frames) => WatchedBattle.Play(["Rider 41", "spider 46"], battle =>
    {
        battle.Screen.Frames(frames);
        Project.Current.Scenes.Unload(SceneNames.Battler);
        // Sleeps in real time as well as passing two seconds of the game, so that loading outside
        // the frames can finish and show whether it leaves a scene behind.
        for (var i = 0; i < 100; i++, Thread.Sleep(2)) battle.Pass(.02);
        Assert.Equal(["main"], Project.Current.Scenes.Open.Select(scene => scene.Name));
    }, waits: false);

    [Fact]
    public void Without_a_field_the_way_leads_back_to_the_map() => WatchedBattle.Play(["Rider 41"], battle =>
    {
        // Zero columns make no field, so the battle is left at once instead of waiting for an
        // arena.
        battle.Screen.Frames(3);
        Assert.Equal(["CloseBattleConnection", "LeaveBattler"], battle.Calls);
    }, """{"arena":{"columns":0}}""", waits: false);
}
