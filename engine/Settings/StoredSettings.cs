using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Engine.Settings;

/// <summary>
/// Values that this device keeps between runs, each written at once. Programs that run beside each other may share the
/// file: a write keeps what the others have written since.
/// </summary>
public class StoredSettings(string path) : IDisposable
{
    private const int LongestTurn = 1000;
    private static readonly JsonSerializerOptions Readable = new() { WriteIndented = true };
    private static readonly NamedWaitHandleOptions AmongPrograms = new() { CurrentUserOnly = true, CurrentSessionOnly = false };
    private readonly Lock _lock = new();
    private readonly string _turns = "settings-" + Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(System.IO.Path.GetFullPath(path))));
    /// <summary>Null for what was deleted. Kept until written, so that a full disk loses nothing before the end of the run.</summary>
    private readonly Dictionary<string, JsonValue?> _unwritten = [];
    private JsonObject? _values;

    /// <summary>Where the file was put that could not be read, when there was one in this run.</summary>
    public string? BrokenFile { get; private set; }

    /// <summary>What is stored so far lives in this run only: the disk is full, or the folder closed to us.</summary>
    public event Action? WriteFailed;

    public string Path { get; } = path;

    public bool Has(string key) => Find(key) != null;
    public string GetString(string key, string otherwise = "") => Find(key) is { } value ? value.ToString() : otherwise;
    public int GetInt(string key, int otherwise = 0) => (int)Math.Clamp(GetNumber(key, otherwise), int.MinValue, int.MaxValue);
    public float GetFloat(string key, float otherwise = 0) => (float)GetNumber(key, otherwise);

    public void Set(string key, string value) => Write((key, JsonValue.Create(value)));
    public void Set(string key, int value) => Write((key, JsonValue.Create(value)));
    public void Set(string key, float value) => Write((key, JsonValue.Create(float.IsFinite(value) ? value : 0)));
    public void Delete(params IEnumerable<string> keys) => Write([.. keys.Select(key => (key, (JsonValue?)null))]);

    /// <summary>All of them or, when the program dies meanwhile, none.</summary>
    public void Set(params IEnumerable<(string Key, string Value)> values) => Write([.. values.Select(v => (v.Key, (JsonValue?)JsonValue.Create(v.Value)))]);

    /// <summary>
    /// No other program writes to the file meanwhile: for whoever decides by what is stored what to store. A program that takes too
    /// long is not waited for.
    /// </summary>
    public T Alone<T>(Func<T> act)
    {
        lock (_lock)
        {
            using var turn = Queue();
            var isOurs = false;
            try
            {
                try { isOurs = turn?.WaitOne(LongestTurn) == true; }
                catch (AbandonedMutexException) { isOurs = true; } // who had it has died, and left a whole file
                return act();
            }
            finally
            {
                if (isOurs) turn!.ReleaseMutex();
            }
        }
    }

    /// <summary>Sees what others have written since the last write.</summary>
    public void Refresh()
    {
        lock (_lock) Write([], isFirst: false);
    }

    /// <summary>Tries once more to write what could not be written. False when it still cannot.</summary>
    public bool TryWrite()
    {
        return Alone(() => _unwritten.Count == 0 || Write([], isFirst: false));
    }

    /// <summary>The last chance.</summary>
    public void Dispose()
    {
        TryWrite();
        GC.SuppressFinalize(this);
    }

    protected virtual byte[]? Read() => File.Exists(Path) ? File.ReadAllBytes(Path) : null;
    protected virtual void Write(byte[] content) => WholeFile.Write(Path, content);

    /// <summary>What to go on with in place of a broken file.</summary>
    protected virtual byte[]? ReadSpare() => null;

    private double GetNumber(string key, double otherwise) =>
        double.TryParse(Find(key)?.ToString(), NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : otherwise;

    private JsonNode? Find(string key)
    {
        lock (_lock) return (_values ??= Load())[key];
    }

    private void Write(params (string Key, JsonValue? Value)[] changes)
    {
        if (!Alone(() => Write(changes, isFirst: true))) WriteFailed?.Invoke();
    }

    private bool Write((string Key, JsonValue? Value)[] changes, bool isFirst)
    {
        foreach (var (key, value) in changes) _unwritten[key] = value;
        _values = Load();
        if (_unwritten.All(u => JsonNode.DeepEquals(_values[u.Key], u.Value)))
        {
            _unwritten.Clear();
            return true;
        }
        foreach (var (key, value) in _unwritten)
            if (value == null) _values.Remove(key);
            else _values[key] = value.DeepClone();
        try
        {
            Write(JsonSerializer.SerializeToUtf8Bytes(_values, Readable));
            _unwritten.Clear();
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            if (isFirst) Log.Exception(error);
            return false;
        }
    }

    private Mutex? Queue()
    {
        try { return new(_turns, AmongPrograms); }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or WaitHandleCannotBeOpenedException)
        {
            Log.Exception(error);
            return null;
        }
    }

    private JsonObject Load()
    {
        var (content, isRead) = Try(Read);
        if (!isRead && _values != null) return _values;
        if (isRead && content == null) return [];
        if (Parse(content) is { } values) return values;
        PutAside();
        return Parse(Try(ReadSpare).Content) ?? [];
    }

    private static (byte[]? Content, bool IsRead) Try(Func<byte[]?> read)
    {
        try { return (read(), true); }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Exception(error);
            return (null, false);
        }
    }

    private static JsonObject? Parse(byte[]? content)
    {
        try
        {
            // Values are read one by one later; a key written twice by hand must show now.
            return content != null && JsonNode.Parse(content) is JsonObject values && values.Count >= 0 ? values : null;
        }
        catch (Exception error) when (error is JsonException or ArgumentException) { return null; }
    }

    private void PutAside()
    {
        var aside = $"{Path}.broken-{DateTime.UtcNow:yyyyMMdd-HHmmss}";
        try
        {
            File.Move(Path, aside, overwrite: true);
            BrokenFile = aside;
            Log.Error($"The settings could not be read; the file is kept as {aside}");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { Log.Exception(error); }
    }
}
