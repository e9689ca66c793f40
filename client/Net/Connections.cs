using System.Collections;
using System.Text.Json.Nodes;

namespace QMNet;

/// <summary>Handles one kind of received message; the argument is the message's root.</summary>
public delegate void PacketHandler(JsonNode message);

public delegate void NetEvent();

/// <summary>The hero's event bus: everything that happens to the hero, the account, the clan and the world is pushed here.</summary>
public interface IEventManager
{
    /// <summary>Until the next change of scene.</summary>
    void AddSceneContextHandler(string packetName, PacketHandler handler);
    /// <summary>As long as the connection's owner lives.</summary>
    void AddPersistentHandler(string packetName, PacketHandler handler);
    void AddClanHandler(string packetName, PacketHandler handler);
    void ClearHandlers();
    void ClearClanHandlers();
    /// <summary>Sends now, or with the next successful connection.</summary>
    void SendPacket(Packet packet);
    /// <summary>Hands a message to whoever listens for it.</summary>
    void RecieveData(string data);
    /// <summary>It is open after a break, or after an attempt in vain. What was pushed meanwhile never comes.</summary>
    event NetEvent? Restored;
}

/// <summary>The connection to the node that holds the hero's current location.</summary>
public interface IReflectionNetManager
{
    IEnumerator Ping(IErrorHandler errorHandler);
    IEnumerator Ping(Action onFail);
    bool IsWorking();
    /// <summary>It is open, or is being opened: whoever needs it only has to wait.</summary>
    bool IsWanted { get; }
    /// <summary>Lost when the connection is not open.</summary>
    void SendPacket(Packet packet);
    void AddPersistentHandler(string packetName, PacketHandler handler);
    void AddHandler(string packetName, PacketHandler handler);
    void ClearHandlers();
    /// <summary>Closed or lost; also raised by every new connection for the one before it.</summary>
    event NetEvent? OnDisconnect;
    /// <summary>It broke although nobody here wanted that. It comes back by itself.</summary>
    event NetEvent? OnLost;
    /// <summary>It is back. What has happened meanwhile was told to nobody.</summary>
    event NetEvent? OnRestored;
}

/// <summary>The connection to the node that runs one battle.</summary>
public interface IBattleNetManager
{
    bool IsReady { get; }
    void RefuseBattle(string battleId, string heroId, string aggressorId, string sign);
    /// <summary>Whether the player comes waits for the line; an order that finds none is lost.</summary>
    void SendPacket(Packet packet);
    BattleStateData? BattleState { get; }
    /// <summary>It is open, or is being opened.</summary>
    bool IsWanted { get; }
    /// <summary>The battle has begun, and its scene has not heard of its end.</summary>
    bool IsFighting { get; }
    /// <summary>The battle scene is set up: hands over what was held back for it.</summary>
    void SetReady();
    void AddSceneContextHandler(string packetName, PacketHandler handler);
    void AddPersistentHandler(string packetName, PacketHandler handler);
    void ClearHandlers();
    bool IsConnected { get; }
}

/// <summary>Opens and closes the three connections of the signed-in hero.</summary>
public interface IConnectionInstaller
{
    void ConnectToEventBus(Action onSuccess);
    void CloseEventBusConnection();
    void ConnectToReflection(bool requireProfile);
    void CloseReflectionConnection();
    void ConnectToBattle(string battleId, string aggressorId, string terrainId, string sign, bool isDuel);
    void CloseBattleConnection();
}
