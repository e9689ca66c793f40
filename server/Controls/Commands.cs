/*
 * Keeps a table of named commands which other features fill through Add, and runs one line of text
 * against it. Run splits the line, hands the words after the name to the command as an Order,
 * saves the store and returns the answer. Order sorts the words into numbered arguments and the
 * hero meant, whom it looks up through Find.
 */
using System.Globalization;
using Practice.Doors;
using Practice.Lines;
using Practice.Saves;

namespace Practice.Controls;

/// <summary>
/// What the console and the address /practice understand: a word, its arguments, and where a hero is meant other than
/// the one who came last, @ and its name or id.
/// </summary>
internal sealed class Commands(EventBus bus, Store store) : IFeature
{
    private readonly SortedDictionary<string, (string Usage, Func<Order, string?> Do)> _all = [];

    /// <summary>
    /// A name can be added only once; the dictionary throws on a second.
    /// </summary>
    public void Add(string name, string usage, Func<Order, string?> answer) => _all.Add(name, (usage, answer));

    public void Add(string name, string usage, Action<Order> order) => Add(name, usage, o =>
    {
        // Null stands for no answer of its own, and Run turns it into "done".
        order(o);
        return null;
    });

    public void Open(Entrance entrance)
    {
        entrance.Open("GET", "/practice", _ => Help());
        entrance.Open("POST", "/practice/{name}", call => Run($"{call.Route("name")} {call.Text}"));
    }

    public string Run(string line)
    {
        // A line sent by POST comes with this gate already held by Entrance; the same thread may
        // enter it again. A refusal leaves before Save is reached.
        lock (store.Gate)
        {
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
            if (words is [] || !_all.TryGetValue(words[0], out var command))
                throw new Refusal("practice.command", Help());
            var result = command.Do(new(words[1..], Find)) ?? "done";
            store.Save();
            return result;
        }
    }

    private string Help() => string.Join('\n', _all.Select(c => $"{c.Key} {c.Value.Usage}".TrimEnd()));

    /// <summary>
    /// Without a name, the hero of the last line on the bus is meant. Otherwise the first hero
    /// whose id or exact name fits is taken, from all accounts.
    /// </summary>
    private Hero Find(string? who) =>
        (who == null ? bus.Lines.LastOrDefault()?.Hero : store.Accounts.SelectMany(a => a.Heroes).FirstOrDefault(h => h.Id == who || h.Name == who))
        ?? throw new Refusal("hero.unknown", who == null ? "No hero is here." : $"Nobody is called {who}.", 404);
}

/// <summary>The arguments of one command.</summary>
internal sealed class Order(string[] words, Func<string?, Hero> find)
{
    private readonly string[] _words = [.. words.Where(w => !w.StartsWith('@'))];

    public Hero Hero => find(Array.Find(words, w => w.StartsWith('@'))?[1..]);

    public string Word(int index, string? otherwise = null) =>
        index < _words.Length ? _words[index] : otherwise ?? throw new Refusal("practice.command", $"Argument {index + 1} is missing.");

    public int Number(int index, int? otherwise = null)
    {
        // The default serves only where the word is missing; a word that is there but is no number
        // is refused.
        if (index >= _words.Length && otherwise is { } usual) return usual;
        return int.TryParse(Word(index), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw new Refusal("practice.command", $"\"{Word(index)}\" is no number.");
    }

    public bool Switch(int index) => Word(index, "on") != "off";

    /// <summary>Everything from this word on.</summary>
    public string Rest(int index) => string.Join(' ', _words.Skip(index));
}
