/*
 * Measures the client from outside, as a process of its own: how soon it shows something, and what
 * it costs in processor time, wake-ups and memory. Each Take starts a RunningClient and disposes
 * of it at the end. The start times are the best of five fresh clients; the others let one client
 * run for a while first and then read a single figure.
 */
namespace Tests.Bench;

public sealed class FirstPicture() : Measure("from process start to the first picture", 1000, "ms")
{
    /// <summary>
    /// The client is made inside the round, so each round pays for a whole start and ends its
    /// client before the next begins.
    /// </summary>
    public override double Take() => Best.Of(5, () =>
    {
        using var client = new RunningClient();
        return client.FirstPicture;
    });
}

public sealed class FirstButton() : Measure("from process start until \"Begin\" can be pressed", 1200, "ms")
{
    public override double Take() => Best.Of(5, () =>
    {
        using var client = new RunningClient();
        return client.FirstButton;
    });
}

public sealed class IdleLoad() : Measure("first screen, nobody touches it: share of one core", 5, "%")
{
    public override double Take()
    {
        using var client = new RunningClient();
        client.Load(5); // what starts slowly
        return client.Load(10);
    }
}

/// <summary>It asks for what it misses again and again, and nothing of that is seen.</summary>
public sealed class LonelyLoad() : Measure("first screen without a server: share of one core", 5, "%")
{
    public override double Take()
    {
        // The new directory is empty and has a name of its own, so nothing from an earlier run is
        // found in it.
        using var client = new RunningClient(Directory.CreateTempSubdirectory("nowhere").FullName);
        client.Load(5);
        return client.Load(10);
    }
}

public sealed class IdleLooks() : Measure("the same: how often it looks whether there is anything", 25, "a second")
{
    public override double Take()
    {
        using var client = new RunningClient();
        client.Load(5);
        return client.Looks(10);
    }
}

public sealed class FirstScreenMemory() : Measure("first screen: memory", 200, "MB")
{
    public override double Take()
    {
        using var client = new RunningClient();
        // The share that Load returns is dropped here; the call only comes first so that memory is
        // read after the start.
        client.Load(5);
        return client.Megabytes;
    }
}

public sealed class BattleMemory() : Measure("the first battle, reached over the map: memory", 300, "MB")
{
    public override double Take()
    {
        using var client = RunningClient.Fly("battle");
        client.Load(5);
        return client.Megabytes;
    }
}
