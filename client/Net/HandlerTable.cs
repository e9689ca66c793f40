using System.Text.Json.Nodes;
using Engine;

namespace QMNet;

/// <summary>Who wants to hear of which message. Handlers of one name run in the order in which they came.</summary>
public sealed class HandlerTable
{
    private readonly Dictionary<string, PacketHandler> _handlers = [];

    /// <summary>The name of every message of every connection, for those who work on the game.</summary>
    public static event Action<string>? Received;

    public void Add(string packetName, PacketHandler handler) =>
        _handlers[packetName] = _handlers.TryGetValue(packetName, out var earlier) ? earlier + handler : handler;

    public void Clear() => _handlers.Clear();

    /// <summary>A handler that fails is reported and keeps the message from nobody else.</summary>
    public void Dispatch(string packetName, JsonNode message)
    {
        if (!_handlers.TryGetValue(packetName, out var handlers)) return;
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
            try { handler(message); }
            catch (Exception error) { Log.Exception(error); }
    }

    /// <summary>Reads a received text and hands the message to each table in turn.</summary>
    public static void Dispatch(string text, params ReadOnlySpan<HandlerTable> tables)
    {
        if (!TryRead(text, out var packetName, out var message)) return;
        foreach (var table in tables) table.Dispatch(packetName, message);
    }

    public static bool TryRead(string text, out string packetName, out JsonNode message)
    {
        (packetName, message) = ("", Json.TryParse(text)!);
        if (message == null)
        {
            Log.Warning("A received message could not be read.");
            return false;
        }
        packetName = message.Text("$type");
        Received?.Invoke(packetName);
        return true;
    }
}
