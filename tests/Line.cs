/*
 * Stands in for the connections: what the client sends is gathered in Sent, and Push hands a
 * message to the handlers as if the server had sent it. Handlers of every kind share one table,
 * and clearing does nothing, so they outlive a change of scene or clan.
 */
using System.Collections;
using QMNet;

namespace Tests;

/// <summary>The hero's connections, with the test at their other end.</summary>
internal sealed class Line : IReflectionNetManager, IEventManager
{
    private readonly HandlerTable _handlers = new();

    public List<string> Sent { get; } = [];
    /// <summary>
    /// Subscribers are accepted and forgotten; of these events only OnLost is ever raised.
    /// </summary>
    public event NetEvent? OnDisconnect { add { } remove { } }
    public event NetEvent? OnRestored { add { } remove { } }
    public event NetEvent? Restored { add { } remove { } }
    public event NetEvent? OnLost;

    public bool IsUp { get; set; } = true;

    public void Lose()
    {
        // Set first, so that whoever hears OnLost already finds the line down.
        IsUp = false;
        OnLost?.Invoke();
    }

    public void Push(string message) => HandlerTable.Dispatch(message, _handlers);
    public void RecieveData(string data) => Push(data);
    public void SendPacket(Packet packet)
    {
        // What is sent while the line is down is dropped, not kept for later.
        if (IsUp) Sent.Add(packet.json);
    }

    public void AddPersistentHandler(string packetName, PacketHandler handler) => _handlers.Add(packetName, handler);
    public void AddHandler(string packetName, PacketHandler handler) => _handlers.Add(packetName, handler);
    public void AddSceneContextHandler(string packetName, PacketHandler handler) => _handlers.Add(packetName, handler);
    public void AddClanHandler(string packetName, PacketHandler handler) => _handlers.Add(packetName, handler);
    public void ClearHandlers() { }
    public void ClearClanHandlers() { }
    public bool IsWanted => true;
    public bool IsWorking() => IsUp;
    public IEnumerator Ping(IErrorHandler errorHandler) => Ping(() => { });
    public IEnumerator Ping(Action onFail) { yield break; }
}
