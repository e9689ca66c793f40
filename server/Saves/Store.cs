using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Practice.Doors;

namespace Practice.Saves;

/// <summary>Everything players have, in one file that is never half written.</summary>
sealed class Store
{
    readonly string? _file;
    readonly Dictionary<string, Account> _accounts;

    /// <summary>Held by whoever reads or changes the world.</summary>
    public Lock Gate { get; } = new();

    public IEnumerable<Account> Accounts => _accounts.Values;

    public Store(PracticeOptions options)
    {
        _file = options.DataFile;
        _accounts = Load(_file).ToDictionary(a => a.TokenHash);
    }

    public Account? ByToken(string token) => token == "" ? null : _accounts.GetValueOrDefault(Hash(token));

    public (Account Account, string Token) NewAccount()
    {
        var token = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16));
        var account = new Account { Id = NewId("user"), TokenHash = Hash(token) };
        _accounts.Add(account.TokenHash, account);
        return (account, token);
    }

    /// <summary>Never digits alone, which clients would write as a number.</summary>
    public static string NewId(string kind) => $"{kind}-{Guid.NewGuid():N}";

    public void Save()
    {
        if (_file == null)
            return;
        var next = _file + ".next";
        using (var stream = File.Create(next))
        {
            JsonSerializer.Serialize(stream, _accounts.Values, Json.Options);
            stream.Flush(true);
        }
        File.Move(next, _file, true);
    }

    static Account[] Load(string? file)
    {
        if (file == null || !File.Exists(file))
            return [];
        try
        {
            using var stream = File.OpenRead(file);
            return JsonSerializer.Deserialize<Account[]>(stream, Json.Options) ?? throw new JsonException("It is empty.");
        }
        catch (JsonException e)
        {
            var aside = $"{file}.broken-{DateTime.UtcNow:yyyyMMdd-HHmmss}";
            File.Move(file, aside, true);
            Console.Error.WriteLine($"{file} cannot be read and is kept as {aside}: {e.Message}");
            return [];
        }
    }

    static string Hash(string token) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(token)));
}
