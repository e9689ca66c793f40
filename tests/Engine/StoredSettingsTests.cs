/*
 * Checks that settings and credentials survive on disk through new runs, shared use, damage and
 * files that cannot be opened or written. A second object on the same path plays the next run,
 * since it can know only what the first has stored. Each test works in a temporary folder of its
 * own, deleted afterwards.
 */
using Engine.Settings;

namespace Tests.Engine;

public sealed class StoredSettingsTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("quillmere-test-").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void The_next_run_finds_every_kind_of_value()
    {
        var settings = Open();
        settings.Set("volume", 0.1f);
        settings.Set("frames", -30);
        settings.Set("name", "Перо \"I\"\n");
        settings.Set("gone", "x");
        settings.Delete("gone", "never there");

        settings = Open();
        Assert.Equal((0.1f, -30), (settings.GetFloat("volume"), settings.GetInt("frames")));
        Assert.Equal(("Перо \"I\"\n", false), (settings.GetString("name"), settings.Has("gone")));
        // A value of another kind gives the fallback just as a missing one does.
        Assert.Equal((5, 0.5f), (settings.GetInt("name", 5), settings.GetFloat("gone", 0.5f)));
    }

    [Fact]
    public void Two_programs_share_the_file()
    {
        var (one, other) = (Open(), Open());
        // Makes both read the file while it is empty of values. The later writes then show that
        // neither overwrites the other's key with what it had read earlier.
        Assert.False(one.Has("a") || other.Has("a"));
        one.Set("a", 1);
        other.Set("b", 2);
        one.Set("a", 3);
        Assert.Equal((3, 2), (Open().GetInt("a"), Open().GetInt("b")));
    }

    /// <summary>
    /// An empty file, one cut short, a list instead of an object, and a key given twice all count
    /// as broken.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("{\n  \"volume\": 0.")]
    [InlineData("[1]")]
    [InlineData("{\"a\":1,\"a\":2}")]
    public void A_broken_file_is_kept_aside(string content)
    {
        File.WriteAllText(File_, content);
        var settings = Open();
        Assert.Equal(0.5f, settings.GetFloat("volume", 0.5f));
        Assert.Equal(content, File.ReadAllText(settings.BrokenFile!));
        settings.Set("volume", 1f);
        Assert.Equal(1, Open().GetFloat("volume"));
    }

    [Fact]
    public void An_account_outlives_its_broken_file_and_is_for_its_owner_only()
    {
        new Credentials(File_).Change(values => (values["UserId"], values["Token"]) = ("user-1", "secret"));
        // Looks at each file in the folder, so the spare copy is held to the same rule. Unix file
        // modes cannot be read on Windows.
        if (!OperatingSystem.IsWindows())
            foreach (var file in Directory.GetFiles(_folder)) Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file));

        // Twenty bytes cut the JSON off in the middle, so the values can only come from the copy.
        File.WriteAllBytes(File_, File.ReadAllBytes(File_)[..20]);
        var found = new Credentials(File_);
        Assert.Equal(("user-1", "secret"), (found.GetString("UserId"), found.GetString("Token")));
        Assert.True(File.Exists(found.BrokenFile));
    }

    [Theory, InlineData(false), InlineData(true)]
    public void An_account_is_stored_again_when_its_copy_is_of_no_use_either(bool areOccupied)
    {
        Assert.SkipWhen(areOccupied && OperatingSystem.IsWindows(), "Open files cannot be put aside there.");
        // FileMode.Create leaves both files empty, and so broken. They stay open in the occupied
        // case and are closed at once in the other.
        var files = new[] { File_, File_ + ".copy" }.Select(path => File.Open(path, FileMode.Create, FileAccess.ReadWrite, FileShare.None)).ToList();
        if (!areOccupied) files.ForEach(file => file.Dispose());
        var credentials = new Credentials(File_);
        Assert.False(credentials.Has("Token"));
        credentials.Set("Token", "secret");
        files.ForEach(file => file.Dispose());
        Assert.Equal("secret", new Credentials(File_).GetString("Token"));
        // One for the file and one for its copy.
        Assert.Equal(2, Directory.GetFiles(_folder, "*.broken-*").Length);
    }

    [Fact]
    public void Files_that_cannot_be_opened_keep_nobody_from_playing()
    {
        // Writes both files first, because Occupy opens existing ones only.
        new Credentials(File_).Set("a", 1);
        using FileStream file = Occupy(File_), spare = Occupy(File_ + ".copy");
        var settings = new Credentials(File_);
        // The stored value cannot be read while the files are held, so the run starts without it
        // and keeps the new one in memory.
        Assert.False(settings.Has("a"));
        settings.Set("a", 2);
        Assert.Equal(2, settings.GetInt("a"));

        static FileStream Occupy(string path) => File.Open(path, FileMode.Open, FileAccess.ReadWrite, FileShare.None);
    }

    [Fact]
    public void Without_a_place_to_write_the_run_keeps_its_values_until_there_is_one()
    {
        // A plain file stands where the folder should be, so nothing can be created below it.
        var place = Path.Combine(_folder, "place");
        File.WriteAllText(place, "");
        var (settings, failures) = (new Credentials(Path.Combine(place, "account.json")), 0);
        settings.WriteFailed += () => failures++;
        settings.Set("a", 1);
        settings.Set("b", 2);
        // Each Set reports one failure. The count is read before TryWrite is called, so that
        // attempt is not in it.
        Assert.Equal((1, 2, 2, false), (settings.GetInt("a"), settings.GetInt("b"), failures, settings.TryWrite()));

        File.Delete(place);
        // With the obstacle gone, Dispose writes what the earlier attempts could not.
        settings.Dispose();
        Assert.Equal((1, 2), (new Credentials(settings.Path).GetInt("a"), new Credentials(settings.Path).GetInt("b")));
    }

    /// <summary>
    /// The underscore keeps System.IO.File reachable by its plain name in this class.
    /// </summary>
    private string File_ => Path.Combine(_folder, "settings.json");
    private StoredSettings Open() => new(File_);
}
