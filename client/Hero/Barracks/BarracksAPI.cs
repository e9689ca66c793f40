using Utils.WebRequest;

namespace QMNet;

public static class BarracksAPI
{
    /// <summary>The ids of the units for hire. A failure is told first, in the player's words; then there are none.</summary>
    public static void GetBarracks(string lId, string bId, Action<IReadOnlyList<string>> onSuccess, Action<string> onFail) =>
        WebRequest.Get(ServerUrl.Http($"hires/{lId}/{bId}")).Run(answer => answer.Items("units").Select(unit => unit.Text()).ToArray(), onSuccess, error =>
        {
            onFail(I18N.Instance.GetFailure(error));
            onSuccess([]);
        });
}
