using System.Collections;
using Engine;
using QMNet.Packets.Reflection;
using QMNet.WebSockets;

namespace QMNet;

/// <summary>The connection to the node that holds the hero's location. Lost, it is looked for anew, as the node may be another then.</summary>
public sealed class ReflectionNetManager : IReflectionNetManager, IDisposable
{
    public const string SecondConnection = "second-connection";
    private const float PongDelay = 5;

    private readonly INotifier _notifier;
    private readonly HandlerTable _handlers = new(), _innerHandlers = new();
    private WebSocketWrapper? _ws;
    private Action _open = () => { };
    private IErrorHandler? _errorHandler;
    private int _pongs;
    private bool _wasLost;
    /// <summary>Changes with every start and close, so that a late answer to an earlier lookup opens nothing.</summary>
    private int _attempt;

    public ReflectionNetManager(INotifier notifier)
    {
        _notifier = notifier;
        AddPersistentHandler("Reflection.ActiveBotsCount", message => MessageBotsCount(message.Int("count")));
        AddPersistentHandler("Reflection.Disconnected", message => BeSentAway(message.Text("reason")));
        Reconnection = new(() => _open(), GiveUp);
    }

    public event NetEvent? OnDisconnect, OnLost, OnRestored;

    public Reconnection Reconnection { get; }
    public bool IsWanted => Reconnection.IsWanted;
    public bool IsWorking() => _ws is { Connected: true };
    public void SendPacket(Packet packet) => _ws?.SendString(packet.json);
    public void AddPersistentHandler(string packetName, PacketHandler handler) => _innerHandlers.Add(packetName, handler);
    public void AddHandler(string packetName, PacketHandler handler) => _handlers.Add(packetName, handler);
    public void ClearHandlers() => _handlers.Clear();

    public void StartConnection(string userId, string heroId, string token, IErrorHandler errorHandler, bool requestProfile)
    {
        (_errorHandler, _wasLost) = (errorHandler, false);
        _open = Open;
        Reconnection.Begin();
        Open();

        void Open()
        {
            var attempt = ++_attempt;
            LookupAPI.RequestNode(ServerUrl.Route($"reflection?userId={userId}&heroId={heroId}"),
                nodeId => { if (attempt == _attempt) Connect(nodeId); },
                error => { if (attempt == _attempt) Reconnection.Lost(error); });
        }

        void Connect(string nodeId)
        {
            var attempt = _attempt;
            Drop();
            if (attempt != _attempt) return; // somebody who heard of the drop has started anew
            _ws = new WebSocketWrapper(ServerUrl.Socket($"ws/reflection?nodeId={nodeId}&userId={userId}&heroId={heroId}&token={token}"))
            {
                OnConnectFail = error => Reconnection.Lost(error),
                OnConnectSuccess = () => ManageConnectionSuccess(requestProfile),
                OnReceive = ParseReplyAndReact,
                OnDisconnect = ManageConnectTermination,
            };
        }
    }

    public void CloseConnection()
    {
        _attempt++;
        Reconnection.Stop();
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

    /// <summary>Nothing more is to be hoped for from the open connection, if there is one: it is as good as lost.</summary>
    public void Renew()
    {
        if (_ws is not { Connected: true }) return;
        _ws.Disconnect();
        _ws = null;
        ManageConnectTermination();
    }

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
        Reconnection.Opened();
        SendPacket(new RequireLocationState());
        if (requestProfile) SendPacket(new RequireOwnProfile());
        if (!_wasLost) return;
        _wasLost = false;
        OnRestored?.Invoke();
    }

    private void ManageConnectTermination()
    {
        Log.Info("inner disconnect");
        _wasLost = true;
        Reconnection.Lost();
        OnDisconnect?.Invoke();
        OnLost?.Invoke();
    }

    /// <summary>Whoever plays the same hero elsewhere would be thrown out in turn; from all else the server comes back.</summary>
    private void BeSentAway(string reason)
    {
        if (reason == SecondConnection) CloseConnection();
        else Renew();
    }

    private void GiveUp(string cause)
    {
        CloseConnection();
        _errorHandler?.HandleError(UserAPI.GetFatalError(cause, "2010"));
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
