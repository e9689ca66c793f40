using System.Text.Json.Nodes;
using QMNet;

namespace StartedScreen;

/// <summary>The races and their classes. Empty until the server has told them.</summary>
public interface IRaceToClassMap
{
    /// <summary>Asks the server. May be called again while nothing has come.</summary>
    void Init(IErrorHandler errorHandler);
    string[] GetClasses(string race);
    /// <summary>In the order in which they are shown.</summary>
    IEnumerable<RaceData> GetRaces();
    /// <summary><see cref="RaceData.Unknown"/> for a race that is not there.</summary>
    RaceData GetRace(string raceId);
}

public sealed class RaceToClassMap : IRaceToClassMap, IDisposable
{
    private readonly OrderedDictionary<string, RaceData> _raceMap = [];
    private bool _isOver;

    /// <summary>An answer that comes when the start screen has gone concerns nobody.</summary>
    public void Init(IErrorHandler errorHandler) => ContentAPI.RequestRaces(ParseData, error =>
    {
        if (!_isOver) errorHandler.HandleError(error);
    });

    public void ParseData(IReadOnlyList<JsonNode?> races)
    {
        foreach (var race in races.Select(race => new RaceData(race))) _raceMap[race.RaceId] = race;
    }

    public string[] GetClasses(string race) => GetRace(race).Classes;
    public IEnumerable<RaceData> GetRaces() => _raceMap.Values;
    public RaceData GetRace(string raceId) => _raceMap.TryGetValue(raceId, out var race) ? race : RaceData.Unknown;

    public void Dispose() => _isOver = true;
}
