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
