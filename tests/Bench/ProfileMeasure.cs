using System.Diagnostics;
using Autofac;
using Engine.Widgets;
using Player;
using QM.SceneManagement;
using Tests.Hud;
using UI;
using UI.Profile;

namespace Tests.Bench;

/// <summary>From the click on the tab to the last card that is painted.</summary>
public sealed class BagOpening() : HudMeasure("bag with 200 things opens in the profile", 100, "ms")
{
    protected override double Read(TestScreen screen)
    {
        var services = Project.Current.Scenes.Find(SceneNames.UI)!.Scope;
        var profile = (FullProfile)UIManager.GetComponent("profile")!;
        for (var i = 0; i < 200; i++)
        {
            var thing = new Equipment($"bench{i}", Equipment.Slot.Head, "head-owl", new("equipment/head"), i % 30 + 1, 0, i % 5 + 1) { Durability = 100 };
            services.Resolve<IHeroBag>().PutStuffIntoBag(thing);
            profile.Bag.ThingAdded(thing);
        }
        profile.PushWindow();
        screen.Frames(Frames); // the bar of the first page comes to rest
        return Best.Of(6, () =>
        {
            screen.Get<Toggle>("profile.equipment").Press();
            Rest(screen);
            var start = Stopwatch.GetTimestamp();
            screen.Get<Toggle>("profile.bag").Press();
            Rest(screen);
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        });
    }

    private static void Rest(TestScreen screen)
    {
        do screen.Frames(); while (screen.Screen.Desktop.HasChanged);
    }
}
