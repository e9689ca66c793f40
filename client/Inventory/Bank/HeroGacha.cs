using System.Text.Json.Nodes;
using QMNet;
using QMResources;

namespace Player;

/// <summary>A chest of the account that opens when its time has come.</summary>
/// <param name="waitTil">In UTC.</param>
/// <param name="chestId">The chest that can be bought instead of waiting; empty when there is none.</param>
public readonly record struct UserGacha(string id, DateTime waitTil, string chestId, ResourceValueTuple chestCost)
{
    public UserGacha(JsonNode? gacha) : this(gacha.Text("id"), TimeUtils.FromUnix(gacha.Long("waitTil")), gacha.Child("item").Text("id"),
        new(gacha.Child("item").Child("price").Text("resourceId"), gacha.Child("item").Child("price").Long("count"))) { }

    public UserGacha Update(JsonNode? gacha) => this with { waitTil = TimeUtils.FromUnix(gacha.Long("waitTil")) };
}

public interface IHeroGacha
{
    /// <summary>Null when the server has no chests for this account at all.</summary>
    IReadOnlyList<UserGacha>? Gachas { get; }
    void AddGacha(JsonNode? json);
    void RemoveGacha(JsonNode? json);
    void UpdateGacha(JsonNode? json);
    void SortGachas();
    /// <summary>Takes over what the server says of the account.</summary>
    void Reload();
}

public sealed class HeroGacha : IHeroGacha
{
    private List<UserGacha>? _gachas;

    public HeroGacha() => Reload();

    public void Reload()
    {
        _gachas = UserAPI.gachas == null ? null : [.. UserAPI.gachas.Select(g => new UserGacha(g))];
        SortGachas();
    }

    public IReadOnlyList<UserGacha>? Gachas => _gachas;

    public void AddGacha(JsonNode? json) => (_gachas ??= []).Add(new(json));

    public void RemoveGacha(JsonNode? json)
    {
        if (Find(json) is var i and >= 0) _gachas!.RemoveAt(i);
    }

    public void UpdateGacha(JsonNode? json)
    {
        if (Find(json) is var i and >= 0) _gachas![i] = _gachas[i].Update(json);
    }

    public void SortGachas() =>
        _gachas = _gachas?.OrderByDescending(g => g.chestCost.resId, StringComparer.Ordinal).ThenBy(g => g.chestCost.value).ToList();

    private int Find(JsonNode? json) => _gachas?.FindIndex(g => g.id == json.Text("id")) ?? -1;
}

public delegate void GachaEvent();

public interface IGachaController
{
    event GachaEvent? OnGachaStarted;
    event GachaEvent? OnGachaReady;
    event GachaEvent? OnGachaAdded;
    /// <summary>Asks the server for new chests; they come as events.</summary>
    void RequestGachas();
}

public sealed class GachaController : IGachaController, ICatchUp
{
    private readonly IHeroGacha _heroGacha;
    private readonly INotifier _notifier;
    private readonly MissedGains _gains;

    public GachaController(IEventManager em, IHeroGacha heroGacha, INotifier notifier, MissedGains gains)
    {
        (_heroGacha, _notifier, _gains) = (heroGacha, notifier, gains);
        em.AddPersistentHandler("UserEvents.GachaStarted", m =>
        {
            heroGacha.UpdateGacha(m.Child("gacha"));
            OnGachaStarted?.Invoke();
        });
        em.AddPersistentHandler("UserEvents.GachaReady", m =>
        {
            heroGacha.RemoveGacha(m); // this one names the chest itself, not in "gacha"
            OnGachaReady?.Invoke();
        });
        em.AddPersistentHandler("UserEvents.GachaAdded", m =>
        {
            heroGacha.AddGacha(m.Child("gacha"));
            OnGachaAdded?.Invoke();
        });
    }

    public event GachaEvent? OnGachaStarted;
    public event GachaEvent? OnGachaReady;
    public event GachaEvent? OnGachaAdded;

    /// <summary>One whose time has begun anew was opened, and nobody has seen yet what was in it.</summary>
    public void CatchUp(Action<bool> done)
    {
        var before = _heroGacha.Gachas ?? [];
        _heroGacha.Reload();
        if (before.Any(old => _heroGacha.Gachas?.Any(now => now.id == old.id && now.waitTil > old.waitTil) == true)) _gains.Tell("HeroEvents.ChestOpened");
        OnGachaAdded?.Invoke();
        done(true);
    }

    public void RequestGachas() => UserAPI.RefreshGacha(error => _notifier.Notify(SayFailure(error)));
}
