/*
 * Sends exceptions to analytics, both those logged during this run and those that ended an earlier
 * one. CrashReports hooks the process-wide handler and writes the fatal exception to a file, since
 * a dying program cannot count on sending it. At the next start CathBugs takes these files and
 * sends each, then goes on hearing the log.
 */
using Engine;
using Engine.Loop;
using Engine.Scenes;
using QMNet.Analytics;

namespace Quillmere.Shell;

/// <summary>Tells the makers of everything that goes wrong, and of what ended an earlier run.</summary>
public sealed class CathBugs : Component
{
    private GameLoop _loop = null!;
    private CrashReports _crashes = null!;

    private void Initialize(GameLoop loop, CrashReports crashes) => (_loop, _crashes) = (loop, crashes);

    protected override void OnStart()
    {
        // Listening begins before the old reports are read, so an exception logged meanwhile is
        // heard too.
        While(() => Log.Written += Hear, () => Log.Written -= Hear);
        foreach (var (text, time) in _crashes.TakeAll()) SendError(text, $"Time: {time:u}");
    }

    /// <summary>On any thread.</summary>
    private void Hear(LogEntry entry)
    {
        // Other kinds of entry are dropped here; exceptions are handed to the loop, so SendError
        // runs there and not on the thread that logged.
        if (entry.Kind == LogKind.Exception) _loop.Post(() => SendError(entry.Message, entry.StackTrace));
    }

    private static void SendError(string condition, string stackTrace) => AnalyticsEventManager.Instance?.SendEvent(
        AnalyticEvent.ReportError, new(ParamsObj: new Dictionary<string, object> { ["condition"] = condition, ["stackTrace"] = stackTrace }));
}

/// <summary>Keeps what ended the program until the next run.</summary>
public sealed class CrashReports : IDisposable
{
    private readonly string _folder;

    public CrashReports(string folder)
    {
        _folder = folder;
        AppDomain.CurrentDomain.UnhandledException += Keep;
    }

    /// <summary>
    /// Gives back the stored reports, oldest first, and deletes each file once it is read. A
    /// missing folder means an empty list.
    /// </summary>
    public IReadOnlyList<(string Text, DateTime Time)> TakeAll()
    {
        var reports = new List<(string, DateTime)>();
        if (!Directory.Exists(_folder)) return reports;
        // Names hold a UTC time of fixed width, so ordinal order is order of time: 090507-042
        // comes before 090507-113.
        foreach (var file in Directory.GetFiles(_folder, "crash-*.txt").Order(StringComparer.Ordinal))
            try
            {
                // The time must be read while the file still exists. If only the deletion fails,
                // the report is still returned and turns up again next run.
                reports.Add((File.ReadAllText(file), File.GetLastWriteTimeUtc(file)));
                File.Delete(file);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                Log.Warning($"A crash report cannot be read: {error.Message}");
            }
        return reports;
    }

    /// <summary>
    /// The event belongs to the process and would otherwise keep this object alive and writing.
    /// </summary>
    public void Dispose() => AppDomain.CurrentDomain.UnhandledException -= Keep;

    private void Keep(object sender, UnhandledExceptionEventArgs crash)
    {
        try
        {
            Directory.CreateDirectory(_folder);
            File.WriteAllText(Path.Combine(_folder, $"crash-{DateTime.UtcNow:yyyyMMdd-HHmmss-fff}.txt"), Log.WithoutQueries($"{crash.ExceptionObject}"));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { Console.Error.WriteLine(error.Message); }
    }
}
