using System.Globalization;
using System.Text.Json.Nodes;
using Containers;
using QMNet;
using Quillmere.Battle;

namespace Tests.Battle;

/// <summary>
/// A battle of the hero "own" against the bot "bot", without scene and window: the test draws the arena and plays the server.
/// </summary>
internal sealed class PlayedBattle : IBattleNetManager, IDisposable
{
    private const int Width = 10;
    private readonly HandlerTable _handlers = new();
    private readonly TestProject _project = new();

    /// <param name="troops">Each as "name cell" with what else is to be known of it: <see cref="Troop"/>.</param>
    /// <param name="arena">Cells that are not free ground, with their codes.</param>
    public PlayedBattle(string[] troops, string more = "{}", params (int Cell, int Code)[] arena)
    {
        HeroAPI.SetHeroId("own", false);
        BattleState = new("b1", StateOf(troops, more, arena));
        Listener = new(StandIn.For<IStuffFactory>(), this);
        Events = new(Model, this);
    }

    /// <summary>What the server would say of such a battle.</summary>
    public static JsonNode StateOf(string[] troops, string more = "{}", params (int Cell, int Code)[] arena)
    {
        var ground = new int[Width * Width];
        foreach (var (cell, code) in arena) ground[cell] = code;
        var state = JsonNode.Parse($$"""
            {"$type":"Battle.State","timeout":30000,"damageFactor":1,
             "arena":{"arenaId":"vale","columns":{{Width}},"obstacles":[{{string.Join(',', ground)}}]},
             "participants":[
              {"id":{"heroId":"own"},"name":"Rowan","level":4,"modelId":"humanknight","isAggressor":true,"mana":7,"maxMana":20,"leadership":50,
               "spells":[{"id":"s2","typeId":"fire","mana":9,"range":1},{"id":"s1","typeId":"heal","mana":5,"targets":{"$type":"Targets.Ally"} },
                {"id":"s3","typeId":"teleportation","mana":9,"range":1,"targets":{"$type":"Targets.TroopAndCell"} } ],
               "troops":[{{Troops(troops, isOwn: true)}}]},
              {"id":{"botInstanceId":"bot","templateId":"nobody"},"modelId":"minotaur","leadership":40,"troops":[{{Troops(troops, isOwn: false)}}] }]}
            """)!;
        foreach (var (key, value) in JsonNode.Parse(more)!.AsObject()) state[key] = value?.DeepClone();
        return state;
    }

    /// <summary>What the server says when it gives the word to a troop.</summary>
    public static string TurnOf(string troop) =>
        $$"""{"participantId":{ {{(char.IsUpper(troop[0]) ? "\"heroId\":\"own\"" : "\"botInstanceId\":\"bot\"")}} },"troopId":"{{troop}}"}""";

    /// <summary>What was sent since the last look, without quotes and the common beginning.</summary>
    public static string Take(List<string> sent)
    {
        var orders = string.Join(' ', sent).Replace("\"", "").Replace("$type:Battle.", "");
        sent.Clear();
        return orders;
    }

    public ModelEventListener Listener { get; }
    public BattleModel Model => Listener.Model;
    public ViewEventListener Events { get; }
    public List<string> Sent { get; } = [];
    public BattleStateData? BattleState { get; }
    public bool IsFighting => true;
    public bool IsWanted => true;
    public bool IsReady => true;
    public bool IsConnected => true;

    public static int[] Cells(string text) =>
        [.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(c => int.Parse(c, CultureInfo.InvariantCulture))];

    public void Push(string name, string fields = "{}")
    {
        var message = JsonNode.Parse(fields)!;
        _handlers.Dispatch(name, message);
    }

    public void AddSceneContextHandler(string packetName, PacketHandler handler) => _handlers.Add(packetName, handler);
    public void AddPersistentHandler(string packetName, PacketHandler handler) => _handlers.Add(packetName, handler);
    public void SendPacket(Packet packet) => Sent.Add(packet.json);
    public void ClearHandlers() => _handlers.Clear();
    public void RefuseBattle(string battleId, string heroId, string aggressorId, string sign) { }
    public void SetReady() { }
    public void Dispose() => _project.Dispose();

    /// <summary>Own troops have capital names.</summary>
    private static string Troops(string[] troops, bool isOwn) => string.Join(',', troops.Where(t => char.IsUpper(t[0]) == isOwn).Select(Troop));

    /// <summary>"Archer 22 flies type=elf speed=3 charges=2 health=100 biomass=250"; anything but name and cell may be left out.</summary>
    private static string Troop(string text)
    {
        var words = text.Split(' ');
        var values = words.Skip(2).Select(w => w.Split('=')).ToDictionary(w => w[0], w => w.ElementAtOrDefault(1) ?? "");
        string Value(string name, string otherwise) => values.GetValueOrDefault(name, otherwise);
        return $$"""
            {"id":"{{words[0]}}","cellIndex":{{words[1]}},"biomass":{{Value("biomass", "250")}},"moveCount":{{Value("moved", "0")}},
             "unit":{"typeId":"{{Value("type", "peasant")}}","health":{{Value("health", "100")}},"subordination":2,"speed":{{Value("speed", "1")}},
              "isFlying":{{(values.ContainsKey("flies") ? "true" : "false")}},
              "attack":{"farAttack":{"radius":9,"farCount":{{Value("charges", "0")}},
               "threshold":{{Value("threshold", "3")}},"breakFactor":{{Value("break", "0.5")}} } } } }
            """;
    }
}
