using Utils.WebRequest;

namespace QMNet;

/// <summary>Asks which of the server's nodes holds a hero's location or a battle.</summary>
public static class LookupAPI
{
    /// <param name="what">A route whose values are encoded, from <see cref="ServerUrl.Route"/>.</param>
    public static void RequestNode(string what, Action<string> onSuccess, Action<string> onFailure) =>
        WebRequest.Get(ServerUrl.Http($"lookup/{what:ready}")).Run(answer => answer.Text("nodeId"), onSuccess, onFailure);
}
