namespace Tests.Server;

/// <summary>Where a server keeps its world while a test restarts it. At first there is none, nor its folder.</summary>
internal sealed class WorldFile : IDisposable
{
    private readonly string _path = Path.Combine(Path.GetTempPath(), $"{Guid.NewGuid():N}", "world.json");

    public static implicit operator string(WorldFile file) => file._path;

    public void Dispose()
    {
        if (Path.GetDirectoryName(_path) is { } folder && Directory.Exists(folder)) Directory.Delete(folder, recursive: true);
    }
}
