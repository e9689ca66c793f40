using Practice.Saves;

namespace Practice.Doors;

/// <summary>One request, its sender already made sure of.</summary>
internal sealed class Call(HttpContext http, string text, Account? account, Hero? hero)
{
    private Body? _body;

    public Account Account => account ?? throw new Refusal("unauthorized", "Sign in first.", 401);

    /// <summary>The sender's, named by the address or else by "heroId" in the query.</summary>
    public Hero Hero => hero ?? Account.Heroes.Find(h => h.Id == Query("heroId")) ?? throw new Refusal("hero.unknown", "There is no such hero.", 404);

    public string Text => text;

    public Body Body => _body ??= Body.Read(text);

    public string Route(string name) => http.Request.RouteValues[name] as string ?? "";

    public string Header(string name) => http.Request.Headers[name].ToString();

    public string Query(string name) => http.Request.Query[name].ToString();

    public int QueryNumber(string name) => int.TryParse(Query(name), System.Globalization.CultureInfo.InvariantCulture, out var number)
        ? number : throw new Refusal("bad-request", $"\"{name}\" must be a number.");
}
