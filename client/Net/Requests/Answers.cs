using System.Diagnostics.CodeAnalysis;
using System.Text.Json.Nodes;
using Engine;
using QMNet;

namespace Utils.WebRequest;

public static class Answers
{
    /// <summary>
    /// Runs a request whose answer is JSON and hands on what <paramref name="read"/> makes of it. An answer that is no
    /// JSON object or array, or of which nothing (null) can be made, is a failure: whoever waits must not wait for ever.
    /// </summary>
    public static WebRequest Run<T>(this WebRequest request, Func<JsonNode, T?> read, Action<T>? onSuccess, Action<string>? onFail) =>
        request.Run(text =>
        {
            if (TryRead(text, read, out var result)) onSuccess?.Invoke(result);
            else onFail?.Invoke("");
        }, onFail);

    private static bool TryRead<T>(string text, Func<JsonNode, T?> read, [NotNullWhen(true)] out T? result)
    {
        result = default;
        try
        {
            if (Json.TryParse(text) is (JsonObject or JsonArray) and var answer && read(answer) is { } made)
            {
                result = made;
                return true;
            }
            Log.Warning("An answer could not be used.");
        }
        catch (Exception error) { Log.Exception(error); }
        return false;
    }
}
