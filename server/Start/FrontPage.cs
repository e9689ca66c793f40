using Practice.Doors;

namespace Practice.Start;

/// <summary>What a client asks before anybody has signed in: versions, news and the server's own words.</summary>
internal sealed class FrontPage : IFeature
{
    public void Open(Entrance entrance)
    {
        entrance.Open("GET", "/clientver", _ => new { client = new { compatible = "1.0", current = "1.0" } });
        entrance.Open("GET", "/news/{language}", call => new { revision = "1", text = World.Text($"news-{Language(call)}.txt").Trim() });
        entrance.Open("GET", "/lang/{language}", call => string.Join('\n', World.Names("", $"{Language(call)}.strings").Select(World.Text)));
    }

    private static string Language(Call call) => call.Route("language") == "ru" ? "ru" : "en";
}
