namespace Containers;

/// <summary>Names a picture that the painter knows, as "units/goblin". The state only passes it on and never draws.</summary>
public readonly record struct PictureKey(string? Name)
{
    public static readonly PictureKey None = default;

    public override string ToString() => Name ?? "";
}
