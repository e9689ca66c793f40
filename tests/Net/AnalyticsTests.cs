/*
 * Checks how analytics events leave the game: for which server they are counted, how two services
 * rename them, and how exceptions and old crash files turn into them. Two tests run inside a
 * TestProject and read the lines of events.jsonl in its folder. The third builds its own
 * AnalyticsEventManager over two services that share one Calls recorder. The recorder turns a call
 * into one line of text, so service, name, values and order are compared together.
 */
using Engine;
using QMNet.Analytics;
using Quillmere.Shell;

namespace Tests.Net;

public class AnalyticsTests
{
    [Theory]
    [InlineData("master.game.example", 5)]
    [InlineData("127.0.0.1:1", 0)]
    public void Only_the_main_server_has_its_players_counted(string server, int lines)
    {
        using var project = new TestProject(server: server);
        // Both events are sent before Init and must still be written once it has run. For the
        // other server either a null Instance or a missing file leads to the expected 0.
        AnalyticsEventManager.Instance?.SendEvent(AnalyticEvent.LevelUpped, new(7));
        AnalyticsEventManager.Instance?.SendEvent(AnalyticEvent.HeroData, new(ParamsObj: new Dictionary<string, object>
        {
            ["heroId"] = "h", ["nameHero"] = "Эльга", ["userId"] = "u", ["race"] = "эльф",
        }));
        AnalyticsEventManager.Instance?.Init();
        var file = Path.Combine(project.Folder, "events.jsonl");
        Assert.Equal(lines, File.Exists(file) ? File.ReadAllLines(file).Length : 0);
    }

    [Fact]
    public void Each_service_calls_events_what_it_likes_and_a_wrong_one_harms_nobody()
    {
        var calls = new Calls();
        var manager = new AnalyticsEventManager([new AnalyticDevToDev(calls), new AnalyticYandexAppMetrica(calls)]);
        manager.SendEvent(AnalyticEvent.CloseLoading, With(3, ("time", 1.5)));
        manager.SendEvent(AnalyticEvent.OpenLoading, new(2));
        // DevToDev takes the amount from the number, 5, and the currency from "name". AppMetrica
        // gets nothing for this event, nor for the two loading events above.
        manager.SendEvent(AnalyticEvent.CurrencyAccrual, With(5, ("name", "gold"), ("type", "found")));
        // DevToDev gets the first 255 of these 300 characters, AppMetrica all 300.
        manager.SendEvent(AnalyticEvent.ReportError, With(0, ("condition", new string('x', 300)), ("stackTrace", "at")));
        // Nobody has told how long it took: one service stumbles, the other gets what there is.
        manager.SendEvent(AnalyticEvent.CreateHero, With(0, ("other", 1)));
        // Without any values neither service reports the error: the six lines expected below hold
        // none for this call, and nothing may be thrown.
        manager.SendEvent(AnalyticEvent.ReportError, new());
        Assert.Equal(
        [
            "devtodev QM2.CloseScreenBeforeBattle Time=1.5", "devtodev QM2.OpenScreenBeforeBattle ",
            "devtodev CurrencyAccrual amount=5,currency=gold,kind=purchased",
            $"devtodev QM2.Error NameError={new string('x', 255)},stackTrace=at", $"AppMetrica ReportError condition={new string('x', 300)},stackTrace=at",
            "AppMetrica CreateHero other=1",
        ], calls.All);

        // The battle is told in three parts, with all its armies.
        calls.All.Clear();
        // Every value is its own key, so a field filled from the wrong key would show in the text:
        // BattleId=battleId proves both the new name and the source.
        string[] values = ["battleId", "strengthHero", "staminaHero", "intellectHero", "resistanceHero", "strengthMob", "staminaMob", "intellectMob",
            "resistanceMob", "usignAutoBattle", "timeBattleFromStrategicMap", "typeBattle", "resultBattle", "templateEnemy", "lossHeroLeadership",
            "(str+sta+int+res)/lvl_Mob", "SpentMagicPlayer", "SpentMagicEnemy", "LevelPlayer", "LevelEnemy", "Ratio_Army_%_elf"];
        manager.SendEvent(AnalyticEvent.FinishBattle, With(0, [.. values.Select(name => (name, (object)name))]));
        Assert.Equal(3, calls.All.Count);
        Assert.EndsWith("LevelPlayer=LevelPlayer,LevelEnemy=LevelEnemy,BattleId=battleId,Ratio_Army_%_elf=Ratio_Army_%_elf", calls.All[2]);
    }

    [Fact]
    public void Exceptions_and_earlier_crashes_are_reported_in_order_and_without_tokens()
    {
        using var project = new TestProject(server: "master.game.example");
        var crash = Path.Combine(project.Folder, "crash-1.txt");
        // The crash file must lie there before CathBugs starts. Its disappearance is the sign that
        // it was reported, and keeps the old crash ahead of the two exceptions below.
        File.WriteAllText(crash, "an early end");
        Project.Current.Scenes.Lasting.Add("reports").Add<CathBugs>();
        project.Until(() => !File.Exists(crash), "the old crash is reported");
        Log.Exception(new InvalidOperationException("the former (wss://host/ws/battle?sign=a&token=secret) failed"));
        Log.Exception(new InvalidOperationException("the latter failed"));
        // Those of the tests that run beside this one are reported too.
        string[] Reports() => [.. File.ReadAllLines(Path.Combine(project.Folder, "events.jsonl"))
            .Where(l => l.Contains("QM2.Error") && (l.Contains("an early end") || l.Contains("the former (") || l.Contains("the latter failed")))];
        // At least three are awaited, but Assert.Collection then demands exactly three in this
        // order, so a doubled report fails as well.
        project.Until(() => Reports().Length >= 3, "the exceptions are reported");
        Assert.Collection(Reports(),
            old => Assert.Contains("Time: ", old),
            first => Assert.True(first.Contains("/ws/battle") && first.Contains("failed") && !first.Contains("secret")),
            second => Assert.Contains("the latter", second));
    }

    /// <summary>
    /// A key given twice makes ToDictionary throw.
    /// </summary>
    private static AnalyticData With(int number, params (string, object)[] values) => new(number, values.ToDictionary());

    private sealed class Calls : IAnalyticsReceiver
    {
        public List<string> All { get; } = [];

        /// <summary>
        /// Invariant formatting keeps 1.5 from becoming "1,5" on a machine with another culture.
        /// Values are joined in the order they are enumerated, which the expected texts rely on.
        /// </summary>
        public void Receive(string service, string call, IReadOnlyDictionary<string, object> values) =>
            All.Add($"{service} {call} {string.Join(',', values.Select(v => FormattableString.Invariant($"{v.Key}={v.Value}")))}");
    }
}
