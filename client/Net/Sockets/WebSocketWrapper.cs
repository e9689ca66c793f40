using System.Collections;
using Engine;
using Engine.Loop;

namespace QMNet.WebSockets;

public delegate void OnReceiveData(string text);
public delegate void OnException(string error);
public delegate void WSEvent();

/// <summary>
/// The transport beneath the three connections. It connects as soon as it is made and hands over what it receives one text
/// a fixed step, so that a burst never blocks a frame. Whoever makes it sets the callbacks at once and decides what a
/// failure means.
/// </summary>
public sealed class WebSocketWrapper
{
    private readonly WebSocketClient _ws;

    public OnReceiveData? OnReceive;
    public OnException? OnConnectFail;
    public WSEvent? OnConnectSuccess;
    public WSEvent? OnDisconnect;

    public WebSocketWrapper(string url)
    {
        _ws = new WebSocketClient(url);
        Reconnect();
    }

    public bool Connected => _ws.Connected;

    /// <summary>Tries anew with the same address and callbacks.</summary>
    public void Reconnect() => Project.Current.Loop.Routines.Run(ConnectionManager());

    /// <summary>Lost when the connection is not open.</summary>
    public void SendString(string data) => _ws.Send(data);

    /// <summary>Nothing is heard of this connection any more, whatever state it was in.</summary>
    public void Disconnect()
    {
        OnReceive = null;
        OnConnectFail = null;
        OnConnectSuccess = null;
        OnDisconnect = null;
        _ws.Close();
    }

    /// <summary>The next text that came before the connection ended; null when there is none left.</summary>
    public string? TakeLeftover() => _ws.TryReceive(out var text) ? text : null;

    private IEnumerator ConnectionManager()
    {
        yield return _ws.Connect();
        if (Connected) Project.Current.Loop.Routines.Run(NetworkCycle(), Pace.Fixed);
        else OnConnectFail?.Invoke(_ws.Error);
    }

    private IEnumerator NetworkCycle()
    {
        yield return null;
        Begin();
        while (true)
        {
            // Read before the text is taken: the pass that sees the end still delivers.
            var connected = Connected;
            Deliver();
            if (!connected) break;
            yield return null;
        }
        OnDisconnect?.Invoke();
    }

    private void Begin()
    {
        try { OnConnectSuccess?.Invoke(); }
        catch (Exception error) { Log.Exception(error); }
    }

    /// <summary>One message that cannot be handled must not silence the connection.</summary>
    private void Deliver()
    {
        if (!_ws.TryReceive(out var text) || text == "") return;
        try { OnReceive?.Invoke(text); }
        catch (Exception error) { Log.Exception(error); }
    }
}
