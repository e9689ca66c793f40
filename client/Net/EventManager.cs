/*
 * Keeps one websocket for the hero and spreads what arrives over three handler tables that are
 * cleared separately. ConnectTo creates the socket, whose callbacks lead to OnConnect or Lose;
 * Lose passes the cause to Reconnection, which tries the same socket again or ends in GiveUp.
 * Packets sent without a connection wait in a queue that closing does not empty, so they go out
 * with the next one.
 */
using QMNet.WebSockets;

namespace QMNet;

/// <summary>The hero's event bus. A connection that drops is opened again; what is sent meanwhile waits.</summary>
public sealed class EventManager : IEventManager, IDisposable
{
    private readonly INotifier _notifier;
    private readonly HandlerTable _handlers = new(), _playerHandlers = new(), _clanHandlers = new();
    private readonly Queue<string> _messageQueue = new();
    private WebSocketWrapper? _ws;
    private Action<string> _onFail = _ => { };
    private bool _wasLost;

    public EventManager(INotifier notifier)
    {
        _notifier = notifier;
        Reconnection = new(() => _ws?.Reconnect(), GiveUp);
        AddPersistentHandler("WorldEvents.DontWorryBeHappy", _ => NotifyOfMaintenance());
    }

    public event NetEvent? Restored;

    public Reconnection Reconnection { get; }
    public bool IsConnected => _ws is { Connected: true };

    public void AddSceneContextHandler(string packetName, PacketHandler handler) => _handlers.Add(packetName, handler);
    public void AddPersistentHandler(string packetName, PacketHandler handler) => _playerHandlers.Add(packetName, handler);
    public void AddClanHandler(string packetName, PacketHandler handler) => _clanHandlers.Add(packetName, handler);
    public void ClearHandlers() => _handlers.Clear();
    public void ClearClanHandlers() => _clanHandlers.Clear();

    /// <summary>Success is called after every connection, the first and each later one.</summary>
    public void ConnectTo(string url, Action onSuccess, Action<string> onFail)
    {
        // Ends the old watch and any pending retry, and lets go of the old socket, before a new
        // one takes the field.
        CloseConnection();
        (_onFail, _wasLost) = (onFail, false);
        Reconnection.Begin();
        _ws = new WebSocketWrapper(url)
        {
            OnReceive = RecieveData,
            OnConnectFail = Lose,
            OnConnectSuccess = OnConnect,
            OnDisconnect = () => Lose(Reconnection.Broken),
        };
        // Added behind OnConnect, so the waiting texts have been sent and Restored has been raised
        // before the caller hears of success.
        _ws.OnConnectSuccess += () => onSuccess();
    }

    public void CloseConnection()
    {
        Reconnection.Stop();
        _ws?.Disconnect();
        _ws = null;
    }

    public void SendPacket(Packet packet)
    {
        // The socket opens a moment before the waiting texts go out: nothing may overtake them.
        if (IsConnected && _messageQueue.Count == 0) _ws!.SendString(packet.json);
        else _messageQueue.Enqueue(packet.json);
    }

    public void RecieveData(string data)
    {
        // A bare ping is no JSON and would only log a warning. Other texts reach the scene's
        // handlers first, then the persistent ones, then the clan's.
        if (data != "ping") HandlerTable.Dispatch(data, _handlers, _playerHandlers, _clanHandlers);
    }

    public void Dispose()
    {
        CloseConnection();
        ClearClanHandlers();
        ClearHandlers();
    }

    private void OnConnect()
    {
        Reconnection.Opened();
        while (_messageQueue.TryDequeue(out var text)) _ws!.SendString(text);
        // Still false when the very first attempt succeeds, so Restored is not raised then.
        if (_wasLost) Restored?.Invoke();
        _wasLost = false;
    }

    private void Lose(string cause)
    {
        _wasLost = true;
        Reconnection.Lost(cause);
    }

    private void GiveUp(string cause)
    {
        // Closing comes first: if _onFail calls ConnectTo at once, its new socket must not be
        // closed here.
        CloseConnection();
        _onFail(UserAPI.GetFatalError(cause, "2012"));
    }

    private void NotifyOfMaintenance() => _notifier.Notify(I18N.Instance.GetServerOrClientString("maintenance.notify"));
}
