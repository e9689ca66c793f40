using UI;
using UI.Clans;

namespace Tests.Bench;

/// <summary>From the click on the camp to the last part that is painted, with the answer of the server; the first time in a run.</summary>
public sealed class SiegeMeasure() : HudMeasure("siege of a city opens", 100, "ms")
{
    protected override bool IsInCity => true;

    protected override double Read(TestScreen screen)
    {
        var taken = Time(() =>
        {
            var siege = UIManager.Push<SiegeDialog>()!;
            screen.Until(() => siege.IsKnown, "the server has told of the city");
            screen.Rest();
        });
        Assert.True(screen.Shows("The city can be besieged"));
        return taken;
    }
}
