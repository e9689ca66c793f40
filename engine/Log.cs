using System.Text.RegularExpressions;

namespace Engine;

public enum LogKind { Info, Warning, Error, Exception }

public readonly record struct LogEntry(LogKind Kind, string Message, string StackTrace);

/// <summary>What the game has to say to its makers. Never write a token or a password here.</summary>
public static partial class Log
{
    /// <summary>Every entry, on the thread that wrote it.</summary>
    public static event Action<LogEntry>? Written;

    public static void Info(string message) => Write(new(LogKind.Info, message, ""));
    public static void Warning(string message) => Write(new(LogKind.Warning, message, ""));
    public static void Error(string message) => Write(new(LogKind.Error, message, ""));
    public static void Exception(Exception error) => Write(new(LogKind.Exception, $"{error.GetType().Name}: {error.Message}", error.StackTrace ?? ""));

    /// <summary>The queries of addresses hold tokens, and the texts of exceptions may hold addresses.</summary>
    public static string WithoutQueries(string text) => text.Contains("://") ? Query().Replace(text, "$1?…") : text;

    private static void Write(LogEntry entry)
    {
        entry = entry with { Message = WithoutQueries(entry.Message) };
        Console.Error.WriteLine($"{DateTime.Now:HH:mm:ss.fff} {entry.Kind}: {entry.Message}{(entry.StackTrace == "" ? "" : "\n" + entry.StackTrace)}");
        Written?.Invoke(entry);
    }

    [GeneratedRegex(@"(\w+://[^\s?]*)\?[^\s'""]*")]
    private static partial Regex Query();
}
