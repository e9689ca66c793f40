using Engine;
using QMNet.Analytics;
using Quillmere.Shell;

namespace Tests.Net;

public class AnalyticsTests
{
    [Theory]
    [InlineData("master.game.example", 2)]
    [InlineData("127.0.0.1:1", 0)]
    public void Only_the_main_server_has_its_players_counted(string server, int lines)
    {
        using var project = new TestProject(server: server);
        AnalyticsEventManager.Instance?.SendEvent(AnalyticEvent.LevelUpped, new(7));
        AnalyticsEventManager.Instance?.SendEvent(AnalyticEvent.HeroData, new(ParamsObj: new Dictionary<string, object> { ["race"] = "эльф" }));
        var file = Path.Combine(project.Folder, "events.jsonl");
        Assert.Equal(lines, File.Exists(file) ? File.ReadAllLines(file).Length : 0);
    }

    [Fact]
    public void Exceptions_and_earlier_crashes_are_reported_in_order_and_without_tokens()
    {
        using var project = new TestProject(server: "master.game.example");
        var crash = Path.Combine(project.Folder, "crash-1.txt");
        File.WriteAllText(crash, "an early end");
        Project.Current.Scenes.Lasting.Add("reports").Add<CathBugs>();
        project.Until(() => !File.Exists(crash), "the old crash is reported");
        Log.Exception(new InvalidOperationException("the former (wss://host/ws/battle?sign=a&token=secret) failed"));
        Log.Exception(new InvalidOperationException("the latter failed"));
        // Those of the tests that run beside this one are reported too.
        string[] Reports() => [.. File.ReadAllLines(Path.Combine(project.Folder, "events.jsonl"))
            .Where(l => l.Contains("ReportError") && (l.Contains("an early end") || l.Contains("the former (") || l.Contains("the latter failed")))];
        project.Until(() => Reports().Length >= 3, "the exceptions are reported");
        Assert.Collection(Reports(),
            old => Assert.Contains("Time: ", old),
            first => Assert.True(first.Contains("/ws/battle") && first.Contains("failed") && !first.Contains("secret")),
            second => Assert.Contains("the latter", second));
    }
}
