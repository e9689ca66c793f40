using System.Net;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Practice.Controls;
using Practice.Doors;
using Practice.Lines;
using Practice.Saves;

namespace Practice;

/// <summary>A whole server on a loopback port. Any number can run side by side.</summary>
public sealed class PracticeServer : IAsyncDisposable
{
    private readonly WebApplication _app;
    private readonly Task _pulse;

    private PracticeServer(WebApplication app, List<string> addresses)
    {
        _app = app;
        Addresses = [.. addresses.Order(StringComparer.Ordinal)];
        _pulse = Task.Run(() => app.Services.GetRequiredService<Pulse>().Run(app.Lifetime.ApplicationStopping));
    }

    /// <summary>Such as "http://127.0.0.1:5000".</summary>
    public string Address => _app.Services.GetRequiredService<IServer>().Features.Get<IServerAddressesFeature>()!.Addresses.Single();

    /// <summary>All that can be asked of it, by area: addresses, sockets and the messages these take.</summary>
    public IReadOnlyList<string> Addresses { get; }

    public static async Task<PracticeServer> Start(PracticeOptions options)
    {
        // The empty builder reads no settings from around it and watches no files.
        var builder = WebApplication.CreateEmptyBuilder(new());
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel => kestrel.Listen(IPAddress.Loopback, options.Port));
        builder.Services.AddRoutingCore();
        builder.Services.Configure<HostOptions>(host => host.ShutdownTimeout = TimeSpan.FromSeconds(1));
        builder.Services.AddSingleton(options).AddSingleton<Store>();
        var types = typeof(IFeature).Assembly.GetTypes().Where(t => t.IsClass && !t.IsAbstract).ToArray();
        var features = types.Where(t => t.IsAssignableTo(typeof(IFeature))).ToArray();
        foreach (var type in features.Concat(types.Where(t => t.IsAssignableTo(typeof(IService)))))
            builder.Services.AddSingleton(type);

        var app = builder.Build();
        app.Use(app.Services.GetRequiredService<Faults>().Pass);
        app.UseWebSockets();
        var addresses = new List<string>();
        var store = app.Services.GetRequiredService<Store>();
        foreach (var feature in features)
            ((IFeature)app.Services.GetRequiredService(feature)).Open(new(app, store, address => addresses.Add(Listed(feature, address))));
        foreach (var node in types.Where(t => t.IsAssignableTo(typeof(Node))))
            addresses.AddRange(((Node)app.Services.GetRequiredService(node)).Taken.Select(message => Listed(node, $"TAKES  {message}")));
        await app.StartAsync();
        return new(app, addresses);
    }

    private static string Listed(Type feature, string address) => $"{feature.Namespace!.Split('.')[^1],-11} {address}";

    /// <summary>Does what a line on the console does: gives, attacks, breaks. The line "help" tells all.</summary>
    public string Command(string line)
    {
        try
        {
            return _app.Services.GetRequiredService<Commands>().Run(line);
        }
        catch (Refusal refusal)
        {
            return refusal.Message;
        }
    }

    public async ValueTask DisposeAsync()
    {
        await _app.StopAsync();
        await _pulse;
        await _app.DisposeAsync();
    }
}
