using System.Globalization;
using System.Runtime.CompilerServices;
using System.Text;

namespace QMNet;

/// <summary>
/// Addresses on the game's server: ServerUrl.Http($"users/{userId}/state"). Every inserted value is percent-encoded, so
/// none can leave its place, and a route made before goes in as it is. Two formats lift that: {id:path} keeps the slashes
/// of an id like "location/city", and {route:ready} inserts a text whose own values are encoded already.
/// </summary>
public static class ServerUrl
{
    public static string Http(Path path) => $"http{LoginAPI.Safe}://{LoginAPI.PrimaryUrl}/{path}";
    public static string Socket(Path path) => $"ws{LoginAPI.Safe}://{LoginAPI.PrimaryUrl}/{path}";

    /// <summary>Beneath the played hero: ServerUrl.Hero($"craft/state").</summary>
    public static string Hero(Path path) => Http($"users/{UserAPI.userId}/heroes/{HeroAPI.HeroId}/{path}");

    /// <summary>The query that names the played hero, where the address does not.</summary>
    public static Path Me => $"userId={UserAPI.userId}&heroId={HeroAPI.HeroId}";

    /// <summary>A route alone, to be inserted as {route:ready}.</summary>
    public static string Route(Path path) => path.ToString();

    [InterpolatedStringHandler]
    public readonly struct Path(int literalLength, int formattedCount)
    {
        private readonly StringBuilder _text = new(literalLength + 24 * formattedCount);

        public void AppendLiteral(string text) => _text.Append(text);
        public void AppendFormatted(string? value) => _text.Append(Encode(value));
        public void AppendFormatted(Path route) => _text.Append(route._text);
        public void AppendFormatted<T>(T value) where T : IFormattable => AppendFormatted(value.ToString(null, CultureInfo.InvariantCulture));

        public void AppendFormatted(string? value, string format) => _text.Append(format switch
        {
            "ready" => value,
            "path" => Encode(value).Replace("%2F", "/"),
            _ => throw new FormatException($"An address knows no format \"{format}\"."),
        });

        public override string ToString() => _text.ToString();

        /// <summary>Colons stay: many ids have them, and they mean nothing here.</summary>
        private static string Encode(string? value) => Uri.EscapeDataString(value ?? "").Replace("%3A", ":");
    }
}
