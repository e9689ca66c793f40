/*
 * Fetches the news for one locale from the server and hands it on as a Message built from the
 * answer's "revision" and "text" fields.
 */
using System.Text.Json.Nodes;
using QMNet;
using Utils.WebRequest;

namespace StartedScreen;

/// <summary>News of the game's makers, as rich text.</summary>
public readonly record struct Message(string Version, string Text);

public static class NewsAPI
{
    public static void RequestNews(string locale, Action<Message> onSuccess, Action<string>? onFail) =>
        WebRequest.Get(ServerUrl.Http($"news/{locale}")).Run(
            answer => answer as JsonObject, answer => onSuccess(new(answer.Text("revision"), answer.Text("text"))), onFail);
}
