using Containers;
using ContentManagers;
using QMNet;

namespace QMResources;

/// <summary>The resources that the server knows, and behind them the two currencies of the account.</summary>
public interface IResourceManager
{
    bool IsTradeable(string resId);
    bool IsInitialized();
    /// <summary>Stands for every resource that is not in the catalogue.</summary>
    Resource DefaultResource { get; }
    void ParseResources(string data);
    PictureKey GetResourceImage(string id);
    /// <summary>The default resource comes out when there is none of this id.</summary>
    bool TryGetResource(string id, out Resource resource);
    Resource GetResource(string id);
    IReadOnlyList<Resource> Resources { get; }
}

public sealed class ResourceManager(IStuffFactory stuffFactory) : IResourceManager
{
    private Dictionary<string, Resource> _byId = [];

    public Resource DefaultResource { get; } = new("none", false, stuffFactory.GetCurrency("none"));
    public IReadOnlyList<Resource> Resources { get; private set; } = [];

    // Gold is what things are sold for, whatever the server's list says of it.
    public bool IsTradeable(string resId) => resId != "gold" && GetResource(resId).IsTradeable;
    public bool IsInitialized() => Resources.Count > 0;
    public PictureKey GetResourceImage(string id) => stuffFactory.GetCurrency(id);

    public void ParseResources(string data)
    {
        Resources =
        [
            .. CatalogueText.Parse(data).Items("resources").Select(r => Make(r.Text("id"), r.Bool("isTradeable"))),
            Make("crystal", false),
            Make("quillcoins", false),
        ];
        _byId = [];
        foreach (var resource in Resources) _byId.TryAdd(resource.Id, resource);
    }

    public bool TryGetResource(string id, out Resource resource)
    {
        var known = _byId.TryGetValue(id, out var found);
        resource = found ?? DefaultResource;
        return known;
    }

    public Resource GetResource(string id)
    {
        TryGetResource(id, out var resource);
        return resource;
    }

    private Resource Make(string id, bool isTradeable) => new(id, isTradeable, GetResourceImage(id));
}
