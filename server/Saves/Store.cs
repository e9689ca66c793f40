using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Practice.Doors;

namespace Practice.Saves;

/// <summary>Everything players have, in one file that is never half written, and that one server at a time keeps.</summary>
internal sealed class Store : IDisposable
{
    private readonly string? _file;
    private readonly FileStream? _claim;
    private readonly Dictionary<string, Account> _accounts;
    private bool _touched;
    private bool _isStuck;

    /// <summary>Held by whoever reads or changes the world.</summary>
    public Lock Gate { get; } = new();

    /// <summary>What belongs to no single hero or account: clans, chats, sieges.</summary>
    public Sections Shared { get; }

    public IEnumerable<Account> Accounts => _accounts.Values;

    public Store(PracticeOptions options)
    {
        _file = options.DataFile;
        _claim = Claim(_file);
        (var accounts, Shared) = Load(_file);
        _accounts = accounts.ToDictionary(a => a.TokenHash);
    }

    public Account? ByToken(string token)
    {
        var hash = Hash(token);
        return _accounts.GetValueOrDefault(hash) ?? _accounts.Values.FirstOrDefault(a => a.OtherTokenHashes.Contains(hash));
    }

    /// <summary>Anybody's hero, for those who look at others.</summary>
    public Hero FindHero(string userId, string heroId) =>
        _accounts.Values.FirstOrDefault(a => a.Id == userId)?.Heroes.Find(h => h.Id == heroId)
        ?? throw new Refusal("hero.unknown", "There is no such hero.", 404);

    /// <summary>Null for a hero that its player has deleted.</summary>
    public Hero? FindHero(string heroId) => _accounts.Values.SelectMany(account => account.Heroes).FirstOrDefault(hero => hero.Id == heroId);

    public Account OwnerOf(Hero hero) => _accounts.Values.First(a => a.Heroes.Contains(hero));

    public (Account Account, string Token) NewAccount()
    {
        var token = NewToken();
        return (Add(new() { Id = NewId("user"), TokenHash = Hash(token) }), token);
    }

    /// <summary>An account that the server itself plays. Nobody can sign in to it, and it is not saved.</summary>
    public Account AddScripted(string id) => Add(new() { Id = id, TokenHash = Hash(NewToken()), IsScripted = true });

    private Account Add(Account account)
    {
        _accounts.Add(account.TokenHash, account);
        return account;
    }

    /// <summary>One more key to the account; the others go on to fit.</summary>
    public string NewToken(Account account)
    {
        var token = NewToken();
        account.OtherTokenHashes.Add(Hash(token));
        Touch();
        return token;
    }

    public static string NewToken() => Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16));

    /// <summary>Never digits alone, which clients would write as a number.</summary>
    public static string NewId(string kind) => $"{kind}-{Guid.NewGuid():N}";

    /// <summary>For changes that no request waits for; they are written soon.</summary>
    public void Touch() => _touched = true;

    public void SaveTouched()
    {
        if (_touched) Save();
    }

    /// <summary>
    /// A full disk stops nobody from playing on: what was done is done, and it is written as soon as there is room.
    /// </summary>
    public void Save()
    {
        try
        {
            Write();
            if (_isStuck) Console.Error.WriteLine($"{_file} is saved again.");
            (_touched, _isStuck) = (false, false);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            if (!_isStuck) Console.Error.WriteLine($"{_file} cannot be saved and is tried again every second: {e.Message}");
            (_touched, _isStuck) = (true, true);
        }
    }

    private void Write()
    {
        if (_file == null) return;
        var next = _file + ".next";
        using (var stream = File.Create(next))
        {
            JsonSerializer.Serialize(stream, new Content([.. _accounts.Values.Where(a => !a.IsScripted)], Shared), Json.Options);
            stream.Flush(true);
        }
        File.Move(next, _file, true);
    }

    public void Dispose() => _claim?.Dispose();

    /// <summary>Two servers would each write over what the other has saved. The system lets go of the claim however this one ends.</summary>
    private static FileStream? Claim(string? file)
    {
        if (file == null) return null;
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file)) ?? file);
        try
        {
            return new($"{file}.lock", FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException e) when (e is not DirectoryNotFoundException)
        {
            throw new WorldTakenException($"The world in {file} is being played already, and only one server at a time can keep it.", e);
        }
    }

    private static Content Load(string? file)
    {
        if (file == null) return new([], []);
        try
        {
            using var stream = File.OpenRead(file);
            var root = JsonSerializer.Deserialize<JsonElement>(stream);
            // The first files were a bare list of accounts.
            var content = root.ValueKind == JsonValueKind.Array ? new(root.Deserialize<Account[]>(Json.Options)!, []) : root.Deserialize<Content>(Json.Options);
            return content is { Accounts: not null, Shared: not null } ? content : throw new JsonException("It has no accounts.");
        }
        catch (FileNotFoundException)
        {
            return new([], []);
        }
        catch (JsonException e)
        {
            var aside = $"{file}.broken-{DateTime.UtcNow:yyyyMMdd-HHmmss}";
            File.Move(file, aside, true);
            Console.Error.WriteLine($"{file} cannot be read and is kept as {aside}: {e.Message}");
            return new([], []);
        }
    }

    private static string Hash(string token) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(token)));

    private sealed record Content(Account[] Accounts, Sections Shared);
}
