using System.Globalization;

namespace Containers;

/// <summary>Pictures of things, resources and currencies.</summary>
public interface IStuffFactory
{
    /// <summary>By the key that <see cref="Equipment.GetSpriteId"/> makes.</summary>
    PictureKey GetThingSprite(string id);
    /// <summary>There is a picture for it, or at least for its kind.</summary>
    bool KnowsThing(string id);
    /// <summary>Of the unit or resource that a task is about, or of its kind.</summary>
    PictureKey GetTaskImage(string taskType);
    /// <summary>By the place among all things; that of any thing for a place that is not there.</summary>
    PictureKey GetSprite(int k);
    bool TryGetClassImage(string id, out PictureKey image);
    /// <summary>The resource or thing known by this id, or none.</summary>
    PictureKey GetSprite(string? id);
    PictureKey GetCurrency(string id);
    /// <summary>The rarity in which the card of a thing or unit is framed.</summary>
    int GetRarity(int quality);
}

public sealed class StuffFactory(PictureNames pictures) : IStuffFactory
{
    private const string ThingGroup = "equipment";
    private const int HighestRarity = 4;

    private readonly ImagesContainer _things = new(pictures, ThingGroup), _currencies = new(pictures, "resources"),
        _classes = new(pictures, "classes"), _tasks = new(pictures, "tasks"), _units = new(pictures, "units");
    private readonly PictureKey[] _sprites = [.. pictures.Of(ThingGroup).Select(k => new PictureKey(k))];

    public PictureKey GetThingSprite(string id) => _things.Get(id);
    public bool KnowsThing(string id) => _things.KnowsKind(id);

    public PictureKey GetTaskImage(string taskType) =>
        _units.KnowsKind(taskType) ? _units.Get(taskType) : _currencies.KnowsKind(taskType) ? _currencies.Get(taskType) : _tasks.Get(taskType);

    public PictureKey GetSprite(int k) => k >= 0 && k < _sprites.Length ? _sprites[k] : _things.Get("*");
    public bool TryGetClassImage(string id, out PictureKey image) => _classes.TryGet(id, out image);

    public PictureKey GetSprite(string? id) =>
        _currencies.TryGet(id, out var image) ? image
        : _things.KnowsKind(id) ? _things.Get(id)
        : int.TryParse(id, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var k) ? GetSprite(k)
        : PictureKey.None;

    public PictureKey GetCurrency(string id) => _currencies.Get(id);
    public int GetRarity(int quality) => Math.Clamp(quality, 0, HighestRarity);
}
