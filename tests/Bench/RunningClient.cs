using System.Diagnostics;
using System.Globalization;
using Tests.Pilot;

namespace Tests.Bench;

/// <summary>The client as players start it, in a process of its own, watched from outside.</summary>
public sealed class RunningClient : IDisposable
{
    private readonly Process _process;

    private RunningClient(Process process) => _process = process;

    /// <param name="folder">Where connect.json names the server; by default that of the bench.</param>
    public RunningClient(string folder = "")
    {
        var client = Environment.GetEnvironmentVariable("QUILLMERE_CLIENT") ?? Path.Combine(AppContext.BaseDirectory, "Quillmere.dll");
        _process = Process.Start(new ProcessStartInfo("dotnet", [client]) { RedirectStandardError = true, WorkingDirectory = folder })!;
        while (_process.StandardError.ReadLine() is { } line)
            if (Time(line, "first picture") is { } picture) FirstPicture = picture;
            else if (Time(line, "first button") is { } button)
            {
                FirstButton = button;
                _ = _process.StandardError.ReadToEndAsync(); // or it would block one day
                return;
            }
        throw new InvalidOperationException("The client ended before it could be used.");
    }

    /// <summary>A client of its own, flown by a pilot until that rests.</summary>
    public static RunningClient Fly(string journey)
    {
        var start = new ProcessStartInfo("dotnet", [typeof(RunningClient).Assembly.Location, "pilot", journey]) { RedirectStandardOutput = true, RedirectStandardError = true };
        // What it leaves behind must not greet the others.
        start.Environment["QUILLMERE_DATA"] = Directory.CreateTempSubdirectory("pilot").FullName;
        var process = Process.Start(start)!;
        process.BeginErrorReadLine();
        string? line;
        do line = process.StandardOutput.ReadLine() ?? throw new InvalidOperationException("The pilot has not arrived.");
        while (line != Campaign.Resting);
        _ = process.StandardOutput.ReadToEndAsync();
        return new(process);
    }

    /// <summary>Milliseconds from the start of the process.</summary>
    public double FirstPicture { get; }
    /// <summary>The same until the button that leads into the game can be pressed.</summary>
    public double FirstButton { get; }

    /// <summary>Without the program that stands in for a graphics card where there is none.</summary>
    public double Megabytes
    {
        get
        {
            _process.Refresh();
            return (_process.WorkingSet64 - SoftwareRenderer()) / 1048576.0;
        }
    }

    private static double? Time(string line, string what) =>
        line.Split(what + " after ") is [_, var time] ? double.Parse(time.Split(' ')[0], CultureInfo.InvariantCulture) : null;

    private long SoftwareRenderer()
    {
        if (!OperatingSystem.IsLinux()) return 0;
        var (sum, counts) = (0L, false);
        foreach (var line in File.ReadLines($"/proc/{_process.Id}/smaps"))
            if (line.StartsWith("Rss:", StringComparison.Ordinal)) sum += counts ? long.Parse(line[4..^2], CultureInfo.InvariantCulture) * 1024 : 0;
            else if (line.Contains('-') && line.Contains(" 0")) counts = line.Contains("libLLVM") || line.Contains("_dri.so");
        return sum;
    }

    /// <summary>Per cent of one core over some seconds, again without the stand-in.</summary>
    public double Load(double seconds)
    {
        var (before, watch) = (ProcessorTime(), Stopwatch.StartNew());
        Thread.Sleep(TimeSpan.FromSeconds(seconds));
        return (ProcessorTime() - before) / watch.Elapsed * 100;
    }

    /// <summary>How often in a second the window's thread goes on after a rest; only Linux tells.</summary>
    public double Looks(double seconds)
    {
        if (!OperatingSystem.IsLinux()) return 0;
        var (before, watch) = (Rests(), Stopwatch.StartNew());
        Thread.Sleep(TimeSpan.FromSeconds(seconds));
        return (Rests() - before) / watch.Elapsed.TotalSeconds;

        long Rests() => long.Parse(File.ReadLines($"/proc/{_process.Id}/task/{_process.Id}/status")
            .First(line => line.StartsWith("voluntary", StringComparison.Ordinal)).Split('\t')[1], CultureInfo.InvariantCulture);
    }

    private TimeSpan ProcessorTime()
    {
        _process.Refresh();
        var time = _process.TotalProcessorTime;
        if (!OperatingSystem.IsLinux()) return time;
        foreach (ProcessThread thread in _process.Threads)
            if (File.ReadAllText($"/proc/{_process.Id}/task/{thread.Id}/comm").StartsWith("llvmpipe", StringComparison.Ordinal)) time -= thread.TotalProcessorTime;
        return time;
    }

    public void Dispose()
    {
        _process.Kill();
        _process.WaitForExit();
        _process.Dispose();
    }
}
