using System.Diagnostics;
using Engine;
using Microsoft.Xna.Framework;
using Quillmere.Shell;

namespace Tests.Pilot;

/// <summary>
/// The real client, played by a person who is a program: its clicks and keys go through the system of the computer, and it
/// waits as people do. Needs a screen of its own and "xdotool".
/// </summary>
public sealed class Flight
{
    /// <summary>Seconds; only a flight that fails waits so long, however busy the machine is.</summary>
    private const double Patience = 60;
    private static readonly TimeSpan Glance = TimeSpan.FromMilliseconds(50);
    private readonly Eyes _eyes;

    private Flight(Client client) => (Client, _eyes) = (client, new(client.Window));

    public Client Client { get; }

    /// <summary>Flies until the journey or the window ends. The answer is that of the process: 0 when all went well.</summary>
    public static int Run(Func<Flight, Task> journey)
    {
        var faults = new List<string>();
        Log.Written += entry => { if (entry.Kind is LogKind.Exception or LogKind.Error) faults.Add(entry.Message); };
        using var client = new Client();
        var flight = new Flight(client);
        var arrived = false;
        client.Project.Loop.Post(async () =>
        {
            try
            {
                await journey(flight);
                arrived = true;
            }
            catch (Exception error)
            {
                faults.Add(error.Message);
                Console.WriteLine($"What was seen then: {flight._eyes.Picture("pilot")}");
            }
            client.Window.Leave();
        });
        client.Run();
        if (!arrived && faults.Count == 0) faults.Add("The window was closed on the way.");
        foreach (var fault in faults) Console.WriteLine($"fault: {fault}");
        Console.WriteLine(faults.Count == 0 ? "The pilot has arrived." : "The pilot has failed.");
        return faults.Count == 0 ? 0 : 1;
    }

    public async Task Click(string id)
    {
        var reach = _eyes.Reach(id);
        for (var waited = Stopwatch.StartNew(); reach.Why != null; reach = _eyes.Reach(id))
        {
            if (waited.Elapsed.TotalSeconds > Patience) throw new TimeoutException($"\"{id}\" cannot be clicked: {reach.Why}.");
            await Task.Delay(Glance);
        }
        Console.WriteLine($"click {id}");
        await Click(reach.Centre);
    }

    /// <summary>Whether it could be clicked right now.</summary>
    public bool Sees(string id) => _eyes.Reach(id).Why == null;

    /// <summary>The first of its kind in a scene, if that is there.</summary>
    public T? Find<T>(string scene) where T : class => Client.Project.Scenes.Find(scene)?.Root.FindDown<T>().FirstOrDefault();

    public void Picture(string name) => Console.WriteLine($"picture: {_eyes.Picture(name)}");

    /// <summary>In pixels of the window.</summary>
    public Task Click(Point pixel)
    {
        var window = Client.Window.Window.Position;
        return Hands("mousemove", $"{window.X + pixel.X}", $"{window.Y + pixel.Y}", "sleep", "0.05", "click", "1");
    }

    public Task Type(string text) => Hands("type", "--delay", "30", text);

    /// <summary>By its name in X11: Return, Escape, ctrl+v.</summary>
    public Task Press(string key) => Hands("key", key);

    public Task Read(string text) => Until(() => _eyes.Read(text), $"\"{text}\" can be read");

    public async Task Until(Func<bool> happened, string what)
    {
        for (var waited = Stopwatch.StartNew(); !happened(); await Task.Delay(Glance))
            if (waited.Elapsed.TotalSeconds > Patience) throw new TimeoutException($"In vain waited until {what}.");
        Console.WriteLine($"seen: {what}");
    }

    private static async Task Hands(params string[] movements)
    {
        using var tool = Process.Start("xdotool", movements);
        await tool.WaitForExitAsync();
        if (tool.ExitCode != 0) throw new InvalidOperationException($"xdotool {string.Join(' ', movements)} ended with {tool.ExitCode}.");
    }
}
