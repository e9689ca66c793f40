using System.Collections;
using Engine;
using QMNet.Packets.Reflection;
using QMNet.WebSockets;

namespace QMNet;

/// <summary>
/// The connection to the node that holds the hero's location. It never comes back by itself after a drop: the map opens
/// it again when it needs it.
/// </summary>
public sealed class ReflectionNetManager : IReflectionNetManager, IDisposable
{
    private const int MostTries = 4;
    private const float PongDelay = 5;

    private readonly INotifier _notifier;
    private readonly HandlerTable _handlers = new(), _innerHandlers = new();
    private WebSocketWrapper? _ws;
    private int _connectTries, _pongs;
    /// <summary>Changes with every start and close, so that a late answer to an earlier lookup opens nothing.</summary>
    private int _attempt;

    public ReflectionNetManager(INotifier notifier)
    {
        _notifier = notifier;
        AddPersistentHandler("Reflection.ActiveBotsCount", message => MessageBotsCount(message.Int("count")));
        AddPersistentHandler("Reflection.Disconnected", _ => CloseConnection());
    }

    public event NetEvent? OnDisconnect, OnLost;

    public bool IsWorking() => _ws is { Connected: true };
    public void SendPacket(Packet packet) => _ws?.SendString(packet.json);
    public void AddPersistentHandler(string packetName, PacketHandler handler) => _innerHandlers.Add(packetName, handler);
    public void AddHandler(string packetName, PacketHandler handler) => _handlers.Add(packetName, handler);
    public void ClearHandlers() => _handlers.Clear();

    public void StartConnection(string userId, string heroId, string token, IErrorHandler errorHandler, bool requestProfile)
    {
        var attempt = ++_attempt;
        LookupAPI.RequestNode(ServerUrl.Route($"reflection?userId={userId}&heroId={heroId}"), Connect, Fail);

        void Connect(string nodeId)
        {
            if (attempt != _attempt) return;
            Drop();
            if (attempt != _attempt) return; // somebody who heard of the drop has started anew
            _ws = new WebSocketWrapper(ServerUrl.Socket($"ws/reflection?nodeId={nodeId}&userId={userId}&heroId={heroId}&token={token}"))
            {
                OnConnectFail = Fail,
                OnConnectSuccess = () => ManageConnectionSuccess(requestProfile),
                OnReceive = ParseReplyAndReact,
                OnDisconnect = ManageConnectTermination,
            };
        }

        void Fail(string error)
        {
            if (attempt != _attempt) return;
            if (++_connectTries < MostTries)
            {
                StartConnection(userId, heroId, token, errorHandler, requestProfile);
                return;
            }
            _connectTries = 0;
            errorHandler.HandleError(UserAPI.GetFatalError(error, "2010"));
        }
    }

    public void CloseConnection()
    {
        _attempt++;
        Drop();
    }

    public void Dispose()
    {
        CloseConnection();
        ClearHandlers();
    }

    public void ParseReplyAndReact(string data)
    {
        if (data == "pong") _pongs++;
        else HandlerTable.Dispatch(data, _handlers, _innerHandlers);
    }

    public IEnumerator Ping(Action onFail) => Ping(onFail, onFail);

    public IEnumerator Ping(IErrorHandler errorHandler) =>
        Ping(() => { }, () => errorHandler.HandleError(I18N.Instance.GetFatalError("2011")));

    private IEnumerator Ping(Action onClosed, Action onSilence)
    {
        // Only pongs from now on count: an old one would prove a dead connection alive.
        var (pongs, end) = (_pongs, Project.Current.Loop.Now + PongDelay);
        _ws?.SendString("ping");
        while (IsWorking() && _pongs == pongs && Project.Current.Loop.Now <= end) yield return null;
        if (!IsWorking()) onClosed();
        else if (_pongs == pongs) onSilence();
    }

    private void ManageConnectionSuccess(bool requestProfile)
    {
        _connectTries = 0;
        SendPacket(new RequireLocationState());
        if (requestProfile) SendPacket(new RequireOwnProfile());
    }

    private void ManageConnectTermination()
    {
        Log.Info("inner disconnect");
        OnDisconnect?.Invoke();
        OnLost?.Invoke();
    }

    private void Drop()
    {
        _ws?.Disconnect();
        OnDisconnect?.Invoke();
        _ws = null;
    }

    private void MessageBotsCount(int count) =>
        _notifier.Notify(Say("dungeon.activebots").Fill(count));
}
