/*
 * Sends the requests that create daily tasks and take rewards, and hands the outcome to the
 * caller's callbacks.
 */
using Utils.WebRequest;

namespace QMNet;

/// <summary>Daily tasks of the hero and tasks of its clan.</summary>
public static class TasksAPI
{
    /// <summary>
    /// Passes no success callback; the caller follows the returned operation instead.
    /// </summary>
    public static IAsyncOperation RequestTasks(Action<string> onFail) => WebRequest.Post(ServerUrl.Hero($"create-daily-tasks")).Run(null, onFail);

    public static void RequestRewards(string id, Action<string> onSuccess, Action<string> onFail) =>
        WebRequest.Post(ServerUrl.Hero($"take-daily-task-reward"), Task(id)).Run(onSuccess, onFail);

    /// <summary>
    /// The path names only the clan, so hero and user go into the query and the task id into the
    /// body.
    /// </summary>
    public static void RequestClanRewards(string clanId, string taskId, Action<string> onSuccess, Action<string> onFail) =>
        WebRequest.Post(ServerUrl.Http($"clans/{clanId}/take-clan-task-reward?heroId={HeroAPI.HeroId}&userId={UserAPI.userId}"), Task(taskId))
            .Run(onSuccess, onFail);

    private static string Task(string id) => PacketText.WriteQuoted(("taskId", id));
}
