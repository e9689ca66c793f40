namespace Tests.Server;

/// <summary>Where a server keeps its world while a test restarts it. At first there is none.</summary>
internal sealed class WorldFile : IDisposable
{
    private readonly string _path = Path.Combine(Path.GetTempPath(), $"{Guid.NewGuid():N}.json");

    public static implicit operator string(WorldFile file) => file._path;

    public void Dispose()
    {
        File.Delete(_path);
        File.Delete($"{_path}.lock");
    }
}
