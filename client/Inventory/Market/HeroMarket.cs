/*
 * Keeps the hero's own offers and turns pushed messages into changes of that list. HeroMarket is
 * the store, keyed by lot id; MarketController writes to it and then raises the matching event, so
 * a listener that reads the store finds the new state. Init fills it from a full answer without
 * events, while CatchUp compares such an answer with what is held and reports just the
 * differences.
 */
using System.Diagnostics.CodeAnalysis;
using Containers;
using QMNet;
using QMResources;

namespace Player;

/// <summary>The hero's own offers on all markets.</summary>
public sealed class HeroMarket
{
    /// <summary>
    /// Keeps the lots in the order they were added; storing a known id again replaces the lot in
    /// its old place.
    /// </summary>
    private readonly OrderedDictionary<string, LotInfo> _lots = [];

    public IReadOnlyDictionary<string, LotInfo> Lots => _lots;

    /// <summary>
    /// Nothing is cleared first, so lots pushed before the answer stay, and one that is in both is
    /// replaced, not doubled.
    /// </summary>
    public void Init(IEnumerable<LotInfo> lots)
    {
        foreach (var lot in lots) Add(lot);
    }

    public void Add(LotInfo lot) => _lots[lot.Id] = lot;
    public bool Remove(string lotId) => _lots.Remove(lotId);
    public bool TryGetLot(string lotId, [NotNullWhen(true)] out LotInfo? lot) => _lots.TryGetValue(lotId, out lot);
    public bool Contains(string lotId) => _lots.ContainsKey(lotId);
    /// <summary>
    /// An id that is not held counts as not expired.
    /// </summary>
    public bool HasLotExpired(string lotId) => TryGetLot(lotId, out var lot) && lot.IsExpired;
}

public delegate void MarketEvent(LotInfo lot);

public interface IMarketController
{
    event MarketEvent? OnLotOffered;
    event MarketEvent? OnLotSold;
    event MarketEvent? OnLotCancelled;
}

public sealed class MarketController : IMarketController, ICatchUp
{
    private readonly HeroMarket _heroMarket;
    private readonly IStuffFactory _stuffFactory;
    private readonly IResourceManager _resourceManager;

    public MarketController(IEventManager em, HeroMarket heroMarket, IStuffFactory stuffFactory, IResourceManager resourceManager)
    {
        (_heroMarket, _stuffFactory, _resourceManager) = (heroMarket, stuffFactory, resourceManager);
        On("HeroEvents.LotWasOffered", lot =>
        {
            heroMarket.Add(lot);
            OnLotOffered?.Invoke(lot);
        });
        On("HeroEvents.LotWasSold", lot =>
        {
            // Removing an id that is no longer held does nothing, and the event is raised all the
            // same.
            heroMarket.Remove(lot.Id);
            OnLotSold?.Invoke(lot);
        });
        On("HeroEvents.LotWasCancelled", lot =>
        {
            heroMarket.Remove(lot.Id);
            OnLotCancelled?.Invoke(lot);
        });

        // Pushed lots have their own key names, so they are read with HeroLotParser before a
        // handler sees them.
        void On(string name, Action<LotInfo> handler) =>
            em.AddPersistentHandler(name, m => handler(MarketAPI.HeroLotParser(m.Child("lot"), resourceManager, stuffFactory)));
    }

    public event MarketEvent? OnLotOffered;
    public event MarketEvent? OnLotSold;
    public event MarketEvent? OnLotCancelled;

    /// <summary>Whether an offer that is gone was sold or called off nobody can tell any more.</summary>
    public void CatchUp(Action<bool> done) => MarketAPI.RequestAllHeroLots(lots =>
    {
        // ToArray finishes the query before Remove changes the dictionary it reads. If A and B are
        // held and the answer has B and C, A is reported as cancelled, then C as offered, and B
        // raises nothing.
        foreach (var gone in _heroMarket.Lots.Values.ExceptBy(lots.Select(lot => lot.Id), lot => lot.Id).ToArray())
        {
            _heroMarket.Remove(gone.Id);
            OnLotCancelled?.Invoke(gone);
        }
        foreach (var lot in lots.Where(lot => !_heroMarket.Contains(lot.Id)).ToArray())
        {
            _heroMarket.Add(lot);
            OnLotOffered?.Invoke(lot);
        }
        // Comes after the events, so the caller goes on with the list up to date. A failed request
        // gives false and leaves the list as it was.
        done(true);
    }, _ => done(false), _resourceManager, _stuffFactory);
}
