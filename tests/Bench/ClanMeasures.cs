using Autofac;
using QMNet;
using UI;
using UI.Clans;

namespace Tests.Bench;

/// <summary>The hero leads a clan of three hundred.</summary>
public abstract class ClanMeasure(string what, double budget) : HudMeasure(what, budget, "ms")
{
    private const int Members = 300;

    protected sealed override double Read(TestScreen screen)
    {
        Join(screen);
        var clan = Services.Resolve<UserClanData>();
        for (var i = 0; clan.GetMembers().Count < Members; i++)
            Push($$"""{"$type":"ClanEvents.RequestAcceptedExEx","userId":"u{{i}}","heroId":"h{{i}}","name":"Hero {{i}}","level":7,"raceId":"elf","classId":"mage"}""");
        var taken = Take(screen);
        Assert.True(screen.Shows("Members: 300"));
        return taken;
    }

    protected abstract double Take(TestScreen screen);

    internal static void Join(TestScreen screen)
    {
        using var http = new HttpClient();
        _ = http.PostAsync($"http://{LoginAPI.PrimaryUrl}/practice/clan", new StringContent("join admin"));
        screen.Until(() => Services.Resolve<IClanContentAwaiter>().IsInitialized(), "the clan is there");
        screen.Until(() => screen.Shows("you lead it"), "the hero is welcomed");
        screen.Click("confirm.accept");
    }
}

/// <summary>From the answer of the server to the last part that is painted, with none of the rows made before.</summary>
public sealed class ClanOpening() : ClanMeasure("clan of 300 members opens", 100)
{
    protected override double Take(TestScreen screen) => Time(() =>
    {
        UIManager.GetComponent<ClanTabContent>()!.UpdateAllAccessableContent();
        UIManager.Push("clan_info_tab");
        screen.Rest();
    });
}

/// <summary>One rises or falls, one comes and one goes, while the player looks at them.</summary>
public sealed class ClanChange() : ClanMeasure("one change in an open clan of 300 members", 5)
{
    protected override double Take(TestScreen screen)
    {
        UIManager.Push("clan_info_tab");
        screen.Rest();
        return new[]
        {
            """{"$type":"ClanEvents.MemberUpdatedEx","heroId":"hero-ysolde","roleId":"vice"}""",
            """{"$type":"ClanEvents.RequestAcceptedExEx","heroId":"new","name":"New"}""",
            """{"$type":"ClanEvents.MemberRemovedEx","heroId":"new"}""",
        }.Max(message => Time(() => Push(message)));
    }
}
