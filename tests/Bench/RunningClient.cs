using System.Diagnostics;
using System.Globalization;

namespace Tests.Bench;

/// <summary>The client as players start it, in a process of its own, watched from outside.</summary>
public sealed class RunningClient : IDisposable
{
    private readonly Process _process;

    public RunningClient()
    {
        _process = Process.Start(new ProcessStartInfo("dotnet", [Environment.GetEnvironmentVariable("QUILLMERE_CLIENT") ?? Path.Combine(AppContext.BaseDirectory, "Quillmere.dll")]) { RedirectStandardError = true })!;
        while (_process.StandardError.ReadLine() is { } line)
            if (line.Split("first picture after ") is [_, var time])
            {
                FirstPicture = double.Parse(time.Split(' ')[0], CultureInfo.InvariantCulture);
                _ = _process.StandardError.ReadToEndAsync(); // or it would block one day
                return;
            }
        throw new InvalidOperationException("The client ended before it showed anything.");
    }

    /// <summary>Milliseconds from the start of the process.</summary>
    public double FirstPicture { get; }

    /// <summary>Without the program that stands in for a graphics card where there is none.</summary>
    public double Megabytes
    {
        get
        {
            _process.Refresh();
            return (_process.WorkingSet64 - SoftwareRenderer()) / 1048576.0;
        }
    }

    private long SoftwareRenderer()
    {
        if (!OperatingSystem.IsLinux()) return 0;
        var (sum, counts) = (0L, false);
        foreach (var line in File.ReadLines($"/proc/{_process.Id}/smaps"))
            if (line.StartsWith("Rss:", StringComparison.Ordinal)) sum += counts ? long.Parse(line[4..^2], CultureInfo.InvariantCulture) * 1024 : 0;
            else if (line.Contains('-') && line.Contains(" 0")) counts = line.Contains("libLLVM") || line.Contains("_dri.so");
        return sum;
    }

    /// <summary>Per cent of one core over some seconds.</summary>
    public double Load(double seconds)
    {
        _process.Refresh();
        var (before, watch) = (_process.TotalProcessorTime, Stopwatch.StartNew());
        Thread.Sleep(TimeSpan.FromSeconds(seconds));
        _process.Refresh();
        return (_process.TotalProcessorTime - before) / watch.Elapsed * 100;
    }

    public void Dispose()
    {
        _process.Kill();
        _process.WaitForExit();
        _process.Dispose();
    }
}
