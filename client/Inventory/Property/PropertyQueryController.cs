using Containers;
using Player;
using QMResources;
using UI;

namespace Property;

/// <summary>A line of what was found: the name of a place, or some of the cards that lie there.</summary>
/// <param name="Cards">None under a name.</param>
public sealed record SearchRow(string StorageId, IReadOnlyList<SellableItem> Cards);

/// <summary>Finds things and resources wherever they are. It remembers how far the player has come, to lead him there again.</summary>
public sealed class PropertyQueryController(HeroStorage heroStorage, IHeroBag heroBag, HeroMarket heroMarket, IHeroResources heroResources,
    IStuffFactory stuffFactory, IResourceManager resourceManager, IWarningMessage warningMessage)
{
    public const int Columns = 7;

    private Func<IEnumerable<QueryResult>>? _lastSearch;

    public event Action? Changed;

    public bool IsForResources { get; private set; }
    /// <summary>Null while the player still says what he looks for.</summary>
    public IReadOnlyList<SearchRow>? Results { get; private set; }
    public IEnumerable<Resource> Resources => resourceManager.Resources.Where(resource => resource is { IsTradeable: true, Id: not ("crystal" or "qc") });

    /// <summary>Once more what was found last, as it is now; what has been used up is asked for anew.</summary>
    public void Search()
    {
        if (_lastSearch == null || !TryToShow(_lastSearch)) Prepare(IsForResources);
    }

    public void Prepare(bool isForResources)
    {
        (IsForResources, Results, _lastSearch) = (isForResources, null, null);
        Changed?.Invoke();
    }

    public void StartItemsSearch(ItemQuery query) => Start(() => heroStorage.Query(heroBag, heroMarket, query, stuffFactory));
    public void StartResourcesSearch(ResourceQuery query) => Start(() => heroStorage.Query(heroResources, heroMarket, query, resourceManager));

    private void Start(Func<IEnumerable<QueryResult>> search)
    {
        if (TryToShow(search)) _lastSearch = search;
        else warningMessage.Show(Say("property.search.empty"));
    }

    private bool TryToShow(Func<IEnumerable<QueryResult>> search)
    {
        var rows = search().GroupBy(result => result.StorageId)
            .SelectMany(place => place.Select(MakeCard).Chunk(Columns).Select(cards => new SearchRow(place.Key, cards)).Prepend(new(place.Key, []))).ToArray();
        if (rows.Length == 0) return false;
        Results = rows;
        Changed?.Invoke();
        return true;
    }

    private static SellableItem MakeCard(QueryResult result)
    {
        var kind = result.Item is ResourceItem ? CardKind.Resource : result.IsInMarket ? CardKind.Block : result.IsInCrafting ? CardKind.Craft : CardKind.Thing;
        return new(kind, result.Id, result.Item)
        {
            Mark = result.IsLotExpired ? ItemStorageWithBlock.Expired : result.IsInMarket ? ItemStorageWithBlock.OnMarket
                : result.IsInCrafting ? ItemStorageWithBlock.InCraft : null,
        };
    }
}
