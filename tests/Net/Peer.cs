using System.Collections.Concurrent;
using System.Net;
using System.Net.WebSockets;
using System.Text;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;

namespace Tests.Net;

/// <summary>A server that does just what the test tells it to.</summary>
public sealed class Peer : IAsyncDisposable
{
    private readonly WebApplication _app;
    private TaskCompletionSource? _held;

    private Peer(WebApplication app) => _app = app;

    /// <summary>With its port.</summary>
    public string Host => new Uri(_app.Urls.Single()).Authority;

    /// <summary>By "GET /path?query".</summary>
    public ConcurrentDictionary<string, (int Status, string Text)> Answers { get; } = new();

    /// <summary>To everything that has no answer of its own.</summary>
    public Func<string, (int Status, string Text)> Otherwise { get; set; } =
        request => request.StartsWith("GET /lookup/") ? (200, """{"nodeId":"node 1"}""") : (404, "");

    /// <summary>Each request as "GET /path?query|body", a socket's too.</summary>
    public ConcurrentQueue<string> Requests { get; } = new();
    public ConcurrentQueue<IHeaderDictionary> Headers { get; } = new();
    public ConcurrentQueue<PeerSocket> Sockets { get; } = new();
    public volatile bool RefusesSockets;

    /// <summary>How far its clock goes before that of this machine.</summary>
    public TimeSpan ClockAhead { get; set; }

    public static async Task<Peer> Start()
    {
        var builder = WebApplication.CreateEmptyBuilder(new());
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel => kestrel.Listen(IPAddress.Loopback, 0));
        var peer = new Peer(builder.Build());
        peer._app.UseWebSockets();
        peer._app.Run(peer.Serve);
        await peer._app.StartAsync();
        return peer;
    }

    /// <summary>The socket opened at this path as such a number. A client may know of its connection a little before the server does.</summary>
    public PeerSocket Socket(int number = 0, string path = "/")
    {
        PeerSocket? found = null;
        Patience.Until(() => (found = Sockets.Where(s => s.Path.StartsWith(path)).ElementAtOrDefault(number)) != null, $"socket {number} is open at {path}");
        return found!;
    }

    /// <summary>From now on answers wait for their <see cref="Release"/>.</summary>
    public void Hold() => _held = new(TaskCreationOptions.RunContinuationsAsynchronously);

    public void Release() => _held?.TrySetResult();

    public async ValueTask DisposeAsync()
    {
        Release();
        foreach (var socket in Sockets) socket.Drop();
        await _app.StopAsync();
        await _app.DisposeAsync();
    }

    private async Task Serve(HttpContext http)
    {
        using var reader = new StreamReader(http.Request.Body);
        var call = $"{http.Request.Method} {http.Request.Path.ToUriComponent()}{http.Request.QueryString}";
        var request = $"{call}|{await reader.ReadToEndAsync()}";
        Headers.Enqueue(new HeaderDictionary(http.Request.Headers.ToDictionary()));
        Requests.Enqueue(request);
        if (_held is { } held) await held.Task;
        if (!http.WebSockets.IsWebSocketRequest)
        {
            (http.Response.StatusCode, var text) = Answers.TryGetValue(call, out var answer) ? answer : Otherwise(request);
            http.Response.Headers.Date = (DateTimeOffset.UtcNow + ClockAhead).ToString("R");
            await http.Response.WriteAsync(text);
        }
        else if (RefusesSockets) http.Response.StatusCode = 403;
        else
        {
            var socket = new PeerSocket(http.Request.Path, await http.WebSockets.AcceptWebSocketAsync());
            Sockets.Enqueue(socket);
            await socket.Listen();
        }
    }
}

public sealed class PeerSocket(string path, WebSocket socket)
{
    /// <summary>Ends the receiving, for the socket itself may be gone at any moment.</summary>
    private readonly CancellationTokenSource _end = new();

    public string Path => path;
    public ConcurrentQueue<string> Received { get; } = new();
    public volatile bool IsClosed;

    public void Send(params IEnumerable<string> texts)
    {
        foreach (var text in texts)
            socket.SendAsync(Encoding.UTF8.GetBytes(text), WebSocketMessageType.Text, true, default).GetAwaiter().GetResult();
    }

    public void Close() => socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, default).GetAwaiter().GetResult();

    /// <summary>As a lost network would.</summary>
    public void Drop() => _end.Cancel();

    public async Task Listen()
    {
        var buffer = new byte[64 * 1024];
        try
        {
            while (await socket.ReceiveAsync(buffer, _end.Token) is { MessageType: not WebSocketMessageType.Close } part)
                Received.Enqueue(Encoding.UTF8.GetString(buffer, 0, part.Count));
            if (socket.State == WebSocketState.CloseReceived) Close();
        }
        catch (Exception error) when (error is WebSocketException or OperationCanceledException) { }
        IsClosed = true;
    }
}
