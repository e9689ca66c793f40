using System.Collections;
using System.Net.Http.Headers;
using System.Text;
using System.Text.Json.Nodes;
using Engine;
using Engine.Loop;
using QMNet;

namespace Utils.WebRequest;

/// <summary>Something under way that tells when it is over, however it ended.</summary>
public interface IAsyncOperation
{
    IAsyncOperation OnComplete(Action callback);
}

/// <summary>
/// One call to the server. <see cref="Run"/> ends in exactly one of success and failure, on the game's thread, and in a
/// limited time. For answers that are JSON see <see cref="Answers"/>.
/// </summary>
public sealed class WebRequest : IAsyncOperation, IDisposable
{
    public enum RequestType { Get, Post, Put, Create, Delete, Head }

    private static readonly HttpClient Client = new(new SocketsHttpHandler
    {
        PooledConnectionLifetime = TimeSpan.FromMinutes(5),
        ConnectTimeout = TimeSpan.FromSeconds(15),
    }) { Timeout = TimeSpan.FromSeconds(30) };

    private HttpRequestMessage? _request;
    private (int Status, string Text)? _answer;
    private Action? _onComplete;

    /// <summary>Without headers of its own the request carries those of the signed-in user.</summary>
    public WebRequest(string url, RequestType type, byte[]? data = null, IReadOnlyDictionary<string, string>? headers = null)
    {
        Type = type;
        // Content headers need a content, and the server wants the type of a request without a body too.
        // An address that cannot be one (a slip in the configuration) fails like a server that does not answer.
        _request = new(new HttpMethod(type.ToString().ToUpperInvariant()), Uri.TryCreate(url, UriKind.Absolute, out var address) ? address : null)
        {
            Content = new ByteArrayContent(data ?? []),
        };
        _request.SetRequestHeaders(headers ?? LoginAPI.Headers);
    }

    public RequestType Type { get; }
    public bool Success => _answer is { Status: < 400 };
    /// <summary>The server has answered that it does not take the caller for whom he says he is.</summary>
    public bool IsUnknownCaller => _answer is { Status: 401 or 403 or 404 };
    /// <summary>The server has understood the request and said why not; what was asked for has not happened.</summary>
    public bool IsRefused => _answer is { Status: >= 400 and < 500, Text: not "" };
    /// <summary>The answer's body, also that of a refusal; empty when none came, or a page that is none.</summary>
    public string Text => _answer?.Text ?? "";
    public string Error { get; private set; } = "";

    public static WebRequest Get(string url) => new(url, RequestType.Get);

    public static WebRequest Post(string url) => new(url, RequestType.Post);
    public static WebRequest Post(string url, Packet body) => Post(url, body.bytes);
    public static WebRequest Post(string url, byte[] body) => new(url, RequestType.Post, body);
    public static WebRequest Post(string url, string body) => Post(url, Encoding.UTF8.GetBytes(body));
    public static WebRequest Post(string url, JsonNode body) => Post(url, PacketText.Write(body));

    public static WebRequest Put(string url) => new(url, RequestType.Put);
    public static WebRequest Put(string url, Packet body) => Put(url, body.bytes);
    public static WebRequest Put(string url, byte[] body) => new(url, RequestType.Put, body);
    public static WebRequest Put(string url, string body) => Put(url, Encoding.UTF8.GetBytes(body));
    public static WebRequest Put(string url, JsonNode body) => Put(url, PacketText.Write(body));

    public static WebRequest Delete(string url) => new(url, RequestType.Delete);
    public static WebRequest Delete(string url, Packet body) => Delete(url, body.bytes);
    public static WebRequest Delete(string url, byte[] body) => new(url, RequestType.Delete, body);
    public static WebRequest Delete(string url, string body) => Delete(url, Encoding.UTF8.GetBytes(body));
    public static WebRequest Delete(string url, JsonNode body) => Delete(url, PacketText.Write(body));

    public WebRequest AddRequestHeaders(IReadOnlyDictionary<string, string> headers)
    {
        _request?.SetRequestHeaders(headers);
        return this;
    }

    /// <summary>Sends the request. The failure is given what the server said, or an empty text.</summary>
    public WebRequest Run(Action<string>? onSuccess, Action<string>? onFail)
    {
        Project.Current.Loop.Routines.Run(Steps(onSuccess, onFail), Pace.Fixed);
        return this;
    }

    /// <summary>Called after the outcome, also when its callback threw: busy signs are taken away here.</summary>
    public IAsyncOperation OnComplete(Action callback)
    {
        _onComplete = callback;
        return this;
    }

    /// <summary>Only sends; the task never fails. For callers that wait on their own and then read the properties.</summary>
    public Task Send() => _request is { } request ? Task.Run(() => Transfer(request)).Counted() : Task.CompletedTask;

    public void Dispose()
    {
        _request?.Dispose();
        (_request, _answer) = (null, null);
    }

    private IEnumerator Steps(Action<string>? onSuccess, Action<string>? onFail)
    {
        var loop = Project.Current.Loop;
        yield return null; // callers still set headers and the completion after Run
        var sending = Send();
        _ = sending.ContinueWith(_ => loop.Wake(), TaskScheduler.Default);
        while (!sending.IsCompleted) yield return null;
        try { (Success ? onSuccess : onFail)?.Invoke(Text); }
        finally
        {
            Dispose();
            _onComplete?.Invoke();
        }
    }

    private async Task Transfer(HttpRequestMessage request)
    {
        // The texts of exceptions and the query may hold ids and tokens: neither is ever logged.
        var call = $"{request.Method} {request.RequestUri?.AbsolutePath}";
        try
        {
            using var response = await Client.SendAsync(request);
            ServerClock.Hear(response.Headers.Date);
            // Always UTF-8, whatever the server calls it.
            using var text = new StreamReader(await response.Content.ReadAsStreamAsync());
            var (status, body) = ((int)response.StatusCode, await text.ReadToEndAsync());
            // The game's server never answers with a page. One comes from somebody on the way, like a hotel that wants its terms
            // accepted first: what was asked for has not happened, and nothing in there is for the player.
            var isPage = body.AsSpan().TrimStart().StartsWith("<");
            if (!isPage || status >= 400) _answer = (status, isPage ? "" : body);
            if (!Success) Error = isPage ? $"HTTP {status}, a page" : $"HTTP {status}";
        }
        catch (HttpRequestException error) { Error = error.HttpRequestError.ToString(); }
        catch (Exception error) { Error = error.GetType().Name; }
        if (Error != "") Log.Warning($"{call}: {Error}");
    }
}

public static class WebRequestExtensions
{
    /// <summary>A header that is set already is replaced.</summary>
    public static void SetRequestHeaders(this HttpRequestMessage request, IReadOnlyDictionary<string, string> headers)
    {
        foreach (var (name, value) in headers)
        {
            HttpHeaders all = name.StartsWith("Content-", StringComparison.OrdinalIgnoreCase) ? request.Content!.Headers : request.Headers;
            all.Remove(name);
            all.TryAddWithoutValidation(name, value);
        }
    }
}
