/*
 * Measures frames of a battle in which two rows of seven dragons breathe at each other. Watch
 * plays the battle once and hands the memory and time per frame of each batch to a delegate; the
 * two measures differ only in which of these they pick.
 */
using System.Diagnostics;
using Microsoft.Xna.Framework;
using Tests.Battle;

namespace Tests.Bench;

/// <summary>More sparks at once than any battle will show.</summary>
public sealed class FireFrame() : Measure("a frame of a battle: 14 dragons breathe at once", 1000 / 60.0, "ms")
{
    private const int Batch = 10, Batches = 8;

    public override double Take() => Watch((_, taken) => taken);

    internal static double Watch(Func<long, double, double> choose)
    {
        var best = double.MaxValue;
        // Own dragons stand on 11, 21 to 71 and foes on 17, 27 to 77: i = 3 gives "Own3 41", i =
        // 10 gives "foe10 47".
        WatchedBattle.Play([.. Enumerable.Range(0, 14).Select(i => $"{(i < 7 ? "Own" : "foe")}{i} {11 + i % 7 * 10 + (i < 7 ? 0 : 6)}")], battle =>
        {
            battle.Pass(7);
            for (var i = 0; i < 14; i++)
                battle.View.Lights.Play("breath", battle.View.Find($"{(i < 7 ? "Own" : "foe")}{i}")!.View.Piece, way: new Vector3(i < 7 ? 1 : -1, 0, 0));
            for (var batch = 0; batch < Batches; batch++)
            {
                var (memory, began) = (GC.GetAllocatedBytesForCurrentThread(), Stopwatch.GetTimestamp());
                for (var i = 0; i < Batch; i++) battle.Screen.Frames();
                var taken = Stopwatch.GetElapsedTime(began).TotalMilliseconds / Batch;
                // Bytes are divided as whole numbers, so 95 bytes in ten frames count as 9. The
                // lowest batch wins, which leaves out one that a collection or another program
                // disturbed.
                best = Math.Min(best, choose((GC.GetAllocatedBytesForCurrentThread() - memory) / Batch, taken));
            }
        });
        return best;
    }
}

public sealed class FireGarbage() : Measure("the same: memory allocated", 50, "bytes")
{
    public override double Take() => FireFrame.Watch((memory, _) => memory);
}
