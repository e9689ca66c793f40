using System.Collections;
using Engine.Loop;
using QMNet.Packets.Battle;
using QMNet.WebSockets;
using Utils.WebRequest;

namespace QMNet;

/// <summary>
/// The connection to the node that runs one battle. From the battle's state on, its messages are held back until the battle
/// scene is ready for them. Persistent handlers see each held message twice: when it comes and when it is handed over.
/// </summary>
public sealed class BattleNetManager : IBattleNetManager, IDisposable
{
    /// <summary>With the moment at which each came, in real time.</summary>
    private readonly Queue<(string Text, double Came)> _recieveQueue = new();
    private readonly HandlerTable _handlers = new(), _persistentHandlers = new();
    private WebSocketWrapper? _ws;
    private Action _join = () => { };
    private Action<string> _onFail = _ => { };
    private string _battleId = "";
    private bool _isOver, _isDuel;
    /// <summary>Whether the player comes, said anew on each line until the battle has begun.</summary>
    private Packet? _answer;
    /// <summary>The line can be spoken into; on it the battle was told as it stands.</summary>
    private bool _isOpen, _isTold;
    /// <summary>Changes with every join and close, so that a late answer to an earlier lookup opens nothing.</summary>
    private int _attempt;

    public BattleNetManager() => Reconnection = new(() => _join(), cause =>
    {
        var onFail = _onFail;
        CloseConnection();
        onFail(UserAPI.GetFatalError(cause, "2016"));
    });

    /// <summary>
    /// The battle has ended while the player was cut off from it, and nobody can tell how. False: of this one he had seen nothing yet.
    /// </summary>
    public event Action<bool>? EndedUnseen;

    /// <summary>
    /// Leads into a battle whose line was lost or did not come about: it goes on without the player, and begins for him with
    /// its state anew.
    /// </summary>
    public Reconnection Reconnection { get; }
    public bool IsReady { get; private set; } = true;
    public bool IsWanted => Reconnection.IsWanted;
    public bool IsFighting => BattleState != null && (!_isOver || _recieveQueue.Count > 0);
    public bool IsConnected => _ws is { Connected: true };
    public BattleStateData? BattleState { get; private set; }

    private static double Now => Project.Current.Loop.RealNow;

    public void AddSceneContextHandler(string packetName, PacketHandler handler) => _handlers.Add(packetName, handler);
    public void AddPersistentHandler(string packetName, PacketHandler handler) => _persistentHandlers.Add(packetName, handler);
    public void ClearHandlers() => _handlers.Clear();

    /// <summary>Leaves any earlier battle.</summary>
    public void ConnectToBattle(string battleId, string heroId, string aggressorId, string terrainId, string sign, string isDuel, Action<string> onFail)
    {
        CloseConnection();
        (_battleId, _isDuel, _onFail, _join) = (battleId, isDuel == "true", onFail, Join);
        Reconnection.Begin();
        Join();

        void Join()
        {
            var attempt = _attempt;
            LookupAPI.RequestNode(ServerUrl.Route($"battle?battleId={battleId}"), nodeId =>
            {
                if (attempt != _attempt) return;
                ServerUrl.Path battle = $"nodeId={nodeId}&battleId={battleId}&userId={UserAPI.userId}&heroId={heroId}&aggressorId={aggressorId}";
                StartConnectionTo(ServerUrl.Socket($"ws/battle?{battle}&terrainId={terrainId}&sign={sign}&token={LoginAPI.Token}&isDuel={isDuel}"), onFail);
            }, error =>
            {
                if (attempt != _attempt) return;
                if (Json.TryParse(error) == null)
                {
                    Reconnection.Lost(error);
                    return;
                }
                var (wasJoined, wasSeen) = (Reconnection.IsRestoring, BattleState != null);
                CloseConnection();
                if (wasJoined) EndedUnseen?.Invoke(wasSeen);
                else ParseReplyAndReact("""{"$type":"Battle.Cancelled"}"""); // it was called off before the player came
            });
        }
    }

    public void StartConnectionTo(string url, Action<string> onFail)
    {
        _ws?.Disconnect();
        (_isOver, _isOpen, _isTold, _onFail) = (false, false, false, onFail);
        var ws = _ws = new WebSocketWrapper(url);
        ws.OnConnectSuccess = Answer;
        ws.OnConnectFail = error => Reconnection.Lost(error);
        ws.OnReceive = ParseReplyAndReact;
        ws.OnDisconnect = () => Project.Current.Loop.Routines.Run(HearOut(ws), Pace.Fixed);
    }

    /// <summary>Nothing of this battle, said or heard, may reach the next one.</summary>
    public void CloseConnection()
    {
        _attempt++;
        Reconnection.Stop();
        _ws?.Disconnect();
        _ws = null;
        (BattleState, _answer, _isOpen, _isTold) = (null, null, false, false);
        _recieveQueue.Clear();
    }

    public void Dispose()
    {
        CloseConnection();
        ClearHandlers();
    }

    /// <summary>
    /// Orders mean the battle that the player sees. Kept for another line, or given before the battle was told anew, they would
    /// end turns that he has not seen.
    /// </summary>
    public void SendPacket(Packet packet)
    {
        var isAnswer = packet is Accept or Cancel;
        if (isAnswer) _answer = packet;
        if (_isOpen && (isAnswer || _isTold)) _ws!.SendString(packet.json);
    }

    public void SetReady()
    {
        IsReady = true;
        while (IsReady && _recieveQueue.TryDequeue(out var held)) React(held.Text, Now - held.Came);
    }

    public void ParseReplyAndReact(string data) => React(data, 0);

    /// <param name="held">Seconds for which it has waited here, in which the time of a turn ran on.</param>
    private void React(string data, double held)
    {
        if (!HandlerTable.TryRead(data, out var name, out var message)) return;
        if (held > 0 && name == "Battle.TimeoutUpdated") message["timeout"] = Math.Max(0, message.Long("timeout") - (long)(held * 1000));
        if (name == "Battle.State")
        {
            (BattleState, _isTold) = (new BattleStateData(_battleId, message, _isDuel), true);
            _recieveQueue.Clear();
            _handlers.Dispatch(name, message);
            _persistentHandlers.Dispatch(name, message);
            IsReady = false;
            return;
        }
        _isOver |= name is "Battle.Finished" or "Battle.Cancelled";
        if (IsReady) _handlers.Dispatch(name, message);
        else _recieveQueue.Enqueue((data, Now));
        _persistentHandlers.Dispatch(name, message);
    }

    /// <summary>Declines a duel without joining it. Nobody waits for the outcome.</summary>
    public void RefuseBattle(string battleId, string heroId, string aggressorId, string sign) =>
        LookupAPI.RequestNode(ServerUrl.Route($"battle?battleId={battleId}"), nodeId =>
        {
            ServerUrl.Path battle = $"nodeId={nodeId}&userId={UserAPI.userId}&heroId={heroId}&battleId={battleId}&aggressorId={aggressorId}";
            WebRequest.Post(ServerUrl.Http($"battles/cancel?{battle}&sign={sign}&token={LoginAPI.Token}&isDuel=true")).Run(null, null);
        }, _ => { });

    /// <summary>
    /// The server hangs up right after the last blows, which may still wait here. Without an end of the battle among them
    /// the line was lost.
    /// </summary>
    private IEnumerator HearOut(WebSocketWrapper ws)
    {
        yield return null;
        while (ws == _ws && ws.TakeLeftover() is { } text)
        {
            ParseReplyAndReact(text);
            yield return null;
        }
        if (ws == _ws && !_isOver) Reconnection.Lost();
    }

    private void Answer()
    {
        _isOpen = true;
        Reconnection.Opened();
        if (BattleState == null && _answer != null) _ws!.SendString(_answer.json);
    }
}
