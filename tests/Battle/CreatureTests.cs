/*
 * Plays short battles in a WatchedBattle and checks how creatures look while they walk, strike,
 * fall or are put elsewhere. Strike and Walk push the messages of a server, Pass and Rest let the
 * time run, and the assertions read pose, height, position and lights from the view. Several tests
 * look twice: in the middle of a deed, to prove that it is under way, and after it, to prove that
 * the piece is back at its defaults.
 */
using System.Text.Json.Nodes;
using Microsoft.Xna.Framework;
using QMNet;

namespace Tests.Battle;

/// <summary>Each kind fights in its own way, and nothing of one deed is left in the next.</summary>
public sealed class CreatureTests
{
    /// <summary>
    /// The value left is the biomass that remains, not the damage. It is pushed on its own before
    /// the attack and repeated inside the attack's actions, so both messages must agree on it.
    /// </summary>
    private static void Strike(WatchedBattle battle, string attacker, string victim, int cell, int left, bool isFar = false)
    {
        battle.Push("Battle.TroopBiomassUpdated", $$"""{"troopId":"{{victim}}","value":{{left}}}""");
        battle.Push("Battle.Attacked", $$"""
            {"agressor":"{{attacker}}","targetCellIndex":{{cell}},"isFarAttack":{{(isFar ? "true" : "false")}},
             "actions":[{"$type":"Battle.TroopBiomassUpdated","troopId":"{{victim}}","value":{{left}}}]}
            """);
    }

    /// <summary>
    /// The new cell index is pushed before the movement itself, so the state already names the goal
    /// when the piece sets out.
    /// </summary>
    private static void Walk(WatchedBattle battle, string troop, int cell)
    {
        battle.Push("Battle.TroopCellIndexUpdated", $$"""{"troopId":"{{troop}}","value":{{cell}}}""");
        battle.Push("Battle.TroopMoved", $$"""{"troopId":"{{troop}}","cellIndex":{{cell}}}""");
    }

    [Fact]
    public void Whoever_strikes_shoots_and_falls_leaves_the_field_as_it_was()
    {
        // The kinds come from the practice server's own list, so a creature added there is tested
        // here without a change.
        using var units = typeof(Practice.PracticeServer).Assembly.GetManifestResourceStream("units.json")!;
        string[] kinds = [.. JsonNode.Parse(units).Items().Select(unit => unit.Text("id"))];
        // Seven troops stand in a row and every second row stays free: troop 0 gets cell 11, troop
        // 6 cell 17 and troop 7 cell 31. The foe has 9000 biomass so that it outlives two strikes
        // of 10 from each kind.
        WatchedBattle.Play([.. kinds.Select((kind, i) => $"T{i} {11 + i % 7 + i / 7 * 20} type={kind}"), "foe 98 biomass=9000"], battle =>
        {
            var left = 9000;
            for (var i = 0; i < kinds.Length; i++)
                foreach (var isFar in new[] { false, true })
                {
                    var view = battle.View.Find($"T{i}")!.View;
                    Strike(battle, $"T{i}", "foe", 98, left -= 10, isFar);
                    // Rest gives back how long the battle took to come to rest, which makes it a
                    // limit on the length of each deed.
                    Assert.True(battle.Rest() < 3.5, $"{kinds[i]} takes too long");
                    // It may stir by itself for a moment.
                    for (var waits = 0; waits < 25 && view.Piece.Pose != default; waits++) battle.Pass(.1);
                    Assert.Equal((kinds[i], default, 0), (kinds[i], view.Piece.Pose, view.Piece.Height));
                    Assert.Equal(left, battle.View.Find("foe")!.Biomass);
                }
            // A number of 0 makes the troops fall, after which neither a light nor a visible piece
            // may remain.
            for (var i = 0; i < kinds.Length; i++) battle.View.ShowNumber($"T{i}", 0);
            battle.Pass(5);
            Assert.Equal(0, battle.View.Lights.Count);
            Assert.All(kinds.Select((_, i) => battle.View.Find($"T{i}")!.View), view => Assert.False(view.Piece.IsVisible));
        });
    }

    [Fact]
    public void A_dragon_stays_in_the_air_for_its_next_deed_and_its_fire_dies_with_it() => WatchedBattle.Play(
        ["Dragon 41 type=dragon flies speed=9", "foe 47"], battle =>
    {
        var dragon = battle.View.Find("Dragon")!.View;
        var ground = battle.View.CellToPosition(41);
        void Fly(int cell)
        {
            Walk(battle, "Dragon", cell);
            battle.Rest();
        }
        Fly(45);
        // The height in flight is kept as the measure for the next walk. The exact comparison
        // below works only if the dragon neither sinks nor rises between the two deeds.
        var height = dragon.Piece.Height;
        Assert.True(height > .5f);
        battle.Pass(.8);
        Walk(battle, "Dragon", 41); // the landing would come now
        // Looks 25 times at steps of .04, one second in all, so that even a short dip towards the
        // ground is noticed.
        for (var i = 0; i < 25; i++)
        {
            battle.Pass(.04);
            Assert.Equal(height, dragon.Piece.Height);
        }
        battle.Rest();
        battle.Pass(2);
        Assert.Equal((0, ground), (dragon.Piece.Height, dragon.Position));

        Fly(46);
        // The fall must come while the fire still burns, so the test first proves that there are
        // lights and only then lets the dragon die.
        Strike(battle, "Dragon", "foe", 47, 200);
        battle.Pass(.9);
        Assert.True(battle.View.Lights.Count > 0);
        battle.View.ShowNumber("Dragon", 0);
        battle.Pass(3);
        Assert.Equal(0, battle.View.Lights.Count);
    }, arena: [(33, 3), (43, 3), (53, 3)]);

    [Fact]
    public void A_viper_is_nowhere_on_its_way_and_always_comes_back_to_its_cell() => WatchedBattle.Play(["Viper 41 type=viper speed=9", "foe 47"], battle =>
    {
        var viper = battle.View.Find("Viper")!.View;
        Walk(battle, "Viper", 45);
        battle.Pass(.45);
        // Halfway the viper is sunk into the ground while its position is still the old cell. The
        // position changes only later, so it must not be taken as a sign of progress.
        Assert.True(viper.Piece.Pose.Sunk > .5f);
        Assert.Equal(battle.View.CellToPosition(41), viper.Position);
        battle.Rest();
        Assert.Equal(battle.View.CellToPosition(45), viper.Position);

        // Four far strikes, leaving 150, 100, 50 and 0 after the first one's 200 would be wrong:
        // the loop sends 200, 150, 100 and 50, with no time between them, so they pile up.
        for (var left = 200; left > 0; left -= 50) Strike(battle, "Viper", "foe", 47, left, isFar: true);
        battle.Pass(1.8);
        battle.Push("Battle.TroopActed", """{"id":"Viper","actions":[]}""");
        battle.View.PlaceTroop("Viper", 22); // thrown elsewhere while it is out
        battle.Push("Battle.TroopCellIndexUpdated", """{"troopId":"Viper","value":22}""");
        battle.Rest();
        battle.Pass(2);
        Assert.Equal((battle.View.CellToPosition(22), default), (viper.Position, viper.Piece.Pose));
    });

    [Theory]
    [InlineData("griffin", .2)] // still taking off
    [InlineData("griffin", .7)]
    [InlineData("dragon", .7)]
    [InlineData("wolf", .7)]
    public void Whoever_is_taken_from_its_way_stands_still_where_it_is_put(string kind, double after)
    {
        // A wolf walks and the others fly, so both ways of moving are broken off, and the griffin
        // once more while it is still rising.
        var flies = kind == "wolf" ? "" : "flies ";
        WatchedBattle.Play([$"Runner 41 type={kind} {flies}speed=9", "foe 98"], battle =>
        {
            var runner = battle.View.Find("Runner")!.View;
            Walk(battle, "Runner", 47);
            battle.Pass(after);
            // Proves that the walk is still going on. Otherwise the troop would be placed after
            // its arrival and the test would show nothing.
            Assert.True(runner.IsBusy);
            battle.View.PlaceTroop("Runner", 22);
            battle.Push("Battle.TroopCellIndexUpdated", """{"troopId":"Runner","value":22}""");
            battle.Rest();
            battle.Pass(2.5);
            Assert.Equal((battle.View.CellToPosition(22), default, 0), (runner.Position, runner.Piece.Pose, runner.Piece.Height));
        }, arena: (44, 1));
    }

    [Fact]
    public void A_unicorn_kicks_whoever_is_behind_it() => WatchedBattle.Play(["Unicorn 44 type=unicorn", "foe 45", "other 43"], battle =>
    {
        var unicorn = battle.View.Find("Unicorn")!.View;
        // Gives the largest turn seen in 50 steps of .04, two seconds in all. The end of the
        // strike alone would not do, because the turn may be over by then.
        float MostTurn(string victim, int cell, int left)
        {
            Strike(battle, "Unicorn", victim, cell, left);
            var most = 0f;
            for (var i = 0; i < 50; i++)
            {
                battle.Pass(.04);
                most = Math.Max(most, unicorn.Piece.Pose.Turn);
            }
            return most;
        }
        // Facing cell 45 puts cell 43 exactly behind the unicorn, which is what makes the second
        // strike a kick with at least half a turn.
        unicorn.TurnTo(battle.View.CellToPosition(45));
        Assert.Equal(0, MostTurn("foe", 45, 200));
        Assert.True(MostTurn("other", 43, 200) >= MathF.PI);
        Assert.Equal(0, MostTurn("foe", 45, 150)); // to which it has turned its head meanwhile
    });

    [Fact]
    public void A_troll_turns_to_stone() => WatchedBattle.Play(["Troll 44 type=troll", "foe 45"], battle =>
    {
        var troll = battle.View.Find("Troll")!.View.Piece;
        Strike(battle, "foe", "Troll", 44, 0);
        battle.Rest();
        battle.Pass(1.1);
        // A troll with no biomass left does not lie down like a fallen troop; it stays upright
        // under a white cover.
        Assert.Equal((false, Color.White), (troll.IsDown, troll.Cover.Tint));
    });
}
