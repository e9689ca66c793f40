/*
 * Measures how long the barracks window takes to open and come to rest, with 30 creatures on
 * offer. Read prepares the location and the kinds once, then has Open repeated six times.
 */
using System.Diagnostics;
using Autofac;
using Player;
using UI;
using UI.Barracks;

namespace Tests.Bench;

/// <summary>From the order to open to the last part that is painted.</summary>
public sealed class BarracksOpening() : HudMeasure("barracks with 30 creatures on offer open", 100, "ms")
{
    protected override double Read(TestScreen screen)
    {
        var (state, troops) = (Services.Resolve<IHeroStateHolder>(), Services.Resolve<ITroopFactory>());
        screen.Until(troops.IsInitialized, "the creatures are known");
        var barrack = (Barrack)UIManager.GetComponent("barracks")!;
        var kinds = troops.GetAllUnitParams().Select(unit => unit.typeId).Distinct().ToArray();
        state.Location = new("bench", "City");
        return Best.Of(6, Open);

        double Open()
        {
            // Filled before the clock starts, so only opening counts. Kinds repeat when there are
            // fewer than 30: with 12, entry 12 is kind 0 again.
            barrack.Barracks.ParseBarracks(state.Location, Enumerable.Range(0, 30).Select(i => kinds[i % kinds.Length]));
            var start = Stopwatch.GetTimestamp();
            barrack.PushWindow();
            screen.Rest();
            var taken = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            UIManager.Close();
            return taken;
        }
    }
}
