namespace QMNet.Authorization;

/// <summary>The headers that every request carries.</summary>
public abstract class AuthInfo
{
    private const string ContentType = "application/json;charset=utf-8";
    private readonly Dictionary<string, string> _emptyHeader = new() { ["Content-Type"] = ContentType };
    private readonly Dictionary<string, string> _header = new() { ["Content-Type"] = ContentType, ["Token"] = "" };

    public IReadOnlyDictionary<string, string> Headers => _header["Token"] == "" ? _emptyHeader : _header;

    protected void SetTokenHeader(string token) => _header["Token"] = token;
}
