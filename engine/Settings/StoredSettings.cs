using System.Diagnostics.CodeAnalysis;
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
    /// <summary>Kept until written, so that a full disk loses nothing before the end of the run.</summary>
    private readonly List<Action<JsonObject>> _unwritten = [];
    /// <summary>What the file held when it was last seen, and the same with all that is not written yet.</summary>
    private JsonObject? _read, _values;
    private string? _aside;
    /// <summary>The file itself was understood once in this run, not only made up for after it was put aside.</summary>
    private bool _wasRead;
    /// <summary>At the last look it could be neither read nor put aside.</summary>
    private bool _isClosed;

    /// <summary>Where the file lies that could not be read, when there was one in this run: put aside, or where it was.</summary>
    public string? BrokenFile => _isClosed && _read == null ? Path : _aside;

    /// <summary>What is stored so far lives in this run only: the disk is full, or the folder closed to us.</summary>
    public event Action? WriteFailed;

    public string Path { get; } = path;

    public bool Has(string key) => Find(key) != null;
    public string GetString(string key, string otherwise = "") => Find(key) is { } value ? value.ToString() : otherwise;
    public int GetInt(string key, int otherwise = 0) => (int)Math.Clamp(GetNumber(key, otherwise), int.MinValue, int.MaxValue);
    public float GetFloat(string key, float otherwise = 0) => (float)GetNumber(key, otherwise);

    public void Set(string key, string value) => Change(values => values[key] = value);
    public void Set(string key, int value) => Change(values => values[key] = value);
    public void Set(string key, float value) => Change(values => values[key] = float.IsFinite(value) ? value : 0);
    public void Delete(params string[] keys) => Change(values => Array.ForEach(keys, key => values.Remove(key)));

    /// <summary>
    /// All of it is stored or, when the program dies meanwhile, nothing. Until it can be written it is made again and again, each
    /// time to what the file holds by then.
    /// </summary>
    public void Change(Action<JsonObject> change)
    {
        var isWritten = Alone(() =>
        {
            _unwritten.Add(change);
            return Write(isFirst: true);
        });
        if (!isWritten) WriteFailed?.Invoke();
    }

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
        lock (_lock) Write(isFirst: false);
    }

    /// <summary>Tries once more to write what could not be written. False when it still cannot.</summary>
    public bool TryWrite()
    {
        return Alone(() => _unwritten.Count == 0 || Write(isFirst: false));
    }

    /// <summary>The last chance.</summary>
    public void Dispose()
    {
        TryWrite();
        GC.SuppressFinalize(this);
    }

    /// <summary>The file that <see cref="Read"/> takes.</summary>
    protected virtual string Source => Path;

    protected virtual byte[]? Read() => WholeFile.Read(Path);
    protected virtual void Write(byte[] content) => WholeFile.Write(Path, content);

    /// <summary>What to go on with in place of a broken file.</summary>
    protected virtual byte[]? ReadSpare() => null;

    private double GetNumber(string key, double otherwise) =>
        double.TryParse(Find(key)?.ToString(), NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : otherwise;

    private JsonNode? Find(string key)
    {
        lock (_lock)
        {
            if (_values == null) Load();
            return _values[key];
        }
    }

    private bool Write(bool isFirst)
    {
        if (!Load()) return false; // it would take the place of what nobody has seen
        if (JsonNode.DeepEquals(_values, _read))
        {
            _unwritten.Clear();
            return true;
        }
        try
        {
            Write(JsonSerializer.SerializeToUtf8Bytes(_values, Readable));
            _unwritten.Clear();
            _read = _values;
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

    /// <summary>False when the file may hold something that is neither read nor put aside.</summary>
    [MemberNotNull(nameof(_values))]
    private bool Load()
    {
        var (content, isRead) = Try(Read);
        var found = isRead && content == null ? [] : Parse(content);
        _wasRead |= found != null;
        // One that could be read before is closed only for the moment.
        if (found == null && (isRead || !_wasRead) && PutAside()) found = Parse(Try(ReadSpare).Content) ?? [];
        _isClosed = found == null;
        _read = found ?? _read;
        _values = (_read ?? Parse(Try(ReadSpare).Content))?.DeepClone().AsObject() ?? [];
        foreach (var change in _unwritten) change(_values);
        return !_isClosed;
    }

    private (byte[]? Content, bool IsRead) Try(Func<byte[]?> read)
    {
        try { return (read(), true); }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            if (!_isClosed) Log.Exception(error);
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

    private bool PutAside()
    {
        var source = Source;
        var aside = $"{source}.broken-{DateTime.UtcNow:yyyyMMdd-HHmmss}";
        try
        {
            File.Move(source, aside, overwrite: true);
            _aside = aside;
            Log.Error($"The settings could not be read; the file is kept as {aside}");
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            if (!_isClosed) Log.Exception(error);
            return false;
        }
    }
}
