using System.Text.Json.Nodes;
using Utils.WebRequest;

namespace QMNet;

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
