using Practice.Doors;

namespace Practice;

/// <summary>
/// Shelves that clients look into as soon as they enter, and on which nothing lies yet. A feature that fills one takes
/// it off this list.
/// </summary>
internal sealed class StillEmpty : IFeature
{
    public void Open(Entrance entrance)
    {
        entrance.Get($"{Entrance.Hero}/chats", _ => new { groups = Array.Empty<object>() });
        entrance.Get($"{Entrance.Hero}/relations", _ => new { blacklist = Array.Empty<object>(), favorites = Array.Empty<object>() });
        entrance.Get("/chats/{chat}", _ => new { messages = Array.Empty<object>() });
    }
}
