using System.Diagnostics;
using Autofac;
using Engine.Widgets;
using Player;
using Skills;
using UI;
using UI.Profile;

namespace Tests.Bench;

/// <summary>From the click on the tab to the last card that is painted.</summary>
/// <param name="page">As its tab is named.</param>
public abstract class PageOpening(string what, string page) : HudMeasure($"{what} in the profile", 100, "ms")
{
    /// <summary>Gives the page much to show.</summary>
    protected abstract void Fill(FullProfile profile, ILifetimeScope services);

    protected sealed override double Read(TestScreen screen)
    {
        var profile = (FullProfile)UIManager.GetComponent("profile")!;
        Fill(profile, Services);
        profile.PushWindow();
        screen.Frames(Frames); // the bar of the first page comes to rest
        return Best.Of(6, () =>
        {
            screen.Get<Toggle>("profile.equipment").Press();
            screen.Rest();
            var start = Stopwatch.GetTimestamp();
            screen.Get<Toggle>($"profile.{page}").Press();
            screen.Rest();
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        });
    }
}

public sealed class BagOpening() : PageOpening("bag with 200 things opens", "bag")
{
    protected override void Fill(FullProfile profile, ILifetimeScope services)
    {
        for (var i = 0; i < 200; i++)
        {
            var thing = new Equipment($"bench{i}", Equipment.Slot.Head, "head-owl", new("equipment/head"), i % 30 + 1, 0, i % 5 + 1) { Durability = 100 };
            services.Resolve<IHeroBag>().PutStuffIntoBag(thing);
            profile.Bag.ThingAdded(thing);
        }
    }
}

public sealed class TalentsOpening() : PageOpening("talents of 100 kinds open", "talents")
{
    protected override void Fill(FullProfile profile, ILifetimeScope services) => Teach(profile, services);

    /// <summary>There are a hundred things to learn.</summary>
    internal static void Teach(FullProfile profile, ILifetimeScope services)
    {
        var talents = Enumerable.Range(0, 100).Select(i =>
            $$$"""{"id":"bench{{{i}}}-1","groupId":"bench{{{i}}}","typeId":"skill","tag":"skill","level":1,"requirements":[],"price":{"resourceId":"gold","count":9}}""");
        services.Resolve<ITalentManager>().ParseTree($$"""{"talents":[{{string.Join(',', talents)}}]}""");
        profile.Talents.Selector.ArrangeTalents();
    }
}

/// <summary>The hero has earned or spent something while the player looks at the talents.</summary>
public sealed class TalentsFollowing() : HudMeasure("pushed resource with 100 talents in sight", 2, "ms")
{
    protected override double Read(TestScreen screen)
    {
        var profile = (FullProfile)UIManager.GetComponent("profile")!;
        TalentsOpening.Teach(profile, Services);
        UIManager.Push<UI.Talents.TalentsDialog>();
        screen.Frames(30);
        var (resources, gold) = (Services.Resolve<IHeroResources>(), 0);
        return Best.Of(20, () =>
        {
            // By turns all can be paid, and none.
            resources.UpdateResource("gold", (gold = 100 - gold) - resources.GetResourceCount("gold"));
            var start = Stopwatch.GetTimestamp();
            profile.Talents.Selector.TalentUpdated();
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        });
    }
}
