using Practice.Doors;
using Practice.Saves;

namespace Practice.Lines;

/// <summary>Where the hero hears what happened to it.</summary>
internal sealed class EventBus(Store store, IHostApplicationLifetime life) : Node(store, life), IFeature
{
    public void Open(Entrance entrance) =>
        entrance.Socket($"/stream{Entrance.Hero}", (_, line) => Serve(line));
}
