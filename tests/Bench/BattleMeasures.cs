/*
 * Measures the speed, memory and processor load of battles, from a single turn to a blizzard over
 * the whole field. TroopChoice works on a PlayedTurn without a window; the others run in
 * WatchedBattle.Play and carry their figure out of its callback in a local variable. Blizzard sets
 * up one scene for two measures and leaves to its subclasses what is read from a batch of frames.
 * Setup and warming up generally stay outside the clock, so moving a line across a timestamp
 * changes what a figure means.
 */
using System.Diagnostics;
using System.Text.Json.Nodes;
using Tests.Battle;

namespace Tests.Bench;

/// <summary>What the player waits for at the beginning of each turn, but for the painting.</summary>
public sealed class TroopChoice() : Measure("the cells of a troop among twenty, when its turn comes", 2, "ms")
{
    private const int Turns = 100;

    public override double Take()
    {
        // Lines of eight, two rows apart: troop 0 stands on 11, troop 7 on 18, troop 8 on 31 and
        // troop 19 on 54. The first ten are A0 to A9, the rest b10 to b19, and those whose index
        // divides by 3 fly.
        string[] troops = [.. Enumerable.Range(0, 20).Select(i => $"{(i < 10 ? 'A' : 'b')}{i} {11 + i % 8 + i / 8 * 20} speed=5 charges=3{(i % 3 == 0 ? " flies" : "")}")];
        using var turn = new PlayedTurn(troops);
        return Best.Of(10, () =>
        {
            var start = Stopwatch.GetTimestamp();
            // Each of the ten A troops gets the word ten times; the time is then divided by the
            // 100 turns.
            for (var i = 0; i < Turns; i++) turn.HandOver($"A{i % 10}");
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds / Turns;
        });
    }
}

/// <summary>The whole battle in its window: every troop on the move, every cell lit, and numbers flying.</summary>
public sealed class BattleFrame() : Measure("a frame of a battle: 20 troops, all cells, 10 numbers", 1000 / 60.0, "ms")
{
    private const int Troops = 20, Numbers = 10, Batch = 25, Batches = 16;
    private static readonly string[] Names = [.. Enumerable.Range(0, Troops).Select(i => i % 2 == 0 ? $"Own{i}" : $"foe{i}")];

    public override double Take()
    {
        var best = double.MaxValue;
        WatchedBattle.Play([.. Names.Select((name, i) => $"{name} {Cell(i, 0)} health=1 biomass=5000")], battle =>
        {
            int[] all = [.. battle.Model.Map.GetCells()];
            battle.View.BattleGrid.Light(new() { Green = all, Red = all });
            // Starts at 1 because the troops were set up with Cell(i, 0), so the first batch
            // already sends them to the other side. Troop 9 goes from 22 to 28 and back to 22.
            for (var batch = 1; batch <= Batches; batch++)
            {
                for (var i = 0; i < Troops; i++) battle.Push("Battle.TroopMoved", $$"""{"troopId":"{{Names[i]}}","cellIndex":{{Cell(i, batch)}}}""");
                // Counts down so that no number is shown twice: 4990 to 4981 in the first batch,
                // 4980 to 4971 in the second.
                for (var i = 0; i < Numbers; i++) battle.View.ShowNumber(Names[i], 5000 - batch * 10 - i);
                var before = Stopwatch.GetTimestamp();
                for (var i = 0; i < Batch; i++) battle.Screen.Frames();
                // The average over 25 frames, of which the quickest batch is kept; pushing the
                // moves and numbers is not counted.
                best = Math.Min(best, Stopwatch.GetElapsedTime(before).TotalMilliseconds / Batch);
            }
        });
        return best;
    }

    /// <summary>From side to side and back.</summary>
    private static int Cell(int troop, int batch) => (1 + troop % 8) * 10 + (batch % 2 == 0 ? 1 : 7) + troop / 8 % 2;
}

public sealed class ArenaTime() : Measure("from a battle's first message to its arena", 1000, "ms")
{
    public override double Take() => Best.Of(5, () =>
    {
        // Started before Play, so building the project and opening the scenes count as well. The
        // callback stops the clock once the arena is ready, which leaves the tearing down out.
        var began = Stopwatch.GetTimestamp();
        var taken = 0.0;
        // Two columns of seven facing each other: Own1 to Own7 on 11 to 71, foe1 to foe7 on 17 to
        // 77.
        WatchedBattle.Play([.. new[] { "Own", "foe" }.SelectMany((side, s) => Enumerable.Range(1, 7).Select(i => $"{side}{i} {i * 10 + 1 + 6 * s}"))],
            _ => taken = Stopwatch.GetElapsedTime(began).TotalMilliseconds);
        return taken;
    });
}

/// <summary>The player thinks, and nothing moves.</summary>
public sealed class BattleGarbage() : Measure("a battle at rest, painted anew: memory allocated", 50, "bytes")
{
    private const int Frames = 100;

    public override double Take()
    {
        var taken = 0.0;
        WatchedBattle.Play(["Archer 21 charges=5", "spider 28", "orc 38"], battle =>
        {
            battle.HandOver("Archer");
            // Seven seconds for whatever the new turn set in motion to end, as the measure is of a
            // battle at rest.
            battle.Pass(7);
            taken = Best.Of(5, () =>
            {
                // Counts this thread only, so what others allocate meanwhile does not spoil the
                // figure.
                var before = GC.GetAllocatedBytesForCurrentThread();
                for (var i = 0; i < Frames; i++) battle.Screen.Frames();
                return (double)(GC.GetAllocatedBytesForCurrentThread() - before) / Frames;
            });
        });
        return taken;
    }
}

/// <summary>The heaviest spell: snow over the whole field while fourteen troops are hurt.</summary>
public abstract class Blizzard(string what, double budget, string unit) : Measure(what, budget, unit)
{
    private const int Troops = 14, Batches = 12;
    private static readonly string[] Names = [.. Enumerable.Range(0, Troops).Select(i => i % 2 == 0 ? $"Own{i}" : $"foe{i}")];

    public override double Take()
    {
        var best = double.MaxValue;
        // Pairs side by side, one pair to a row: troops 0 and 1 on 13 and 15, troops 12 and 13 on
        // 73 and 75.
        WatchedBattle.Play([.. Names.Select((name, i) => $"{name} {(1 + i / 2) * 10 + 3 + i % 2 * 2} biomass=5000")], battle =>
        {
            var wounds = Names.Select(name => $$"""{"$type":"Battle.TroopBiomassUpdated","troopId":"{{name}}","value":4000}""");
            battle.Push("Battle.Spelled", $$"""
                {"fxId":"blizzard","participantId":{"heroId":"own"},"actions":[{{string.Join(',', wounds)}},
                 {"$type":"Battle.EffectAdded","effect":{"effectId":"e","effectType":"blizzard","target":{"cellIndex":44} } }]}
                """);
            battle.Pass(1.6); // it snows, and nobody is hurt yet
            battle.Screen.Frames();
            for (var batch = 0; batch < Batches; batch++) best = Math.Min(best, Take(battle));
        });
        return best;
    }

    /// <summary>
    /// Paints some frames of the running blizzard and returns the figure for one frame, in the unit
    /// given to the constructor. The smallest of 12 calls counts, so lower must mean better.
    /// </summary>
    private protected abstract double Take(WatchedBattle battle);
}

public sealed class BlizzardFrame() : Blizzard("a frame of a blizzard on 14 troops", 1000 / 60.0, "ms")
{
    private const int Batch = 10;

    private protected override double Take(WatchedBattle battle)
    {
        var before = Stopwatch.GetTimestamp();
        for (var i = 0; i < Batch; i++) battle.Screen.Frames();
        return Stopwatch.GetElapsedTime(before).TotalMilliseconds / Batch;
    }
}

public sealed class BlizzardGarbage() : Blizzard("a frame of that blizzard: memory allocated", 100, "bytes")
{
    /// <summary>
    /// A single frame per call, so one frame that allocates more does not raise the result as long
    /// as another is cheaper.
    /// </summary>
    private protected override double Take(WatchedBattle battle)
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        battle.Screen.Frames();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }
}

/// <summary>Fire, ice, snow and a shield lie on the field, and nothing else happens.</summary>
public sealed class LastingLoad() : Measure("a battle at rest with effects that last: share of a core", 5, "%")
{
    private const int Seconds = 10, FramesInSecond = 50;

    public override double Take()
    {
        var share = 0.0;
        WatchedBattle.Play(["Archer 21 charges=5", "Rider 41", "spider 28", "orc 38"], battle =>
        {
            foreach (var (effect, target) in new[] { ("fire-ring", "Archer"), ("shield", "Rider"), ("ice", "spider"), ("poison", "orc"), ("blizzard", "") })
                battle.View.AddEffect(new(JsonNode.Parse($$"""{"effectId":"{{effect}}","effectType":"{{effect}}","target":{"troopId":"{{target}}","cellIndex":45} }""")));
            battle.Pass(10);
            battle.Screen.Frames();
            // A round takes a tenth of a second of real time: during the first ones land is still being painted and code compiled.
            share = Best.Of(40, () =>
            {
                // Processor time of the whole process, on all its threads. The 500 frames stand
                // for 10 seconds of play, so half a second of work gives 5 %.
                var before = Environment.CpuUsage.TotalTime;
                for (var i = 0; i < Seconds * FramesInSecond; i++) battle.Screen.Window.RunOneFrame();
                return (Environment.CpuUsage.TotalTime - before).TotalSeconds / Seconds * 100;
            });
        });
        return share;
    }
}
