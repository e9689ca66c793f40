using System.Collections.Concurrent;
using System.Net;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;

namespace Tests.Net;

/// <summary>A server that answers what the test says and remembers what it was asked.</summary>
sealed class ScriptedServer : IAsyncDisposable
{
    private readonly WebApplication _app;

    private ScriptedServer(WebApplication app) => _app = app;

    /// <summary>By "GET /path?query"; what is not listed is refused with 404 and no text.</summary>
    public ConcurrentDictionary<string, (int Status, string Text)> Answers { get; } = [];

    /// <summary>"GET /path?query", token and body of each request.</summary>
    public ConcurrentQueue<(string Call, string Token, string Body)> Asked { get; } = [];

    /// <summary>Host and port.</summary>
    public string Host => new Uri(_app.Urls.Single()).Authority;

    public static async Task<ScriptedServer> Start()
    {
        var builder = WebApplication.CreateEmptyBuilder(new());
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel => kestrel.Listen(IPAddress.Loopback, 0));
        var server = new ScriptedServer(builder.Build());
        server._app.Run(server.Answer);
        await server._app.StartAsync();
        return server;
    }

    public async ValueTask DisposeAsync()
    {
        await _app.StopAsync();
        await _app.DisposeAsync();
    }

    private async Task Answer(HttpContext http)
    {
        var call = $"{http.Request.Method} {http.Request.Path.ToUriComponent()}{http.Request.QueryString}";
        using var reader = new StreamReader(http.Request.Body);
        Asked.Enqueue((call, http.Request.Headers["Token"].ToString(), await reader.ReadToEndAsync()));
        var (status, text) = Answers.TryGetValue(call, out var answer) ? answer : (404, "");
        http.Response.StatusCode = status;
        await http.Response.WriteAsync(text);
    }
}
