using Containers;
using Engine;
using QMResources;

/// <summary>One view of things and resources for all that is shown as a card.</summary>
public interface IItem
{
    string Id { get; }
    string Name { get; }
    /// <summary><see cref="Equipment.Slot.Bag"/> for every resource.</summary>
    Equipment.Slot Slot { get; }
    /// <summary>A thing's level, which cannot be set, or a resource's amount.</summary>
    long Value { get; set; }
    string TemplateId { get; }
}

public sealed class EquipmentItem(Equipment item) : IItem
{
    public Equipment item { get; set; } = item;
    public string Id => item.Id;
    public string Name => item.template.Name;
    public Equipment.Slot Slot => item.slot;
    public long Value { get => item.Level; set { } }
    public string TemplateId => item.TemplateId;
}

public sealed class ResourceItem(Resource res, long value) : IItem
{
    /// <summary>A resource that the catalogue lacks takes the looks of its default one.</summary>
    public ResourceItem(string id, long value, IResourceManager resourceManager) : this(Find(id, resourceManager), value) { }
    public ResourceItem(ResourceValueTuple amount, IResourceManager resourceManager) : this(resourceManager.GetResource(amount.resId), amount.value) { }

    public Resource Item => res;
    public string Id => res.Id;
    public PictureKey Image => res.Image;
    public string Name => res.Name;
    public string Info => res.Name;
    public Equipment.Slot Slot => Equipment.Slot.Bag;
    public long Value { get; set; } = value;
    public string TemplateId => res.Id;
    public int RarityImageId => 0;
    public int Quality => 0;

    private static Resource Find(string id, IResourceManager resourceManager)
    {
        if (!resourceManager.TryGetResource(id, out var resource)) Log.Info($"unknown resource {id}");
        return resource;
    }
}
