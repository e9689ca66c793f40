using System.Collections.Concurrent;
using System.Net;
using System.Net.WebSockets;
using System.Text;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.Hosting;
using Microsoft.Extensions.Logging;

namespace Tests.Net;

/// <summary>A server that does just what the test tells it to.</summary>
public sealed class Peer : IAsyncDisposable
{
    private readonly WebApplication _app;

    private Peer(WebApplication app) => _app = app;

    public string Host => new Uri(_app.Urls.Single()).Authority;
    /// <summary>Each request as "GET /path?query|body", a socket's too.</summary>
    public ConcurrentQueue<string> Requests { get; } = new();
    public ConcurrentQueue<IHeaderDictionary> Headers { get; } = new();
    public ConcurrentQueue<PeerSocket> Sockets { get; } = new();
    public Func<string, (int Status, string Body)> Answer { get; set; } = _ => (200, """{"nodeId":"node 1"}""");
    public volatile bool RefusesSockets;
    /// <summary>Answers wait while this is not set.</summary>
    public ManualResetEventSlim Gate { get; } = new(true);

    public static async Task<Peer> Start()
    {
        var builder = WebApplication.CreateSlimBuilder();
        builder.Logging.ClearProviders();
        builder.WebHost.ConfigureKestrel(kestrel => kestrel.Listen(IPAddress.Loopback, 0));
        var app = builder.Build();
        var peer = new Peer(app);
        app.UseWebSockets();
        app.Run(peer.Serve);
        await app.StartAsync();
        return peer;
    }

    public async ValueTask DisposeAsync()
    {
        Gate.Set();
        foreach (var socket in Sockets) socket.Drop();
        await _app.StopAsync();
        await _app.DisposeAsync();
    }

    private async Task Serve(HttpContext http)
    {
        var body = await new StreamReader(http.Request.Body).ReadToEndAsync();
        var request = $"{http.Request.Method} {http.Request.Path}{http.Request.QueryString}|{body}";
        Headers.Enqueue(new HeaderDictionary(http.Request.Headers.ToDictionary()));
        Requests.Enqueue(request);
        await Task.Run(() => Gate.Wait(10_000));
        if (!http.WebSockets.IsWebSocketRequest)
        {
            var (status, text) = Answer(request);
            http.Response.StatusCode = status;
            await http.Response.WriteAsync(text);
            return;
        }
        if (RefusesSockets)
        {
            http.Response.StatusCode = 403;
            return;
        }
        var socket = new PeerSocket(await http.WebSockets.AcceptWebSocketAsync());
        Sockets.Enqueue(socket);
        await socket.Listen();
    }
}

public sealed class PeerSocket(WebSocket socket)
{
    public ConcurrentQueue<string> Received { get; } = new();
    public volatile bool IsClosed;

    public void Send(params IEnumerable<string> texts)
    {
        foreach (var text in texts)
            socket.SendAsync(Encoding.UTF8.GetBytes(text), WebSocketMessageType.Text, true, default).GetAwaiter().GetResult();
    }

    public void Close() => socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, default).GetAwaiter().GetResult();

    /// <summary>As a lost network would.</summary>
    public void Drop()
    {
        if (!IsClosed) socket.Abort();
    }

    public async Task Listen()
    {
        var buffer = new byte[64 * 1024];
        try
        {
            while (await socket.ReceiveAsync(buffer, default) is { MessageType: not WebSocketMessageType.Close } part)
                Received.Enqueue(Encoding.UTF8.GetString(buffer, 0, part.Count));
            if (socket.State == WebSocketState.CloseReceived) Close();
        }
        catch (Exception error) when (error is WebSocketException or OperationCanceledException) { }
        IsClosed = true;
    }
}
