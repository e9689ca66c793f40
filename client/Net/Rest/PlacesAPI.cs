using System.Text.Json.Nodes;
using Utils.WebRequest;

namespace QMNet;

public static class TeleportAPI
{
    /// <param name="read">Makes a route of its destination's location id and its description.</param>
    public static void RequestTeleports<T>(Func<string, JsonNode?, T> read, Action<T[]> onSuccess, Action<string> onFail) =>
        WebRequest.Get(ServerUrl.Hero($"teleports")).Run(
            answer => answer.Items("routes").Select(route => read(route.Child("destination").Text("locationId"), route)).ToArray(), onSuccess, onFail);
}

public static class BarracksAPI
{
    /// <summary>The ids of the units for hire. After a failure there are none, and then follows the reason, in the player's words.</summary>
    public static void GetBarracks(string lId, string bId, Action<IReadOnlyList<string>> onSuccess, Action<string> onFail) =>
        WebRequest.Get(ServerUrl.Http($"hires/{lId}/{bId}")).Run(answer => answer.Items("units").Select(unit => unit.Text()).ToArray(), onSuccess, error =>
        {
            onSuccess([]);
            onFail(I18N.Instance.GetFailure(error));
        });
}

public static class MiniMapAPI
{
    public static IAsyncOperation RequestMap<T>(string locationId, Func<JsonNode, T> read, Action<T> onSuccess, Action<string> onFail) =>
        WebRequest.Get(ServerUrl.Http($"locations/{locationId}/map")).Run(read, onSuccess, onFail);
}
