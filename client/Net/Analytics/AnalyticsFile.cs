using System.Text.Encodings.Web;
using System.Text.Json;
using Engine;

namespace QMNet.Analytics;

/// <summary>A line of JSON for each event. Begins anew when the file has grown large.</summary>
public sealed class AnalyticsFile(string path) : IAnalytics
{
    private const int Largest = 1_000_000;
    private static readonly JsonSerializerOptions Readable = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public void Handle(AnalyticEvent eventType, AnalyticData data)
    {
        var told = new { time = DateTime.UtcNow, name = eventType.ToString(), number = data.paramInt, values = data.ParamsObj };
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
