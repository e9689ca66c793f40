using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Practice.Doors;

namespace Practice.Saves;

/// <summary>Everything players have, in one file that is never half written.</summary>
internal sealed class Store
{
    private readonly string? _file;
    private readonly Dictionary<string, Account> _accounts;
    private bool _touched;

    /// <summary>Held by whoever reads or changes the world.</summary>
    public Lock Gate { get; } = new();

    /// <summary>What belongs to no single hero or account: clans, chats, sieges.</summary>
    public Sections Shared { get; }

    public IEnumerable<Account> Accounts => _accounts.Values;

    public Store(PracticeOptions options)
    {
        _file = options.DataFile;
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

    public void Save()
    {
        _touched = false;
        if (_file == null) return;
        var next = _file + ".next";
        using (var stream = File.Create(next))
        {
            JsonSerializer.Serialize(stream, new Content([.. _accounts.Values.Where(a => !a.IsScripted)], Shared), Json.Options);
            stream.Flush(true);
        }
        File.Move(next, _file, true);
    }

    private static Content Load(string? file)
    {
        if (file == null || !File.Exists(file)) return new([], []);
        try
        {
            using var stream = File.OpenRead(file);
            var root = JsonSerializer.Deserialize<JsonElement>(stream);
            // The first files were a bare list of accounts.
            var content = root.ValueKind == JsonValueKind.Array ? new(root.Deserialize<Account[]>(Json.Options)!, []) : root.Deserialize<Content>(Json.Options);
            return content is { Accounts: not null, Shared: not null } ? content : throw new JsonException("It has no accounts.");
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
