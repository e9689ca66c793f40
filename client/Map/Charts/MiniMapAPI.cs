/*
 * Requests a location's map from the server and hands what read makes of the answer to onSuccess.
 */
using System.Text.Json.Nodes;
using Utils.WebRequest;

namespace QMNet;

public static class MiniMapAPI
{
    public static IAsyncOperation RequestMap<T>(string locationId, Func<JsonNode, T> read, Action<T> onSuccess, Action<string> onFail) =>
        WebRequest.Get(ServerUrl.Http($"locations/{locationId}/map")).Run(read, onSuccess, onFail);
}
