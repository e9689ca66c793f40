/*
 * Measures, in microseconds per message, how long an EventManager takes to read a pushed packet of
 * about 1 KB and hand it to a scene handler and a persistent one. Take subscribes both, builds the
 * text once with Write, runs Receive three times untimed and then times a fourth run of 20,000
 * messages.
 */
using System.Diagnostics;
using System.Text.Json.Nodes;
using QMNet;

namespace Tests.Bench;

/// <summary>What the game's thread does for each message that the server pushes.</summary>
public sealed class PushedMessage() : Measure("a pushed message of 1 KB: read and handed out", 50, "µs")
{
    private const int Messages = 20_000;

    public override double Take()
    {
        using var bus = new EventManager(new Silence());
        var sum = 0L;
        bus.AddSceneContextHandler("HeroEvents.ThingsAdded", message => sum += message.Items("things").Sum(thing => thing.Long("level")));
        bus.AddPersistentHandler("HeroEvents.ThingsAdded", message => sum += message.Text("heroId").Length);
        var text = Write();
        for (var i = 0; i < 3; i++) Receive(); // until all is compiled at its best
        var start = Stopwatch.GetTimestamp();
        Receive();
        return Stopwatch.GetElapsedTime(start).TotalMicroseconds / Messages;

        void Receive()
        {
            for (var i = 0; i < Messages; i++) bus.RecieveData(text);
        }
    }

    private static string Write()
    {
        var things = new JsonArray();
        var packet = new Packet("HeroEvents.ThingsAdded").AddField("heroId", "0a1b2c3d-hero").AddField("things", things);
        // The array already hangs in the packet, so each thing added lengthens packet.json, and
        // the loop ends at the first text of 1,024 characters or more.
        while (packet.json.Length < 1024)
            things.Add(new JsonObject { ["id"] = $"thing-{things.Count}", ["tagId"] = "helm", ["slotId"] = "Head", ["level"] = things.Count });
        return packet.json;
    }

    private sealed class Silence : INotifier
    {
        public void Notify(string message, Func<bool>? holds) { }
    }
}
