using Practice.Lines;
using Practice.Saves;

namespace Practice.Doors;

/// <summary>
/// Where features hang up their addresses. Answers are made one at a time under one lock, so features need none of
/// their own; what an order changed is on disk before its answer leaves.
/// </summary>
/// <param name="list">Is told each address as it is hung up.</param>
internal sealed class Entrance(WebApplication app, Store store, Action<string> list)
{
    /// <summary>Where the addresses of one hero begin. "call.Hero" is that hero, and nobody's but the caller's.</summary>
    public const string Hero = "/users/{user}/heroes/{hero}";

    /// <summary>Anybody may ask.</summary>
    public void Open(string method, string path, Func<Call, object?> answer) => Hang(method, path, answer, false);

    public void Open(string method, string path, Action<Call> order) => Open(method, path, Done(order));

    public void Get(string path, Func<Call, object?> answer) => Hang("GET", path, answer, true);

    public void Post(string path, Func<Call, object?> answer) => Hang("POST", path, answer, true);

    public void Post(string path, Action<Call> order) => Post(path, Done(order));

    public void Put(string path, Func<Call, object?> answer) => Hang("PUT", path, answer, true);

    public void Put(string path, Action<Call> order) => Put(path, Done(order));

    public void Delete(string path, Func<Call, object?> answer) => Hang("DELETE", path, answer, true);

    public void Delete(string path, Action<Call> order) => Delete(path, Done(order));

    /// <summary>Sockets carry their token in the query, having no headers of their own.</summary>
    /// <param name="check">Throws when this caller may not come in.</param>
    public void Socket(string path, Func<Call, Line, Task> serve, Action<Call>? check = null)
    {
        list($"SOCKET {path}");
        app.Map(path, http => Connect(http, serve, check));
    }

    /// <summary>Most orders have no answer but that they were carried out.</summary>
    private static Func<Call, object?> Done(Action<Call> order) => call =>
    {
        order(call);
        return null;
    };

    private async Task Connect(HttpContext http, Func<Call, Line, Task> serve, Action<Call>? check)
    {
        if (!http.WebSockets.IsWebSocketRequest)
        {
            await Answer(http, 400, new Refusal("bad-request", "A WebSocket belongs here.").Body);
            return;
        }
        Call call;
        try
        {
            lock (store.Gate)
            {
                var query = http.Request.Query;
                call = Admit(http, "", query["token"].ToString(), query["userId"].ToString(), query["heroId"].ToString());
                check?.Invoke(call);
            }
        }
        catch (Refusal refusal)
        {
            await Answer(http, refusal.Status, refusal.Body);
            return;
        }
        await serve(call, new Line(http.WebSockets.AcceptWebSocketAsync, call.Account, call.Hero));
    }

    private void Hang(string method, string path, Func<Call, object?> answer, bool guarded)
    {
        list($"{method,-6} {path}{(guarded ? "" : "  (anybody)")}");
        app.MapMethods(path, [method], async http =>
        {
            using var reader = new StreamReader(http.Request.Body);
            var text = await reader.ReadToEndAsync(http.RequestAborted);
            var (status, body) = Make(http, text, answer, guarded, method != "GET");
            await Answer(http, status, body);
        });
    }

    private (int Status, string Body) Make(HttpContext http, string text, Func<Call, object?> answer, bool guarded, bool changes)
    {
        try
        {
            lock (store.Gate)
            {
                var call = guarded ? Admit(http, text, http.Request.Headers["Token"].ToString(), "", "") : new Call(http, text, null, null);
                var result = answer(call);
                if (changes) store.Save();
                return (200, result switch { null => "ok", string line => line, _ => Json.Text(result) });
            }
        }
        catch (Refusal refusal)
        {
            return (refusal.Status, refusal.Body);
        }
        catch (Exception e)
        {
            Console.Error.WriteLine($"{http.Request.Method} {http.Request.Path}: {e}");
            return (500, new Refusal("internal", "The server stumbled over this call.").Body);
        }
    }

    private Call Admit(HttpContext http, string text, string token, string userId, string heroId)
    {
        var account = store.ByToken(token) ?? throw new Refusal("unauthorized", "This token is not known.", 401);
        var user = http.Request.RouteValues["user"] as string ?? userId;
        if (user != "" && user != account.Id) throw new Refusal("forbidden", "This is somebody else's account.", 403);
        var id = http.Request.RouteValues["hero"] as string ?? heroId;
        var hero = id == "" ? null : account.Heroes.Find(h => h.Id == id) ?? throw new Refusal("hero.unknown", "There is no such hero.", 404);
        // The account itself stays readable, for there the client learns of the ban.
        if (account.IsBanned && hero != null) throw new Refusal("banned", "This account is banned.", 403);
        return new(http, text, account, hero);
    }

    private static async Task Answer(HttpContext http, int status, string body)
    {
        http.Response.StatusCode = status;
        http.Response.ContentType = body.StartsWith('{') || body.StartsWith('[') ? "application/json; charset=utf-8" : "text/plain; charset=utf-8";
        await http.Response.WriteAsync(body, http.RequestAborted);
    }
}
