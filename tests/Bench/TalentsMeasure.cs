/*
 * Times how long the talents tab of the profile takes to open with 100 talents of one level each.
 * Read parses them into the talent manager of the UI scene, has the selector arrange them and
 * opens the window. Each of six rounds then goes back to the equipment tab and rests before the
 * clock starts.
 */
using System.Diagnostics;
using Autofac;
using Engine.Widgets;
using QM.SceneManagement;
using Skills;
using Tests.Hud;
using UI;
using UI.Profile;

namespace Tests.Bench;

/// <summary>From the click on the tab to the last card that is painted.</summary>
public sealed class TalentsOpening() : HudMeasure("talents of 100 kinds open in the profile", 100, "ms")
{
    protected override double Read(TestScreen screen)
    {
        var talents = Enumerable.Range(0, 100).Select(i =>
            $$$"""{"id":"bench{{{i}}}-1","groupId":"bench{{{i}}}","typeId":"skill","tag":"skill","level":1,"requirements":[],"price":{"resourceId":"gold","count":9}}""");
        Project.Current.Scenes.Find(SceneNames.UI)!.Scope.Resolve<ITalentManager>().ParseTree($$"""{"talents":[{{string.Join(',', talents)}}]}""");
        var profile = (FullProfile)UIManager.GetComponent("profile")!;
        profile.Talents.Selector.ArrangeTalents();
        profile.PushWindow();
        screen.Frames(Frames); // the bar of the first page comes to rest
        return Best.Of(6, () =>
        {
            screen.Get<Toggle>("profile.equipment").Press();
            Rest(screen);
            var start = Stopwatch.GetTimestamp();
            screen.Get<Toggle>("profile.talents").Press();
            Rest(screen);
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        });
    }

    private static void Rest(TestScreen screen)
    {
        // Frames run once before HasChanged is asked, so a press gets its turn first. There is no
        // time limit: something that moves for ever would keep the loop going.
        do screen.Frames(); while (screen.Screen.Desktop.HasChanged);
    }
}
