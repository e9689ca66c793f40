using Autofac;
using Engine.Widgets;
using UI;
using UI.Clans;

namespace Tests.Bench;

/// <summary>The player reads what has happened in a clan, and does so far down in its past.</summary>
public abstract class HistoryMeasure(string what, double budget) : HudMeasure(what, budget, "ms")
{
    private const int Lines = 2000;
    /// <summary>Nobody but the history hears of it.</summary>
    private const string Happening = """{"$type":"ClanEvents.ThingMovedFromEliteToRegularStorage","heroName":"Ysolde","thingTemplateId":"head-crown"}""";

    protected sealed override double Read(TestScreen screen)
    {
        ClanMeasure.Join(screen);
        var view = Services.Resolve<ClanLogController>().View;
        screen.Until(() => view.Shown.Count > 0, "its past is there");
        while (view.Shown.Count < Lines) Push();
        UIManager.Push("clan_info_tab");
        screen.Rest();
        screen.Get<Toggle>("clan.history").Press();
        screen.Rest();
        screen.Get<ScrollView>("log.lines").Offset = 1000;
        screen.Rest();
        return Best.Of(20, () => Take(screen));
    }

    protected abstract double Take(TestScreen screen);

    protected static void Push() => Push(Happening);
}

/// <summary>Until the last line that is left is painted.</summary>
public sealed class HistoryFilter() : HistoryMeasure("a clan's history of 2,000 lines is filtered", 20)
{
    protected override double Take(TestScreen screen) => Time(() =>
    {
        screen.Get<Toggle>("clan.log.filter.storage").Press();
        screen.Rest();
    });
}

public sealed class HistoryLine() : HistoryMeasure("one more line in a history of 2,000", 1)
{
    protected override double Take(TestScreen screen)
    {
        var time = Time(Push);
        screen.Rest();
        return time;
    }
}
