using Practice.Lines;
using Practice.Saves;

namespace Practice.Clans;

/// <summary>Which clan holds which city.</summary>
internal sealed class Cityhalls : IService
{
    private readonly Store _store;
    private readonly EventBus _bus;
    private readonly ClanRoll _roll;
    private readonly Dictionary<string, Cityhall> _halls;

    public Cityhalls(Store store, EventBus bus, ClanRoll roll)
    {
        (_store, _bus, _roll, _halls) = (store, bus, roll, store.Shared.Of<Dictionary<string, Cityhall>>("cityhalls"));
        foreach (var plan in World.Read<Plan[]>("cityhalls.json"))
            _halls.TryAdd(plan.City, new() { OwnerId = plan.OwnerId, Storages = plan.Storages.ToDictionary(s => s.Key, s => s.Value.Lay()) });
    }

    public Cityhall At(string location, string city)
    {
        var id = $"{location}/{city}";
        if (!_halls.TryGetValue(id, out var hall)) _halls[id] = hall = new();
        return hall;
    }

    /// <summary>Null when nobody holds the city, or no more. Asking keeps nothing: there may be no such city.</summary>
    public Clan? OwnerOf(string location, string city) => _halls.TryGetValue($"{location}/{city}", out var hall) ? _roll.FindClan(hall.OwnerId) : null;

    /// <summary>Whoever holds the city has what lies in its hall, too.</summary>
    public void HandOver(string location, string city, Clan? owner)
    {
        At(location, city).OwnerId = owner?.Id ?? "";
        foreach (var line in _bus.Lines.ToArray()) line.Send("CityEvents.OwnerUpdated", new { locationId = location, cityId = city });
        _store.Touch();
    }

    private sealed record Plan(string City, string OwnerId, Dictionary<string, Stock> Storages);
}

internal sealed class Cityhall
{
    /// <summary>The clan that holds the city. Empty when nobody does.</summary>
    public string OwnerId { get; set; } = "";

    /// <summary>"storage" and "eliteStorage".</summary>
    public Dictionary<string, Vault> Storages { get; init; } = [];
}
