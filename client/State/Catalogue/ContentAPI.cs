using System.Text.Json.Nodes;
using Utils.WebRequest;

namespace QMNet;

/// <summary>The catalogues that are the same for everybody. Failures come ready for the error screen.</summary>
public static class ContentAPI
{
    public static void RequestTalents(string raceId, string classId, Action<string> onSuccess, Action<string> onError) =>
        Request(ServerUrl.Http($"talents/{raceId}/{classId}"), "2007", onSuccess, onError);

    public static void RequestUnits(Action<string> onSuccess, Action<string> onError) => Request(ServerUrl.Http($"units"), "2003", onSuccess, onError);
    public static void RequestResource(Action<string> onSuccess, Action<string> onError) => Request(ServerUrl.Http($"resources"), "2004", onSuccess, onError);

    public static void RequestTemplates(Action<string> onSuccess, Action<string> onError) =>
        Request(ServerUrl.Http($"thing-templates"), "2001", onSuccess, onError);

    /// <summary>The descriptions of the races that a hero can be of. Asked for until there are some, then known for the run.</summary>
    public static void RequestRaces(Action<IReadOnlyList<JsonNode?>> onSuccess, Action<string> onError)
    {
        var known = Project.Get<LastingAnswers>();
        if (known.Races.Count > 0) onSuccess(known.Races);
        else
            WebRequest.Get(ServerUrl.Http($"races")).Run(answer => answer.Items("races"), races => onSuccess(known.Races = races),
                error => onError(UserAPI.GetFatalError(error, "2000")));
    }

    private static void Request(string url, string errorCode, Action<string> onSuccess, Action<string> onError) =>
        WebRequest.Get(url).Run(onSuccess, error => onError(UserAPI.GetFatalError(error, errorCode)));
}
