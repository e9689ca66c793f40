using System.Security.Cryptography;

namespace Practice.Saves;

/// <summary>By what else than a stored token somebody is known: an e-mail address, a profile in a social network.</summary>
internal sealed class Identity
{
    private const int Rounds = 100_000;

    public required string Provider { get; init; }

    public required string Name { get; init; }

    /// <summary>Salt and hash; empty where another service has asked for the password.</summary>
    public byte[][] Password { get; init; } = [];

    public static Identity WithPassword(string provider, string name, string password)
    {
        var salt = RandomNumberGenerator.GetBytes(16);
        return new() { Provider = provider, Name = name, Password = [salt, Hash(password, salt)] };
    }

    public bool IsCalled(string provider, string name) => Provider == provider && Name.Equals(name, StringComparison.OrdinalIgnoreCase);

    /// <summary>Blanks cannot be seen, so nobody would find back with them.</summary>
    public static bool IsAddress(string text) => text.Split('@') is [{ Length: > 0 }, { Length: > 0 }] && !text.Any(char.IsWhiteSpace);

    public bool Knows(string password) => Password is [var salt, var hash] && CryptographicOperations.FixedTimeEquals(hash, Hash(password, salt));

    private static byte[] Hash(string password, byte[] salt) => Rfc2898DeriveBytes.Pbkdf2(password, salt, Rounds, HashAlgorithmName.SHA256, 32);
}
