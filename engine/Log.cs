namespace Engine;

public enum LogKind { Info, Warning, Error, Exception }

public readonly record struct LogEntry(LogKind Kind, string Message, string StackTrace);

/// <summary>What the game has to say to its makers. Never write a token, a password or a whole URL here.</summary>
public static class Log
{
    /// <summary>Every entry, on the thread that wrote it.</summary>
    public static event Action<LogEntry>? Written;

    public static void Info(string message) => Write(new(LogKind.Info, message, ""));
    public static void Warning(string message) => Write(new(LogKind.Warning, message, ""));
    public static void Error(string message) => Write(new(LogKind.Error, message, ""));
    public static void Exception(Exception error) => Write(new(LogKind.Exception, $"{error.GetType().Name}: {error.Message}", error.StackTrace ?? ""));

    private static void Write(LogEntry entry)
    {
        Console.Error.WriteLine($"{DateTime.Now:HH:mm:ss.fff} {entry.Kind}: {entry.Message}{(entry.StackTrace == "" ? "" : "\n" + entry.StackTrace)}");
        Written?.Invoke(entry);
    }
}
