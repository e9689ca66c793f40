namespace Engine.Sound;

/// <summary>A piece of music by its name; the score is read when it is first played.</summary>
public sealed class Track(string name, Func<Tune> read)
{
    private readonly Lazy<Tune> _tune = new(read);

    public string Name => name;
    public Tune Tune => _tune.Value;

    public static Track FromFile(string path) =>
        new(Path.GetFileNameWithoutExtension(path), () => Score.Read(Path.GetFileName(path), File.ReadAllText(path)).Tune());
}
