/*
 * Fetches talents, units, resources and recipes from the server with one GET each. The first three
 * hand over the answer as raw text for the caller to parse, while recipes arrive as finished
 * objects.
 */
using Crafting;
using Utils.WebRequest;

namespace QMNet;

/// <summary>The catalogues that are the same for everybody. Failures come ready for the error screen.</summary>
public static partial class ContentAPI
{
    public static void RequestTalents(string raceId, string classId, Action<string> onSuccess, Action<string> onError) =>
        Request(ServerUrl.Http($"talents/{raceId}/{classId}"), "2007", onSuccess, onError);

    public static void RequestUnits(Action<string> onSuccess, Action<string> onError) => Request(ServerUrl.Http($"units"), "2003", onSuccess, onError);
    public static void RequestResource(Action<string> onSuccess, Action<string> onError) => Request(ServerUrl.Http($"resources"), "2004", onSuccess, onError);

    /// <summary>
    /// Turns the raw error into the text for the error screen by way of UserAPI.GetFatalError, with
    /// a code that differs for each catalogue. Keep the codes distinct, as they are all that tells
    /// here which catalogue failed.
    /// </summary>
    private static void Request(string url, string errorCode, Action<string> onSuccess, Action<string> onError) =>
        WebRequest.Get(url).Run(onSuccess, error => onError(UserAPI.GetFatalError(error, errorCode)));
}

public static partial class CraftingAPI
{
    public static void RequestRecipes(Action<Recipe[]> onSuccess, Action<string> onError) =>
        WebRequest.Get(ServerUrl.Http($"outfit/recipes")).Run(answer => answer.Items("recipes").Select(r => new Recipe(r)).ToArray(), onSuccess, onError);
}
