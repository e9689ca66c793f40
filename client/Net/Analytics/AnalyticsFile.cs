using System.Text.Encodings.Web;
using System.Text.Json;
using Engine;

namespace QMNet.Analytics;

/// <summary>A line of JSON for each call. Begins anew when the file has grown large.</summary>
public sealed class AnalyticsFile(string path) : IAnalyticsReceiver
{
    private const int Largest = 1_000_000;
    private static readonly JsonSerializerOptions Readable = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public void Receive(string service, string call, IReadOnlyDictionary<string, object> values)
    {
        var told = new { time = DateTime.UtcNow, service, call, values };
        try
        {
            if (new FileInfo(path) is { Exists: true, Length: > Largest }) File.Move(path, path + ".old", overwrite: true);
            File.AppendAllText(path, JsonSerializer.Serialize(told, Readable) + "\n");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"An event cannot be kept: {error.Message}"); // an exception would be an event too
        }
    }
}
