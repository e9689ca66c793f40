using System.Collections;
using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;
using Engine.Loop;

namespace QMNet.WebSockets;

/// <summary>Texts to and from one address, over one connection after the other. What was received outlives them.</summary>
internal sealed class WebSocketClient(string url)
{
    private readonly ConcurrentQueue<string> _received = new();
    private SocketLink? _link;

    public bool Connected => _link is { IsOpen: true };
    /// <summary>Why the last attempt failed, if it did.</summary>
    public string Error { get; private set; } = "";

    /// <summary>A routine that ends when the connection is open or the attempt has failed.</summary>
    public IEnumerator Connect()
    {
        Error = "";
        var link = _link = new SocketLink(url, _received, Project.Current.Loop.Wake);
        link.Opening.Counted();
        do yield return null;
        while (!link.Opening.IsCompleted);
        if (!link.IsOpen) Error = "Websocket connetion failed";
    }

    public bool TryReceive([NotNullWhen(true)] out string? text) => _received.TryDequeue(out text);
    public void Send(string text) => _link?.Send(text);
    public void Close() => _link?.Close();
}
