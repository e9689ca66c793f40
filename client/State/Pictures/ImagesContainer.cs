namespace Containers;

/// <summary>
/// The pictures of one kind, by ids as the server or the code names them. The painter has something for every id, so a
/// key is never wrong; <see cref="TryGet"/> tells whether the picture is meant for this very one.
/// </summary>
public sealed class ImagesContainer(PictureNames pictures, string group)
{
    public PictureKey Get(string? key) => new($"{group}/{key}");

    public bool TryGet(string? key, out PictureKey image)
    {
        image = Get(key);
        return !string.IsNullOrEmpty(key) && pictures.Lists($"{group}/{key}");
    }

    /// <summary>There is a picture for it or for all of its kind, as "sword" for "sword-14".</summary>
    public bool KnowsKind(string? key) => !string.IsNullOrEmpty(key) && pictures.Knows($"{group}/{key}");
}
