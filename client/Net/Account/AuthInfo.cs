namespace QMNet.Authorization;

/// <summary>The headers that every request carries.</summary>
public abstract class AuthInfo
{
    private const string ContentType = "application/json;charset=utf-8";
    private readonly Dictionary<string, string> _header = new() { ["Content-Type"] = ContentType, ["Token"] = "" };

    /// <summary>Of somebody who has no account yet.</summary>
    public static IReadOnlyDictionary<string, string> Nobody { get; } = new Dictionary<string, string> { ["Content-Type"] = ContentType };

    public IReadOnlyDictionary<string, string> Headers => _header["Token"] == "" ? Nobody : _header;

    protected void SetTokenHeader(string token) => _header["Token"] = token;
}
