using Practice.Controls;
using Practice.Doors;
using Practice.Lines;
using Practice.Saves;

namespace Practice.Map;

/// <summary>The line over which heroes see the map around them. It speaks when asked: a client that has just connected cannot listen yet.</summary>
internal sealed class MapNode(Store store, IHostApplicationLifetime life, Faults faults) : Node(store, life), IFeature
{
    public void Open(Entrance entrance)
    {
        entrance.Open("GET", "/lookup/reflection", _ => new { nodeId = "map-1" });
        entrance.Socket("/ws/reflection", (_, line) => Serve(line));
    }

    protected override bool TakesPlain(Line line, string text)
    {
        if (text != "ping") return false;
        if (!faults.IsSilent) line.Send("pong");
        return true;
    }
}
