using System.Text.Json.Nodes;

namespace QMNet;

/// <summary>Which hero is played, and all of it as the server last sent it whole.</summary>
public sealed class HeroSession
{
    public string HeroId = "";
    public bool IsSuperHero;
    public string[]? BattleInfo;
    /// <summary>How its last battle ended; null when nobody here has seen that.</summary>
    public bool? HasWonLast;
    public JsonNode? PlayerJSON;
    /// <summary>Something was ordered since while nobody listened for what comes of it.</summary>
    public bool IsOutdated;

    private readonly Dictionary<Type, object> _memory = [];
    private string _remembered = "";

    /// <summary>
    /// What an area knows of this hero, however often the interface is made anew meanwhile. It begins empty, and ends when another
    /// hero enters.
    /// </summary>
    public T Recall<T>() where T : class, new()
    {
        if (_remembered != HeroId) _memory.Clear();
        _remembered = HeroId;
        if (!_memory.TryGetValue(typeof(T), out var known)) _memory[typeof(T)] = known = new T();
        return (T)known;
    }
}
