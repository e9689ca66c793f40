using System.Diagnostics;
using Tests.Battle;

namespace Tests.Bench;

/// <summary>What the player waits for at the beginning of each turn, but for the painting.</summary>
public sealed class TroopChoice() : Measure("the cells of a troop among twenty, when its turn comes", 2, "ms")
{
    private const int Turns = 100;

    public override double Take()
    {
        string[] troops = [.. Enumerable.Range(0, 20).Select(i => $"{(i < 10 ? 'A' : 'b')}{i} {11 + i % 8 + i / 8 * 20} speed=5 charges=3{(i % 3 == 0 ? " flies" : "")}")];
        using var turn = new PlayedTurn(troops);
        return Best.Of(10, () =>
        {
            var start = Stopwatch.GetTimestamp();
            for (var i = 0; i < Turns; i++) turn.HandOver($"A{i % 10}");
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds / Turns;
        });
    }
}
