using Containers;

namespace QMResources;

/// <summary>Something counted that is no thing: gold, materials, substances, the two currencies.</summary>
public sealed record Resource(string Id, bool IsTradeable, PictureKey Image)
{
    public string Name => Equipment.GetTagName(Id);

    /// <summary>Its picture inside a text; kits share one, and so do substances.</summary>
    public string SpriteId { get; } = Id.Contains("kit") ? "kit" : Id.Contains("substance") ? "substance" : Id;
}
