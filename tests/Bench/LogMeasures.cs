/*
 * Times a battle log of many lines as it opens and as it scrolls. LongLog plays a battle of four
 * troops, pushes all the lines while the log is closed, and then hands battle and log to the
 * measure's callback. The callback does its own rounds within that one battle and passes its
 * result out through a captured variable.
 */
using System.Diagnostics;
using Engine.Widgets;
using Quillmere.Battle;
using Tests.Battle;

namespace Tests.Bench;

/// <summary>A log that nobody has looked into yet.</summary>
public sealed class LogOpening() : Measure("a log of 2,000 lines opens", 100, "ms")
{
    public override double Take()
    {
        var taken = 0.0;
        LongLog.Play((battle, log) => taken = Best.Of(5, () =>
        {
            // Lets the battle paint a few frames after the Hide of the last round, before the
            // clock starts.
            battle.Screen.Frames(3);
            var start = Stopwatch.GetTimestamp();
            log.Open();
            battle.Screen.Rest();
            var time = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            log.Hide();
            return time;
        }));
        return taken;
    }
}

public sealed class LogScrolling() : Measure("a frame while a log of 2,000 lines is scrolled", 1000 / 60.0, "ms")
{
    /// <summary>
    /// One round scrolls 100 times 45, which is 4,500. The offset is not set back, so five rounds
    /// go 22,500 down.
    /// </summary>
    private const int Frames = 100, Step = 45;

    public override double Take()
    {
        var taken = 0.0;
        LongLog.Play((battle, log) =>
        {
            log.Open();
            var lines = battle.Screen.Get<ScrollView>("log.lines");
            taken = Best.Of(5, () =>
            {
                var start = Stopwatch.GetTimestamp();
                for (var i = 0; i < Frames; i++)
                {
                    lines.Offset += Step;
                    battle.Screen.Frames();
                }
                return Stopwatch.GetElapsedTime(start).TotalMilliseconds / Frames;
            });
        });
        return taken;
    }
}

internal static class LongLog
{
    private const int Lines = 2000;

    /// <summary>
    /// The names must match those in own and foes below, which the pushed attacks refer to.
    /// </summary>
    private static readonly string[] Troops = ["Archer 21 type=archer", "Rider 31 type=paladin", "spider 28 type=spider", "orc 38 type=orc"];

    public static void Play(Action<WatchedBattle, BattleLogController> measure) => WatchedBattle.Play(Troops, battle =>
    {
        string[] own = ["Archer", "Rider"], foes = ["spider", "orc"];
        // Every eighth event switches the turn, which makes 250 of them among 1,750 attacks. For i
        // = 5 the Rider hits the spider with a critFactor of 3.
        for (var i = 0; i < Lines; i++)
            if (i % 8 == 0) battle.Push("Battle.TurnSwitched", $$"""{"damageFactor":1.{{i % 7}},"turnSwitchCount":{{i}} }""");
            else battle.Push("Battle.Attacked", $$"""
                {"agressor":"{{own[i % 2]}}","actions":[{"$type":"Battle.TroopBiomassUpdated","troopId":"{{foes[i / 2 % 2]}}","value":200,
                "info":{"troopBiomass":250,"total":{{i}},"physical":{{i}},"troopDefense":1,"critFactor":{{1 + i % 3}} } }]}
                """);
        // Single throws unless the scene has exactly one log controller.
        measure(battle, battle.View.Object.Scene.Root.FindDown<BattleLogController>().Single());
    });
}
