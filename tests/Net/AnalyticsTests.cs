using QMNet.Analytics;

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
}
