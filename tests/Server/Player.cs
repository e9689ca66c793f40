/*
 * Acts as a client of the practice server, with HTTP for requests and web sockets for the bus, the
 * map and battles. Guest makes a user and, if asked, a hero, and keeps the ids and the token that
 * later paths are built from. EnterMap must come before WalkTo and Meet, since it fills in the
 * location and the cell from which Route finds its way. Messages are pulled one at a time by
 * whoever waits for them, and Next throws away those that do not fit.
 */
using System.Net.Http.Headers;
using System.Net.WebSockets;
using System.Text;
using System.Text.Json.Nodes;

namespace Tests.Server;

/// <summary>A player without a client: speaks to the practice server in nothing but its wire texts.</summary>
internal sealed class Player(string address) : IAsyncDisposable
{
    private readonly HttpClient _http = new() { BaseAddress = new(address) };
    /// <summary>
    /// Holds each socket that Open has connected, so a test may leave one open and it still ends
    /// with the player. Disposing one that a test has already disposed does no harm.
    /// </summary>
    private readonly List<Socket> _sockets = [];
    /// <summary>
    /// Null until EnterMap has run; walking before that throws.
    /// </summary>
    private JsonNode? _location;
    /// <summary>
    /// Where the hero is believed to stand. Route moves it to the end of the way before the steps
    /// are sent. Steps a test sends by itself and moves the server cancels do not change it;
    /// EnterMap reads it afresh.
    /// </summary>
    private (int X, int Y) _cell;

    public string UserId { get; private set; } = "";

    public string HeroId { get; set; } = "";

    public string Token { get; private set; } = "";

    public string HeroPath => $"/users/{UserId}/heroes/{HeroId}";

    /// <summary>How a query names the sender.</summary>
    public string Me => $"userId={UserId}&heroId={HeroId}";

    /// <summary>
    /// Use has to run before the hero is added, so that the request carries the new token. Without
    /// a hero's name HeroId stays empty, and HeroPath is of no use yet.
    /// </summary>
    public static async Task<Player> Guest(string address, string? hero = null)
    {
        var player = new Player(address);
        var answer = await player.Send("POST", "/users?regionId=en");
        player.Use(answer["id"]!.GetValue<string>(), answer["token"]!.GetValue<string>());
        if (hero == null) return player;
        var wish = $$"""{"name":"{{hero}}","raceId":"human","classId":"warrior"}""";
        player.HeroId = (await player.Send("POST", $"/users/{player.UserId}/add-hero", wish))["heroId"]!.GetValue<string>();
        return player;
    }

    /// <summary>The same player, when the server has started anew.</summary>
    public Player Return(string address)
    {
        // Only the ids and the token come along. Sockets, location and cell belong to the old
        // connection, so EnterMap is needed again before walking.
        var player = new Player(address) { HeroId = HeroId };
        player.Use(UserId, Token);
        return player;
    }

    public void Use(string userId, string token)
    {
        (UserId, Token) = (userId, token);
        // Add would put a second value beside the first, and a repeated Use would then send both
        // tokens.
        _http.DefaultRequestHeaders.Remove("Token");
        _http.DefaultRequestHeaders.Add("Token", token);
    }

    public async Task<(int Status, string Text)> Ask(string method, string path, string? body = null)
    {
        using var request = new HttpRequestMessage(new(method), path);
        if (body != null) request.Content = new StringContent(body, MediaTypeHeaderValue.Parse("application/json"));
        using var response = await _http.SendAsync(request, TestContext.Current.CancellationToken);
        return ((int)response.StatusCode, await response.Content.ReadAsStringAsync(TestContext.Current.CancellationToken));
    }

    public async Task<JsonNode> Send(string method, string path, string? body = null)
    {
        var (status, text) = await Ask(method, path, body);
        Assert.True(status == 200, $"{method} {path}: {status} {text}");
        // An answer that is neither object nor array is wrapped as a string value, so callers get
        // a node either way: a bare 5 becomes the text "5".
        return text.StartsWith('{') || text.StartsWith('[') ? JsonNode.Parse(text)! : JsonValue.Create(text);
    }

    /// <summary>
    /// The token goes into the query because the header set by Use belongs to the HTTP client, and
    /// the sockets do not share it.
    /// </summary>
    public Task<Socket> Bus() => Open($"/stream{HeroPath}?token={Token}");

    public Task<Socket> Map() => Open($"/ws/reflection?nodeId=map-1&{Me}&token={Token}");

    /// <summary>Does what a client does when its map scene loads.</summary>
    public async Task<(Socket Map, (int X, int Y) Start)> EnterMap()
    {
        var map = await Map();
        await map.Send("""{"$type":"Reflection.RequireLocationState"}""");
        _location = await map.Next("World.Location");
        await map.Send("""{"$type":"Reflection.FullUpdate"}""");
        // The first FullHero is taken for the player's own hero; no id is compared.
        var own = await map.Next("Reflection.FullHero");
        _cell = (own["x"]!.GetValue<int>(), own["y"]!.GetValue<int>());
        return (map, _cell);
    }

    public static string Step(int x, int y) => $$"""{"$type":"Reflection.MoveHero","x":{{x}},"y":{{y}}}""";

    /// <summary>Walks until the first place of this kind is beside the hero, and gives its id.</summary>
    public async Task<string> WalkTo(Socket map, string type)
    {
        var place = _location!["objects"]!.AsArray().First(o => o!["$type"]!.GetValue<string>() == type)!;
        await Walk(map, place["x"]!.GetValue<int>(), place["y"]!.GetValue<int>());
        return place["id"]!.GetValue<string>();
    }

    /// <summary>Follows a bot and challenges it until the server calls to battle.</summary>
    public async Task<JsonNode> Meet(Socket map, string bot)
    {
        // Each turn asks for the bot's place anew, since it may have moved. If the line closes,
        // Text gives null, the inner loop ends and the next turn fails with an exception instead
        // of going round for ever.
        while (true)
        {
            await map.Send("""{"$type":"Reflection.FullUpdate"}""");
            var seen = await map.Next("Reflection.Bot", m => m["id"]!.GetValue<string>() == bot);
            await Walk(map, seen["x"]!.GetValue<int>(), seen["y"]!.GetValue<int>());
            await map.Send($$"""{"$type":"Reflection.Challenge","opponentId":"{{bot}}"}""");
            while (await map.Text() is { } text)
            {
                var message = JsonNode.Parse(text)!;
                // Whose attack it is does not matter here: another creature that strikes on the
                // way also ends the search.
                if (message["$type"]!.GetValue<string>() == "Reflection.HeroIsAttacked")
                    return message;
                if (message["$type"]!.GetValue<string>() == "Reflection.AttackIsCancelled")
                    break;
            }
        }
    }

    /// <summary>Follows an invitation to battle and accepts it.</summary>
    public async Task<Socket> Fight(JsonNode invitation)
    {
        // The server gets back the values it put into the invitation. A key that is missing there
        // becomes an empty value.
        var named = string.Join('&', new[] { "battleId", "aggressorId", "terrainId", "sign" }.Select(key => $"{key}={invitation[key]}"));
        var battle = await Open($"/ws/battle?nodeId=battle-1&{Me}&token={Token}&isDuel=false&{named}");
        await battle.Send("""{"$type":"Battle.Accept"}""");
        return battle;
    }

    private async Task Walk(Socket map, int x, int y)
    {
        // Route finds the whole way before the first step is sent, so a goal out of reach throws
        // without the hero having moved.
        foreach (var (nextX, nextY) in Route(x, y))
            await map.Send(Step(nextX, nextY));
    }

    /// <summary>The cells from the hero to one beside the goal.</summary>
    private IEnumerable<(int, int)> Route(int goalX, int goalY)
    {
        // The terrain is one list, row after row: with 10 columns, index 13 is the cell (13 % 10,
        // 13 / 10) = (3, 1).
        var columns = _location!["columns"]!.GetValue<int>();
        var open = _location["terrain"]!.AsArray().Index()
            .Where(t => t.Item!.GetValue<int>() == 1)
            .Select(t => (t.Index % columns, t.Index / columns)).ToHashSet();
        // Cells with objects on them are closed. The goal may be one of them, as the search ends
        // beside it.
        foreach (var thing in _location["objects"]!.AsArray())
            open.Remove((thing!["x"]!.GetValue<int>(), thing["y"]!.GetValue<int>()));
        // Maps each reached cell to the one it was reached from, and also marks it as visited. The
        // start points to itself, so it is not entered again.
        var from = new Dictionary<(int X, int Y), (int, int)> { [_cell] = _cell };
        // First in, first out: nearer cells are looked at before farther ones, so the first cell
        // found beside the goal ends a shortest way.
        var edge = new Queue<(int X, int Y)>([_cell]);
        while (edge.TryDequeue(out var cell))
        {
            // Beside means sharing an edge: for the goal (5, 5) the cell (5, 4) will do, (4, 4)
            // will not. A hero already there gets an empty route.
            if (Math.Abs(cell.X - goalX) + Math.Abs(cell.Y - goalY) <= 1)
            {
                var route = new List<(int, int)>();
                for (var back = cell; back != _cell; back = from[back])
                    route.Insert(0, back);
                // Must come after the loop, which walks back until it meets the old cell.
                _cell = cell;
                return route;
            }
            foreach (var next in new[] { (cell.X + 1, cell.Y), (cell.X - 1, cell.Y), (cell.X, cell.Y + 1), (cell.X, cell.Y - 1) })
                if (open.Contains(next) && from.TryAdd(next, cell))
                    edge.Enqueue(next);
        }
        throw new InvalidOperationException($"No way leads to ({goalX}; {goalY}).");
    }

    public async Task<Socket> Open(string path)
    {
        var socket = new ClientWebSocket();
        // This turns http into ws, and https into wss.
        await socket.ConnectAsync(new(address.Replace("http", "ws") + path), TestContext.Current.CancellationToken);
        var opened = new Socket(socket);
        _sockets.Add(opened);
        return opened;
    }

    public ValueTask DisposeAsync()
    {
        _sockets.ForEach(socket => socket.Dispose());
        _http.Dispose();
        return ValueTask.CompletedTask;
    }

    public sealed class Socket(ClientWebSocket socket) : IDisposable
    {
        /// <summary>
        /// The limit holds for one Text call, not for a whole Next, which starts it anew with each
        /// message.
        /// </summary>
        private static readonly TimeSpan _patience = TimeSpan.FromMinutes(3);

        public Task Send(string text) => socket.SendAsync(Encoding.UTF8.GetBytes(text), WebSocketMessageType.Text, true, TestContext.Current.CancellationToken);

        /// <summary>The next text, or null when the server has closed or dropped the line.</summary>
        public async Task<string?> Text()
        {
            // Ends the wait when the test is cancelled or patience runs out. That exception is not
            // caught below, so a silent server fails the test, while a closed line gives null.
            using var end = CancellationTokenSource.CreateLinkedTokenSource(TestContext.Current.CancellationToken);
            end.CancelAfter(_patience);
            // The parts of a message are gathered one behind another and decoded only when
            // complete, so a character split between two parts stays whole.
            var buffer = new byte[256 * 1024];
            var length = 0;
            try
            {
                while (true)
                {
                    var part = await socket.ReceiveAsync(buffer.AsMemory(length), end.Token);
                    if (part.MessageType == WebSocketMessageType.Close)
                        return null;
                    length += part.Count;
                    if (part.EndOfMessage)
                        return Encoding.UTF8.GetString(buffer, 0, length);
                }
            }
            catch (WebSocketException)
            {
                // A line dropped without a closing handshake throws, and is treated like one that
                // was closed properly.
                return null;
            }
        }

        /// <summary>Waits for a message of this name, passing over others.</summary>
        public async Task<JsonNode> Next(string type, Func<JsonNode, bool>? which = null)
        {
            // Without a condition the call yields null, and null != false is true, so the name
            // alone decides. What is passed over is gone and cannot be awaited later.
            while (await Text() is { } text)
                if (text.StartsWith('{') && JsonNode.Parse(text)! is var message && $"{message["$type"]}" == type && which?.Invoke(message) != false)
                    return message;
            throw new InvalidOperationException($"The line was closed before {type} came.");
        }

        public void Dispose() => socket.Dispose();
    }
}
